import type { UserRequest } from 'quorvane-mendra-core';
import type { Question } from '@/config/questionRoutes';
import { constants } from '@/resources/constants';
import { toIsoDate } from './dates';
import type { MemberOptions, MemberSource } from './memberRecords';
import { ucfirst } from './texts';

/** Texts of options by their codes, in the order of the answers. */
export type CodeMap = Record<string, string>;

/** Defines an answer, which may have several fields in the member's record. */
type AnswerDefinition<Fields> = {
  /** Values of the fields before the question is answered. */
  initial: Fields;
  /** Returns the fields for a record from the back end, or for a result of the member search. */
  read: (source: MemberSource, options: MemberOptions) => Fields;
  /** Returns the fields of a request to the back end. Fields that are missing in the request stay unchanged there. */
  toRequest: (fields: Partial<Fields>) => UserRequest;
  /**
   * Whether the question is answered. Without this function, it always counts as answered. Also receives the gender, because
   * men aren't asked about pregnancy.
   */
  isGiven?: (fields: Partial<Fields> & { genderCode?: string }) => boolean;
};

const defineAnswer = <Fields>(definition: AnswerDefinition<Fields>) => definition;

const toCodeMap = (codes?: string[], texts?: string[]): CodeMap =>
  codes && texts ? Object.fromEntries(codes.map((code, index) => [code, texts[index] ?? ''])) : {};

const getSortedCodes = (map: CodeMap = {}): string[] =>
  Object.keys(map).sort((a, b) => a.toLowerCase().localeCompare(b.toLowerCase()));

type CodeName = `${string}Code` & keyof MemberSource & keyof UserRequest;
type CodeListName = `${string}CodeList` & keyof MemberSource & keyof UserRequest;

/** Defines an answer with one option of a list. The code has the same field name in the back end and in the app. */
function defineChoice<Text extends string, Code extends CodeName>(
  textField: Text,
  codeField: Code,
  sourceTextField: `${string}Text` & keyof MemberSource,
) {
  type Fields = Record<Text | Code, string>;
  const fields = (text?: string | null, code?: string | null) =>
    ({ [textField]: text || '', [codeField]: code || '' }) as Fields;
  return defineAnswer<Fields>({
    initial: fields(),
    read: (source) => fields(source[sourceTextField], source[codeField]),
    toRequest: (chosen) => ({ [codeField]: chosen[codeField] }),
    isGiven: (chosen) => Boolean(chosen[codeField]),
  });
}

/** Defines an answer with any number of options of a list. */
function defineChoices<Field extends string>(
  field: Field,
  codesField: CodeListName,
  textsField: `${string}TextList` & keyof MemberSource,
) {
  const fields = (map: CodeMap) => ({ [field]: map }) as Record<Field, CodeMap>;
  return defineAnswer<Record<Field, CodeMap>>({
    initial: fields({}),
    read: (source) => fields(toCodeMap(source[codesField], source[textsField])),
    toRequest: (chosen) => ({ [codesField]: getSortedCodes(chosen[field]) }),
  });
}

const hasEntries = (map?: object | null) => Object.keys(map ?? {}).length > 0;

/** Whether there is an answer. Also true for false, which means "No". */
const hasValue = (value: unknown) => value !== null && value !== undefined;

/** Older records contain "male". */
const isMale = (genderCode?: string | null): boolean =>
  genderCode === 'male' || genderCode === constants.MALE_GENDER_CODE;

function getBirthDate({ birthDate, birthYear }: MemberSource): string | null {
  if (birthDate) return toIsoDate(birthDate);
  return birthYear ? `${birthYear}-01-01` : null;
}

/** Questions about the account. Their answers aren't shown in the profile. */
type AccountQuestion =
  | 'account'
  | 'name'
  | 'passkeySmsOption'
  | 'phoneCode'
  | 'phoneNumber'
  | 'profilePicture'
  | 'profilePictureComplete'
  | 'username';

export type AnswerName = Exclude<Question, AccountQuestion>;

/**
 * The members' answers about themselves, by question. Member records and requests are built from these definitions. To add an
 * answer, start with its question in `questionRoutes`: type errors and failing tests then show what else is needed.
 */
