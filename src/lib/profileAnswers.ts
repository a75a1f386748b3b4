import type { UserRequest } from 'quorvane-mendra-core';
import type { Question } from '@/config/questionRoutes';
import { constants } from '@/resources/constants';
import { calendarDate } from './dates';
import type { MemberOptions, MemberSource } from './memberRecords';
import { ucfirst } from './texts';

/** Option codes and their texts, in the order of the answers. */
export type CodeMap = Record<string, string>;

/** An answer with its fields in the member's record. */
type ProfileAnswer<Fields> = {
  /** Until it is given. */
  initial: Fields;
  /** From a record of the back end, or a hit of the member search. */
  read: (source: MemberSource, options: MemberOptions) => Fields;
  /** To the back end. What is left out stays there as it is. */
  send: (fields: Partial<Fields>) => UserRequest;
  /** Without this rule nobody is asked for it again. The gender is told along. */
  isGiven?: (fields: Partial<Fields> & { genderCode?: string }) => boolean;
};

const answer = <Fields>(ways: ProfileAnswer<Fields>) => ways;

const codeMap = (codes?: string[], texts?: string[]): CodeMap =>
  codes && texts ? Object.fromEntries(codes.map((code, index) => [code, texts[index] ?? ''])) : {};

const codesOf = (map: CodeMap = {}): string[] =>
  Object.keys(map).sort((a, b) => a.toLowerCase().localeCompare(b.toLowerCase()));

type CodeName = `${string}Code` & keyof MemberSource & keyof UserRequest;
type CodeListName = `${string}CodeList` & keyof MemberSource & keyof UserRequest;

/** One option of a list. Its code has the same name there and here. */
function choice<Text extends string, Code extends CodeName>(
  text: Text,
  code: Code,
  textThere: `${string}Text` & keyof MemberSource,
) {
  type Fields = Record<Text | Code, string>;
  const fields = (itsText?: string | null, itsCode?: string | null) =>
    ({ [text]: itsText || '', [code]: itsCode || '' }) as Fields;
  return answer<Fields>({
    initial: fields(),
    read: (source) => fields(source[textThere], source[code]),
    send: (chosen) => ({ [code]: chosen[code] }),
    isGiven: (chosen) => Boolean(chosen[code]),
  });
}

/** Any options of a list. */
function choices<Field extends string>(
  field: Field,
  codes: CodeListName,
  texts: `${string}TextList` & keyof MemberSource,
) {
  const fields = (map: CodeMap) => ({ [field]: map }) as Record<Field, CodeMap>;
  return answer<Record<Field, CodeMap>>({
    initial: fields({}),
    read: (source) => fields(codeMap(source[codes], source[texts])),
    send: (chosen) => ({ [codes]: codesOf(chosen[field]) }),
  });
}

const hasEntries = (map?: object | null) => Object.keys(map ?? {}).length > 0;

/** A "No" is an answer as well. */
const isTold = (value: unknown) => value !== null && value !== undefined;

/** "male" is what older records hold. */
const isMale = (genderCode?: string | null): boolean =>
  genderCode === 'male' || genderCode === constants.MALE_GENDER_CODE;

function birthDateOf({ birthDate, birthYear }: MemberSource): string | null {
  if (birthDate) return calendarDate(birthDate);
  return birthYear ? `${birthYear}-01-01` : null;
}

/** The questions that are about the account, and whose answers aren't told in the profile. */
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
 * What members tell of themselves, by the question that asks for it. Their records and requests are made from here. A new
 * answer begins with its question in `questionRoutes`: the compiler and the tests name all else that it needs.
 */
