/*
 * The profile questions that are answered with options. A member has a list of answers to each, here by its name. Flat
 * records and requests have the codes and texts of the answers side by side.
 */

/** One answer: the first entry of its list. */
export const singleChoices = {
  dependentOptions: { code: 'ageOptionCode', text: 'ageOptionText' },
  disclosureStatuses: { code: 'whoKnowsCode', text: 'whoKnowsText' },
  diseaseTypes: { code: 'diseaseTypeCode', text: 'diseaseTypeName' },
  employmentStatuses: { code: 'workStatusCode', text: 'workStatusText' },
  icebreakerQuestions: { code: 'questionCode', text: 'questionText' },
  relationshipStatuses: { code: 'relationshipStatusCode', text: 'relationshipStatusText' },
  therapies: { code: 'additionalTherapyCode', text: 'additionalTherapyText' },
  treatments: { code: 'treatmentCode', text: 'treatmentText' },
} as const;

/** Any number of answers. */
export const multipleChoices = {
  comorbidities: { codes: 'comorbidityCodeList', texts: 'comorbidityTextList' },
  conditionTests: { codes: 'conditionTestCodeList', texts: 'conditionTestTextList' },
  diets: { codes: 'dietCodeList', texts: 'dietTextList' },
  diseaseTypeOptionsOne: { codes: 'subDiseaseType1CodeList', texts: 'subDiseaseType1TextList' },
  diseaseTypeOptionsTwo: { codes: 'subDiseaseType2CodeList', texts: 'subDiseaseType2TextList' },
  interests: { codes: 'personalityTypeCodeList', texts: 'personalityTypeTextList' },
  medications: { codes: 'medicationCodeList', texts: 'medicationNameList' },
  symptoms: { codes: 'symptomCodeList', texts: 'symptomTextList' },
  topics: { codes: 'topicsCodeList', texts: 'topicsTextList' },
  triggers: { codes: 'triggerCodeList', texts: 'triggerTextList' },
} as const;

type Single = (typeof singleChoices)[keyof typeof singleChoices];
type Multiple = (typeof multipleChoices)[keyof typeof multipleChoices];

/** The name of a list of answers. */
export type ChoiceName = keyof typeof singleChoices | keyof typeof multipleChoices;

/** The answers of a flat record. An unanswered question leaves its fields out. */
export type ChoiceFields = Partial<
  Record<Single['code' | 'text'], string> & Record<Multiple['codes' | 'texts'], string[]>
>;

/** The answers of a form. */
export type ChoiceCodes = Partial<Record<Single['code'], string | null>> &
  Record<Multiple['codes'], string[]>;