export const answerDefinitions = {
  aboutMe: defineAnswer<{ aboutMe: string | null }>({
    initial: { aboutMe: null },
    read: ({ aboutMe }) => ({ aboutMe: aboutMe || null }),
    toRequest: ({ aboutMe }) => ({ aboutMe: aboutMe || null }),
    isGiven: ({ aboutMe }) => aboutMe !== null,
  }),
  altTherapy: defineAnswer<{
    altTherapy: boolean | null | undefined;
    altTherapyCode: string;
    altTherapyText: string;
  }>({
    initial: { altTherapy: null, altTherapyCode: '', altTherapyText: '' },
    read: ({ additionalTherapyCode: code, additionalTherapyText }) => ({
      altTherapy: code ? code !== constants.NONE_OPTION : undefined,
      altTherapyCode: code || '',
      altTherapyText: additionalTherapyText || '',
    }),
    toRequest: ({ altTherapy, altTherapyCode }) => {
      const none = altTherapy === false ? constants.NONE_OPTION : '';
      return { additionalTherapyCode: altTherapy ? altTherapyCode : none };
    },
    isGiven: ({ altTherapy }) => hasValue(altTherapy),
  }),
  birthDate: defineAnswer<{
    /** "1980-07-04" */
    birthDate: string | null;
    birthYear: string;
  }>({
    initial: { birthDate: '', birthYear: '' },
    read: (source) => ({
      birthDate: getBirthDate(source),
      birthYear: source.birthYear ? String(source.birthYear) : '',
    }),
    toRequest: ({ birthDate }) => ({ birthDate: toIsoDate(birthDate ?? '') }),
    isGiven: ({ birthDate }) => Boolean(birthDate),
  }),
  childStatus: defineAnswer<{
    hasChildren: boolean | null | undefined;
    childrenAge: string;
    childrenAgeCode: string;
  }>({
    initial: { hasChildren: null, childrenAge: '', childrenAgeCode: '' },
    read: ({ childStatus, ageOptionCode, ageOptionText }) => ({
      hasChildren: childStatus,
      childrenAge: (childStatus && ageOptionText) || '',
      childrenAgeCode: (childStatus && ageOptionCode) || '',
    }),
    toRequest: ({ hasChildren, childrenAgeCode }) => ({
      childStatus: hasChildren,
      ageOptionCode: childrenAgeCode,
    }),
    // The back end omits the answer "No". So undefined may mean "No", and only the initial null counts as unanswered.
    isGiven: ({ hasChildren }) => hasChildren !== null,
  }),
  comorbidities: defineChoices('comorbidities', 'comorbidityCodeList', 'comorbidityTextList'),
  conditionTesting: defineChoices(
    'conditionTestings',
    'conditionTestCodeList',
    'conditionTestTextList',
  ),
  diagnosedDate: defineAnswer<{
    /** Null if the member isn't diagnosed yet. Empty or undefined without an answer. */
    yearDiagnosed: string | null | undefined;
    /** "03" */
    monthDiagnosed: string;
  }>({
    initial: { yearDiagnosed: '', monthDiagnosed: '' },
    read: ({ yearDiagnosed: year, monthDiagnosed: month }) => ({
      yearDiagnosed: year === null ? null : year ? String(year) : undefined,
      monthDiagnosed: month ? String(month).padStart(2, '0') : '',
    }),
    toRequest: ({ yearDiagnosed, monthDiagnosed }) => {
      if (yearDiagnosed === null) return { yearDiagnosed, monthDiagnosed: 0 };
      const year = Number.parseInt(yearDiagnosed ?? '', 10);
      return Number.isNaN(year)
        ? {}
        : { yearDiagnosed: year, monthDiagnosed: Number(monthDiagnosed) };
    },
    isGiven: ({ yearDiagnosed }) => yearDiagnosed === null || Boolean(yearDiagnosed),
  }),
  diets: defineChoices('diets', 'dietCodeList', 'dietTextList'),
  diseaseType: defineAnswer({
    initial: { diseaseType: '', diseaseTypeCode: '', msType: '', msTypeCode: '' },
    read: (source) => ({
      diseaseType: source.diseaseTypeName || '',
      diseaseTypeCode: source.diseaseTypeCode || '',
      msType: source.msTypeName || '',
      msTypeCode: source.msTypeCode || '',
    }),
    toRequest: ({ diseaseTypeCode, msTypeCode }) => ({ diseaseTypeCode, msTypeCode }),
    isGiven: ({ diseaseTypeCode }) => Boolean(diseaseTypeCode),
  }),
  gender: defineAnswer({
    initial: { gender: '', genderCode: '', genderText: '' },
    read: ({ gender, genderCode, genderText }) => ({
      gender: ucfirst(gender),
      genderCode: genderCode || '',
      genderText: genderText || '',
    }),
    toRequest: ({ gender, genderCode, genderText }) => ({
      gender: gender?.toLowerCase() || null,
      genderCode: genderCode || null,
      genderText: genderText || null,
    }),
    isGiven: ({ genderCode }) => Boolean(genderCode),
  }),
  icebreaker: defineAnswer<{
    question: string;
    questionCode: string;
    /** Whether `question` isn't one of the options: the member has written it, or it is no longer offered. */
    questionCodeInactive: boolean;
  }>({
    initial: { question: '', questionCode: '', questionCodeInactive: true },
    read: ({ questionCode, questionText }, { questionOptions }) => {
      const offeredText = questionOptions?.find(({ code }) => code === questionCode)?.text;
      const isInactive = !offeredText && Boolean(questionText);
      return {
        question: offeredText || questionText || '',
        questionCode: questionCode || '',
        questionCodeInactive: isInactive,
      };
    },
    toRequest: ({ question, questionCode }) => ({ questionText: question, questionCode }),
    isGiven: ({ question, questionCode }) => Boolean(questionCode || question),
  }),
  location: defineAnswer<{
    location: string;
    countryCode: string;
    countryName: string;
    zipCode: string | null;
  }>({
    initial: { location: '', countryCode: '', countryName: '', zipCode: '' },
    read: ({ location, state, countryCode, countryName, zipCode }) => ({
      location: [location, state].filter(Boolean).join(', ') || countryName || '',
      countryCode: countryCode || '',
      countryName: countryName || '',
      zipCode: zipCode || '',
    }),
    // If the member hasn't entered any location, none must appear in the profile, not even the default country.
    toRequest: ({ location, countryCode, countryName, zipCode }) =>
      location || countryCode || zipCode
        ? {
            location,
            countryCode: countryCode || constants.US_COUNTRY_CODE,
            countryName: countryName || constants.US_COUNTRY_NAME,
            zipCode,
          }
        : {},
    isGiven: ({ location }) => Boolean(location),
  }),
  medications: defineAnswer<{ selectedMedications: CodeMap; medications: string[] }>({
    initial: { selectedMedications: {}, medications: [] },
    read: ({ medicationCodeList, medicationNameList }) => {
      const selectedMedications = toCodeMap(medicationCodeList, medicationNameList);
      return { selectedMedications, medications: Object.values(selectedMedications) };
    },
    toRequest: ({ selectedMedications }) => ({
      medicationCodeList: getSortedCodes(selectedMedications),
    }),
    isGiven: ({ selectedMedications }) => hasEntries(selectedMedications),
  }),
  pathology: defineAnswer<{
    /** Empty until the question is answered. False if the member isn't sure. */
    pathology1Answered: boolean | '' | null | undefined;
    pathology1Er: string;
    pathology1Pr: string;
    pathology1Her2: string;
  }>({
    initial: { pathology1Answered: '', pathology1Er: '', pathology1Pr: '', pathology1Her2: '' },
    read: (source) => ({
      pathology1Answered: source.pathology1Answered,
      pathology1Er: source.pathology1Er || '',
      pathology1Pr: source.pathology1Pr || '',
      pathology1Her2: source.pathology1Her2 || '',
    }),
    toRequest: ({ pathology1Answered, pathology1Er, pathology1Pr, pathology1Her2 }) => ({
      pathology1Answered: pathology1Answered === '' ? undefined : pathology1Answered,
      pathology1Er,
      pathology1Pr,
      pathology1Her2,
    }),
  }),
  pathology2: defineAnswer({
    initial: { pathology2MenopauseStatusCode: '', pathology2MenopauseStatus: '' },
    read: ({ pathology2MenopauseStatus: status }, { pathology2MenopauseOptions }) => ({
      pathology2MenopauseStatusCode: status || '',
      pathology2MenopauseStatus:
        pathology2MenopauseOptions?.find(({ code }) => code === status)?.text ?? '',
    }),
    toRequest: ({ pathology2MenopauseStatusCode: status }) => ({
      pathology2MenopauseStatus: status,
    }),
  }),
  personalityType: {
    ...defineChoices('personalityType', 'personalityTypeCodeList', 'personalityTypeTextList'),
    isGiven: ({ personalityType }: { personalityType?: CodeMap }) => hasEntries(personalityType),
  },
  pregnantNow: defineAnswer<{ pregnantNow: boolean | null | undefined }>({
    initial: { pregnantNow: null },
    read: ({ pregnancy }) => ({ pregnantNow: pregnancy }),
    toRequest: ({ pregnantNow }) => ({ pregnancy: pregnantNow }),
    isGiven: ({ genderCode, pregnantNow }) => isMale(genderCode) || hasValue(pregnantNow),
  }),
  relationshipStatus: defineChoice(
    'relationshipStatus',
    'relationshipStatusCode',
    'relationshipStatusText',
  ),
  severity: defineAnswer<{ severity: number | undefined }>({
    initial: { severity: undefined },
    read: ({ severity }) => ({ severity }),
    toRequest: ({ severity }) => ({ severity }),
    isGiven: ({ severity }) => Boolean(severity),
  }),
  subDiseaseType: defineAnswer<{ subDiseaseType1: CodeMap; subDiseaseType2: CodeMap }>({
    initial: { subDiseaseType1: {}, subDiseaseType2: {} },
    read: (source) => ({
      subDiseaseType1: toCodeMap(source.subDiseaseType1CodeList, source.subDiseaseType1TextList),
      subDiseaseType2: toCodeMap(source.subDiseaseType2CodeList, source.subDiseaseType2TextList),
    }),
    toRequest: ({ subDiseaseType1, subDiseaseType2 }) => ({
      subDiseaseType1CodeList: getSortedCodes(subDiseaseType1),
      subDiseaseType2CodeList: getSortedCodes(subDiseaseType2),
    }),
    isGiven: ({ subDiseaseType1, subDiseaseType2 }) =>
      hasEntries(subDiseaseType1) && hasEntries(subDiseaseType2),
  }),
  symptoms: defineAnswer<{ selectedSymptoms: CodeMap; symptoms: string[] }>({
    initial: { selectedSymptoms: {}, symptoms: [] },
    read: ({ symptomCodeList, symptomTextList }) => ({
      selectedSymptoms: toCodeMap(symptomCodeList, symptomTextList),
      symptoms: symptomTextList ?? [],
    }),
    toRequest: ({ selectedSymptoms }) => ({ symptomCodeList: getSortedCodes(selectedSymptoms) }),
    isGiven: ({ symptoms }) => hasEntries(symptoms),
  }),
  topics: defineChoices('topics', 'topicsCodeList', 'topicsTextList'),
  treatment: defineChoice('treatment', 'treatmentCode', 'treatmentText'),
  triggers: defineAnswer<{ triggers: CodeMap; customTrigger: string }>({
    initial: { triggers: {}, customTrigger: '' },
    read: ({ triggerCodeList, triggerTextList, customTriggerText }) => ({
      triggers: toCodeMap(triggerCodeList, triggerTextList),
      customTrigger: customTriggerText || '',
    }),
    toRequest: ({ triggers, customTrigger }) => ({
      triggerCodeList: getSortedCodes(triggers),
      customTriggerText: customTrigger,
    }),
    isGiven: ({ triggers, customTrigger }) => hasEntries(triggers) || Boolean(customTrigger),
  }),
  whoKnows: defineChoice('whoKnows', 'whoKnowsCode', 'whoKnowsText'),
  workStatus: defineChoice('workStatus', 'workStatusCode', 'workStatusText'),
} satisfies Record<AnswerName, object>;

