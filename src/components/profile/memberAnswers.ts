import { profileConfig } from '@/config/profileConfig';
import type { MemberProfile, MemberSettings } from '@/lib/memberRecords';
import type { AnswerName, CodeMap } from '@/lib/profileAnswers';
import { ucfirst } from '@/lib/texts';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';

/** Another member's record, or the signed-in member's own. */
export type ShownMember = Partial<Omit<MemberProfile, 'settings'>> & {
  settings?: Partial<MemberSettings>;
};

/** The answers that have a line of their own. */
export type ShownAnswer = Exclude<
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

export type Answer = { name: ShownAnswer; text: string };

const { PATHOLOGY_POSITIVE, PATHOLOGY_NEGATIVE, PROFILE_OTHER_CODE } = constants;
const { NO_SHARE_OPTION, RATHER_NOT_SAY_OPTION } = constants;
const texts = strings.profile;
const { fields } = profileConfig;

/** Several answers in one line. */
export const severalText = (answers: CodeMap | readonly string[] = {}): string =>
  Object.values(answers).join(', ');
const after = (prefix: string, text: string | number | null | undefined): string =>
  text ? `${prefix}${text}` : '';
/** What a member would rather not say stays unsaid. */
const told = (text = '', code = ''): string =>
  code === RATHER_NOT_SAY_OPTION || code === NO_SHARE_OPTION ? '' : text;

/** A test result that wasn't given is left out: a minus would claim one. */
export function pathologyResults(member: ShownMember): string {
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
  return severalText(results);
}

/** The member's own trigger stands in for the option "other". */
export function triggerList({ triggers: chosen = {}, customTrigger }: ShownMember): string {
  if (!customTrigger) return severalText(chosen);
  const named = Object.entries(chosen).filter(([code]) => code !== PROFILE_OTHER_CODE);
  return severalText([...named.map(([, text]) => text), customTrigger]);
}

export const hasConditionSection =
  fields.diseaseType ||
  fields.diagnosedDate ||
  fields.whoKnows ||
  fields.pathology ||
  fields.treatment ||
  fields.altTherapy;

/** What each line says. Without a text there is none. */
const lines: Record<ShownAnswer, (member: ShownMember, isMyProfile: boolean) => string> = {
  diseaseType: ({ diseaseType }) => after(texts.diseaseTypePrefix, diseaseType),
  pathology: (member) => after(texts.pathology, pathologyResults(member)),
  treatment: ({ treatment, treatmentCode, diseaseTypeCode }, isMyProfile) => {
    const isStageIV = diseaseTypeCode === constants.DISEASE_TYPE_STAGE_IV_CODE;
    return treatmentCode && !(isMyProfile && isStageIV) ? told(treatment, treatmentCode) : '';
  },
  subDiseaseType: ({ subDiseaseType1 = {}, subDiseaseType2 = {} }) => {
    const kinds = [...Object.values(subDiseaseType1), ...Object.values(subDiseaseType2)];
    return after(`${texts.subDiseaseTypeProfilePrefix} `, severalText(kinds));
  },
  severity: ({ severity }) => after(`${texts.severityPrefix} `, severity),
  diagnosedDate: ({ yearDiagnosed }) => after(`${texts.diagnosedIn} `, yearDiagnosed),
  comorbidities: (member) =>
    after(`${texts.comorbidityProfilePrefix} `, severalText(member.comorbidities)),
  diets: ({ diets }) => after(`${texts.dietProfilePrefix} `, severalText(diets)),
  medications: ({ medications }) => after(`${texts.medications}: `, severalText(medications)),
  symptoms: ({ symptoms = [] }) => after(`${texts.symptoms}: `, severalText(symptoms.map(ucfirst))),
  triggers: (member) => after(`${texts.triggersProfilePrefix} `, triggerList(member)),
  altTherapy: ({ altTherapy }) => (altTherapy ? texts.interestedInAltTherapy : ''),
  conditionTesting: (member) =>
    after(`${texts.conditionTestingProfilePrefix} `, severalText(member.conditionTestings)),
  whoKnows: ({ whoKnows, whoKnowsCode }) => told(whoKnows, whoKnowsCode),
  relationshipStatus: (member) => told(member.relationshipStatus, member.relationshipStatusCode),
  // The question promises that only the member sees its answer.
  childStatus: ({ childrenAge, childrenAgeCode }, isMyProfile) =>
    isMyProfile ? told(childrenAge, childrenAgeCode) : '',
  workStatus: ({ workStatus, workStatusCode }) => told(workStatus, workStatusCode),
};

const names = Object.keys(lines) as ShownAnswer[];
const personal: ShownAnswer[] = ['relationshipStatus', 'childStatus', 'workStatus'];
/** The treatment has no switch for its line. */
const isOn = (name: ShownAnswer) => name === 'treatment' || fields[name];

const answersOf =
  (isAsked: (name: ShownAnswer) => boolean) =>
  (member: ShownMember, isMyProfile: boolean): Answer[] =>
    names
      .filter((name) => isAsked(name) && isOn(name))
      .map((name) => ({ name, text: lines[name](member, isMyProfile) }))
      .filter(({ text }) => text);

/** What the member tells of the illness. */
export const conditionAnswers = answersOf((name) => !personal.includes(name));
export const personalAnswers = answersOf((name) => personal.includes(name));