export const profileAnswers = {
  aboutMe: answer<{ aboutMe: string | null }>({
    initial: { aboutMe: null },
    read: ({ aboutMe }) => ({ aboutMe: aboutMe || null }),
    send: ({ aboutMe }) => ({ aboutMe: aboutMe || null }),
    isGiven: ({ aboutMe }) => aboutMe !== null,
  }),
  altTherapy: answer<{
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
    send: ({ altTherapy, altTherapyCode }) => {
      const none = altTherapy === false ? constants.NONE_OPTION : '';
      return { additionalTherapyCode: altTherapy ? altTherapyCode : none };
    },
    isGiven: ({ altTherapy }) => isTold(altTherapy),
  }),
  birthDate: answer<{
    /** "1980-07-04" */
    birthDate: string | null;
    birthYear: string;
  }>({
    initial: { birthDate: '', birthYear: '' },
    read: (source) => ({
      birthDate: birthDateOf(source),
      birthYear: source.birthYear ? String(source.birthYear) : '',
    }),
    send: ({ birthDate }) => ({ birthDate: calendarDate(birthDate ?? '') }),
    isGiven: ({ birthDate }) => Boolean(birthDate),
  }),
  childStatus: answer<{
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
    send: ({ hasChildren, childrenAgeCode }) => ({
      childStatus: hasChildren,
      ageOptionCode: childrenAgeCode,
    }),
    // The back end tells nothing about a "No": once the record was read, no answer may be one.
    isGiven: ({ hasChildren }) => hasChildren !== null,
  }),
  comorbidities: choices('comorbidities', 'comorbidityCodeList', 'comorbidityTextList'),
  conditionTesting: choices('conditionTestings', 'conditionTestCodeList', 'conditionTestTextList'),
  diagnosedDate: answer<{
    /** Null says that the member is not diagnosed yet. Without an answer it is empty or undefined. */
    yearDiagnosed: string | null | undefined;
    /** "03" */
    monthDiagnosed: string;
  }>({
    initial: { yearDiagnosed: '', monthDiagnosed: '' },
    read: ({ yearDiagnosed: year, monthDiagnosed: month }) => ({
      yearDiagnosed: year === null ? null : year ? String(year) : undefined,
      monthDiagnosed: month ? String(month).padStart(2, '0') : '',
    }),
    send: ({ yearDiagnosed, monthDiagnosed }) => {
      if (yearDiagnosed === null) return { yearDiagnosed, monthDiagnosed: 0 };
      const year = Number.parseInt(yearDiagnosed ?? '', 10);
      return Number.isNaN(year)
        ? {}
        : { yearDiagnosed: year, monthDiagnosed: Number(monthDiagnosed) };
    },
    isGiven: ({ yearDiagnosed }) => yearDiagnosed === null || Boolean(yearDiagnosed),
  }),
  diets: choices('diets', 'dietCodeList', 'dietTextList'),
  diseaseType: answer({
    initial: { diseaseType: '', diseaseTypeCode: '', msType: '', msTypeCode: '' },
    read: (source) => ({
      diseaseType: source.diseaseTypeName || '',
      diseaseTypeCode: source.diseaseTypeCode || '',
      msType: source.msTypeName || '',
      msTypeCode: source.msTypeCode || '',
    }),
    send: ({ diseaseTypeCode, msTypeCode }) => ({ diseaseTypeCode, msTypeCode }),
    isGiven: ({ diseaseTypeCode }) => Boolean(diseaseTypeCode),
  }),
  gender: answer({
    initial: { gender: '', genderCode: '', genderText: '' },
    read: ({ gender, genderCode, genderText }) => ({
      gender: ucfirst(gender),
      genderCode: genderCode || '',
      genderText: genderText || '',
    }),
    send: ({ gender, genderCode, genderText }) => ({
      gender: gender?.toLowerCase() || null,
      genderCode: genderCode || null,
      genderText: genderText || null,
    }),
    isGiven: ({ genderCode }) => Boolean(genderCode),
  }),
  icebreaker: answer<{
    question: string;
    questionCode: string;
    /** The question is no longer offered. */
    questionCodeInactive: boolean;
  }>({
    initial: { question: '', questionCode: '', questionCodeInactive: true },
    read: ({ questionCode, questionText }, { questionOptions }) => {
      const offered = questionOptions?.find(({ code }) => code === questionCode)?.text;
      const isOld = !offered && Boolean(questionText);
      return {
        question: offered || questionText || '',
        questionCode: questionCode || '',
        questionCodeInactive: isOld,
      };
    },
    send: ({ question, questionCode }) => ({ questionText: question, questionCode }),
    isGiven: ({ question, questionCode }) => Boolean(questionCode || question),
  }),
  location: answer<{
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
    // Who has told no place at all is published with none.
    send: ({ location, countryCode, countryName, zipCode }) =>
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
  medications: answer<{ selectedMedications: CodeMap; medications: string[] }>({
    initial: { selectedMedications: {}, medications: [] },
    read: ({ medicationCodeList, medicationNameList }) => {
      const selectedMedications = codeMap(medicationCodeList, medicationNameList);
      return { selectedMedications, medications: Object.values(selectedMedications) };
    },
    send: ({ selectedMedications }) => ({ medicationCodeList: codesOf(selectedMedications) }),
    isGiven: ({ selectedMedications }) => hasEntries(selectedMedications),
  }),
  pathology: answer<{
    /** Empty until the question was answered. False says that the member isn't sure. */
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
    send: ({ pathology1Answered, pathology1Er, pathology1Pr, pathology1Her2 }) => ({
      pathology1Answered: pathology1Answered === '' ? undefined : pathology1Answered,
      pathology1Er,
      pathology1Pr,
      pathology1Her2,
    }),
  }),
  pathology2: answer({
    initial: { pathology2MenopauseStatusCode: '', pathology2MenopauseStatus: '' },
    read: ({ pathology2MenopauseStatus: status }, { pathology2MenopauseOptions }) => ({
      pathology2MenopauseStatusCode: status || '',
      pathology2MenopauseStatus:
        pathology2MenopauseOptions?.find(({ code }) => code === status)?.text ?? '',
    }),
    send: ({ pathology2MenopauseStatusCode: status }) => ({ pathology2MenopauseStatus: status }),
  }),
  personalityType: {
    ...choices('personalityType', 'personalityTypeCodeList', 'personalityTypeTextList'),
    isGiven: ({ personalityType }: { personalityType?: CodeMap }) => hasEntries(personalityType),
  },
  pregnantNow: answer<{ pregnantNow: boolean | null | undefined }>({
    initial: { pregnantNow: null },
    read: ({ pregnancy }) => ({ pregnantNow: pregnancy }),
    send: ({ pregnantNow }) => ({ pregnancy: pregnantNow }),
    isGiven: ({ genderCode, pregnantNow }) => isMale(genderCode) || isTold(pregnantNow),
  }),
  relationshipStatus: choice(
    'relationshipStatus',
    'relationshipStatusCode',
    'relationshipStatusText',
  ),
  severity: answer<{ severity: number | undefined }>({
    initial: { severity: undefined },
    read: ({ severity }) => ({ severity }),
    send: ({ severity }) => ({ severity }),
    isGiven: ({ severity }) => Boolean(severity),
  }),
  subDiseaseType: answer<{ subDiseaseType1: CodeMap; subDiseaseType2: CodeMap }>({
    initial: { subDiseaseType1: {}, subDiseaseType2: {} },
    read: (source) => ({
      subDiseaseType1: codeMap(source.subDiseaseType1CodeList, source.subDiseaseType1TextList),
      subDiseaseType2: codeMap(source.subDiseaseType2CodeList, source.subDiseaseType2TextList),
    }),
    send: ({ subDiseaseType1, subDiseaseType2 }) => ({
      subDiseaseType1CodeList: codesOf(subDiseaseType1),
      subDiseaseType2CodeList: codesOf(subDiseaseType2),
    }),
    isGiven: ({ subDiseaseType1, subDiseaseType2 }) =>
      hasEntries(subDiseaseType1) && hasEntries(subDiseaseType2),
  }),
  symptoms: answer<{ selectedSymptoms: CodeMap; symptoms: string[] }>({
    initial: { selectedSymptoms: {}, symptoms: [] },
    read: ({ symptomCodeList, symptomTextList }) => ({
      selectedSymptoms: codeMap(symptomCodeList, symptomTextList),
      symptoms: symptomTextList ?? [],
    }),
    send: ({ selectedSymptoms }) => ({ symptomCodeList: codesOf(selectedSymptoms) }),
    isGiven: ({ symptoms }) => hasEntries(symptoms),
  }),
  topics: choices('topics', 'topicsCodeList', 'topicsTextList'),
  treatment: choice('treatment', 'treatmentCode', 'treatmentText'),
  triggers: answer<{ triggers: CodeMap; customTrigger: string }>({
    initial: { triggers: {}, customTrigger: '' },
    read: ({ triggerCodeList, triggerTextList, customTriggerText }) => ({
      triggers: codeMap(triggerCodeList, triggerTextList),
      customTrigger: customTriggerText || '',
    }),
    send: ({ triggers, customTrigger }) => ({
      triggerCodeList: codesOf(triggers),
      customTriggerText: customTrigger,
    }),
    isGiven: ({ triggers, customTrigger }) => hasEntries(triggers) || Boolean(customTrigger),
  }),
  whoKnows: choice('whoKnows', 'whoKnowsCode', 'whoKnowsText'),
  workStatus: choice('workStatus', 'workStatusCode', 'workStatusText'),
} satisfies Record<AnswerName, object>;

type Table = typeof profileAnswers;
/** One record with the fields of all. */
type Together<Fields> = (Fields extends unknown ? (fields: Fields) => void : never) extends (
  all: infer All,
) => void
  ? All
  : never;

/** The answers to all questions, as the member's record holds them. */
export type ProfileAnswers = Together<Table[keyof Table]['initial']>;

const all = Object.values(profileAnswers) as unknown as ProfileAnswer<ProfileAnswers>[];

export const initialAnswers: ProfileAnswers = Object.assign(
  {},
  ...all.map(({ initial }) => initial),
);

export const readAnswers = (source: MemberSource, options: MemberOptions): ProfileAnswers =>
  Object.assign({}, ...all.map(({ read }) => read(source, options)));

export const sendAnswers = (member: Partial<ProfileAnswers>): UserRequest =>
  Object.assign({}, ...all.map(({ send }) => send(member)));

/** False only for an answer that is missing. */
export function isGiven(name: string, member: Partial<ProfileAnswers>): boolean {
  const found = profileAnswers[name as AnswerName] as ProfileAnswer<ProfileAnswers> | undefined;
  return found?.isGiven?.(member) ?? true;
}