type AnswerDefinitions = typeof answerDefinitions;
/** Merges the fields of all answers into one type. */
type UnionToIntersection<Fields> = (
  Fields extends unknown ? (fields: Fields) => void : never
) extends (answers: infer All) => void
  ? All
  : never;

/** The answers to all questions, as stored in the member's record. */
export type ProfileAnswers = UnionToIntersection<
  AnswerDefinitions[keyof AnswerDefinitions]['initial']
>;

const answers = Object.values(answerDefinitions) as unknown as AnswerDefinition<ProfileAnswers>[];

export const initialAnswers: ProfileAnswers = Object.assign(
  {},
  ...answers.map(({ initial }) => initial),
);

export const readAnswers = (source: MemberSource, options: MemberOptions): ProfileAnswers =>
  Object.assign({}, ...answers.map(({ read }) => read(source, options)));

export const toAnswersRequest = (member: Partial<ProfileAnswers>): UserRequest =>
  Object.assign({}, ...answers.map(({ toRequest }) => toRequest(member)));

/** Whether a question is answered. Always true for questions whose definition has no `isGiven`. */
export function isAnswered(name: string, member: Partial<ProfileAnswers>): boolean {
  const definition = answerDefinitions[name as AnswerName] as
    | AnswerDefinition<ProfileAnswers>
    | undefined;
  return definition?.isGiven?.(member) ?? true;
}
