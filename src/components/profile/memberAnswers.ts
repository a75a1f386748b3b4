import { profileConfig } from '@/config/profileConfig';
import type { MemberProfile, MemberSettings } from '@/lib/memberRecords';
import type { AnswerName, CodeMap } from '@/lib/profileAnswers';
import { ucfirst } from '@/lib/texts';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';

/** Record of the signed-in member or of another one. */
export type ShownMember = Partial<Omit<MemberProfile, 'settings'>> & {
  settings?: Partial<MemberSettings>;
};

/** Names of the answers that are shown as a line of text. */
export type ShownAnswerName = Exclude<
  AnswerName,
  | 'aboutMe'
  | 'birthDate'
  | 'gender'
  | 'icebreaker'
  | 'location'
  | 'pathology2'
  | 'personalityType'
  | 'pregnantNow'
  | 'topics'
>;

export type Answer = { name: ShownAnswerName; text: string };

const { PATHOLOGY_POSITIVE, PATHOLOGY_NEGATIVE, PROFILE_OTHER_CODE } = constants;
const { NO_SHARE_OPTION, RATHER_NOT_SAY_OPTION } = constants;
const texts = strings.profile;
const { fields } = profileConfig;

/** Joins several answers with commas. */
export const joinAnswers = (answers: CodeMap | readonly string[] = {}): string =>
  Object.values(answers).join(', ');
const withPrefix = (prefix: string, text: string | number | null | undefined): string =>
  text ? `${prefix}${text}` : '';
/** Returns the text, or an empty string if the member would rather not say. */
const getSharedText = (text = '', code = ''): string =>
  code === RATHER_NOT_SAY_OPTION || code === NO_SHARE_OPTION ? '' : text;

/** Formats the test results, such as "ER+, PR-". Missing results are left out, because a minus would mean "negative". */
export function formatPathology(member: ShownMember): string {
  if (member.pathology1Answered !== true) return '';
  const signs = new Map<string, string>([
    [PATHOLOGY_POSITIVE, '+'],
    [PATHOLOGY_NEGATIVE, '-'],
  ]);
  const receptors = [
    [texts.pathology1ER, member.pathology1Er],
    [texts.pathology1PR, member.pathology1Pr],
    [texts.pathology1HER2, member.pathology1Her2],
  ] as const;
  const results = receptors.flatMap(([name, result = '']) => {
    const sign = signs.get(result);
    return sign ? [name + sign] : [];
  });
  return joinAnswers(results);
}

/** Lists the triggers. The member's custom trigger replaces the option "other". */
export function formatTriggers({ triggers: chosen = {}, customTrigger }: ShownMember): string {
  if (!customTrigger) return joinAnswers(chosen);
  const listedTriggers = Object.entries(chosen).filter(([code]) => code !== PROFILE_OTHER_CODE);
  return joinAnswers([...listedTriggers.map(([, text]) => text), customTrigger]);
}

/** Whether this edition has questions about the member's illness. */
export const hasConditionSection =
  fields.diseaseType ||
  fields.diagnosedDate ||
  fields.whoKnows ||
  fields.pathology ||
  fields.treatment ||
  fields.altTherapy;

/** Each returns the text of an answer, or an empty string to hide it. */
const formatters: Record<ShownAnswerName, (member: ShownMember, isMyProfile: boolean) => string> = {
  diseaseType: ({ diseaseType }) => withPrefix(texts.diseaseTypePrefix, diseaseType),
  pathology: (member) => withPrefix(texts.pathology, formatPathology(member)),
  treatment: ({ treatment, treatmentCode, diseaseTypeCode }, isMyProfile) => {
    // Members with stage IV aren't asked about their treatment, so their own profile doesn't show an earlier answer either.
    // This only applies to their own view: others are meant to see the answer.
    const isStageIV = diseaseTypeCode === constants.DISEASE_TYPE_STAGE_IV_CODE;
    return treatmentCode && !(isMyProfile && isStageIV)
      ? getSharedText(treatment, treatmentCode)
      : '';
  },
  subDiseaseType: ({ subDiseaseType1 = {}, subDiseaseType2 = {} }) => {
    const kinds = [...Object.values(subDiseaseType1), ...Object.values(subDiseaseType2)];
    return withPrefix(`${texts.subDiseaseTypeProfilePrefix} `, joinAnswers(kinds));
  },
  severity: ({ severity }) => withPrefix(`${texts.severityPrefix} `, severity),
  diagnosedDate: ({ yearDiagnosed }) => withPrefix(`${texts.diagnosedIn} `, yearDiagnosed),
  comorbidities: (member) =>
    withPrefix(`${texts.comorbidityProfilePrefix} `, joinAnswers(member.comorbidities)),
  diets: ({ diets }) => withPrefix(`${texts.dietProfilePrefix} `, joinAnswers(diets)),
  medications: ({ medications }) => withPrefix(`${texts.medications}: `, joinAnswers(medications)),
  symptoms: ({ symptoms = [] }) =>
    withPrefix(`${texts.symptoms}: `, joinAnswers(symptoms.map(ucfirst))),
  triggers: (member) => withPrefix(`${texts.triggersProfilePrefix} `, formatTriggers(member)),
  altTherapy: ({ altTherapy }) => (altTherapy ? texts.interestedInAltTherapy : ''),
  conditionTesting: (member) =>
    withPrefix(`${texts.conditionTestingProfilePrefix} `, joinAnswers(member.conditionTestings)),
  whoKnows: ({ whoKnows, whoKnowsCode }) => getSharedText(whoKnows, whoKnowsCode),
  relationshipStatus: (member) =>
    getSharedText(member.relationshipStatus, member.relationshipStatusCode),
  // The question promises that only the member sees the answer.
  childStatus: ({ childrenAge, childrenAgeCode }, isMyProfile) =>
    isMyProfile ? getSharedText(childrenAge, childrenAgeCode) : '',
  workStatus: ({ workStatus, workStatusCode }) => getSharedText(workStatus, workStatusCode),
};

const answerNames = Object.keys(formatters) as ShownAnswerName[];
const personalAnswerNames: ShownAnswerName[] = ['relationshipStatus', 'childStatus', 'workStatus'];
/** Whether this edition shows the answer. The flag `treatment` turns off the question, but doesn't hide existing answers. */
const isEnabled = (name: ShownAnswerName) => name === 'treatment' || fields[name];

const createAnswerGetter =
  (isIncluded: (name: ShownAnswerName) => boolean) =>
  (member: ShownMember, isMyProfile: boolean): Answer[] =>
    answerNames
      .filter((name) => isIncluded(name) && isEnabled(name))
      .map((name) => ({ name, text: formatters[name](member, isMyProfile) }))
      .filter(({ text }) => text);

/** Returns the answers about the member's illness. */
export const getConditionAnswers = createAnswerGetter(
  (name) => !personalAnswerNames.includes(name),
);
/** Returns the answers about the member's relationship, children and work. */
export const getPersonalAnswers = createAnswerGetter((name) => personalAnswerNames.includes(name));
