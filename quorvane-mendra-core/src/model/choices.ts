/*
 * Profile questions that are answered with options. The keys are the names of the answer lists in a `UserProfile`. Flat
 * records, such as `UserResponseObject`, store the codes and the texts of the answers in separate fields, listed here.
 */

/** Single choice: the answer is the first entry of the list. */
export const singleChoices = {
  /** Ages of the member's children. */
  dependentOptions: { code: 'ageOptionCode', text: 'ageOptionText' },
  disclosureStatuses: { code: 'whoKnowsCode', text: 'whoKnowsText' },
  diseaseTypes: { code: 'diseaseTypeCode', text: 'diseaseTypeName' },
  employmentStatuses: { code: 'workStatusCode', text: 'workStatusText' },
  icebreakerQuestions: { code: 'questionCode', text: 'questionText' },
  relationshipStatuses: { code: 'relationshipStatusCode', text: 'relationshipStatusText' },
  therapies: { code: 'additionalTherapyCode', text: 'additionalTherapyText' },
  treatments: { code: 'treatmentCode', text: 'treatmentText' },
} as const;

/** Multiple choice: each entry of the list is an answer. */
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

type SingleChoice = (typeof singleChoices)[keyof typeof singleChoices];
type MultipleChoice = (typeof multipleChoices)[keyof typeof multipleChoices];

/** Name of an answer list in a profile. */
export type ChoiceName = keyof typeof singleChoices | keyof typeof multipleChoices;

/** Answers in a flat record. Fields of unanswered questions are missing. */
export type ChoiceFields = Partial<
  Record<SingleChoice['code' | 'text'], string> &
    Record<MultipleChoice['codes' | 'texts'], string[]>
>;

/** Codes of the answers in a profile form. */
export type ChoiceCodes = Partial<Record<SingleChoice['code'], string | null>> &
  Record<MultipleChoice['codes'], string[]>;
