import { profileConfig } from '@/config/profileConfig';
import type { CodeMap, MemberProfile, MemberSettings } from '@/lib/memberRecords';
import { ucfirst } from '@/lib/texts';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';

/** Another member's record, or the signed-in member's own. */
export type ShownMember = Partial<Omit<MemberProfile, 'settings'>> & {
  settings?: Partial<MemberSettings>;
};

/** The answers that have a line of their own. */
export type AnswerName =
  | 'diseaseType'
  | 'pathology'
  | 'treatment'
  | 'subDiseaseType'
  | 'severity'
  | 'diagnosedDate'
  | 'comorbidities'
  | 'diets'
  | 'medications'
  | 'symptoms'
  | 'triggers'
  | 'altTherapy'
  | 'conditionTesting'
  | 'whoKnows'
  | 'relationshipStatus'
  | 'childStatus'
  | 'workStatus';

export type Answer = { name: AnswerName; text: string };

const { PATHOLOGY_POSITIVE, PATHOLOGY_NEGATIVE, PROFILE_OTHER_CODE } = constants;
const { NO_SHARE_OPTION, RATHER_NOT_SAY_OPTION } = constants;
const texts = strings.profile;
const { fields } = profileConfig;

export const list = (answers: CodeMap | readonly string[] = {}): string =>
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
  return list(results);
}

/** The member's own trigger stands in for the option "other". */
export function triggerList({ triggers: chosen = {}, customTrigger }: ShownMember): string {
  if (!customTrigger) return list(chosen);
  const named = Object.entries(chosen).filter(([code]) => code !== PROFILE_OTHER_CODE);
  return list([...named.map(([, text]) => text), customTrigger]);
}

function treatment(member: ShownMember, isMyProfile: boolean): string {
  const isStageIV = member.diseaseTypeCode === constants.DISEASE_TYPE_STAGE_IV_CODE;
  return member.treatmentCode && !(isMyProfile && isStageIV)
    ? told(member.treatment, member.treatmentCode)
    : '';
}

const given = (answers: [name: AnswerName, isOn: boolean, text: string][]): Answer[] =>
  answers.flatMap(([name, isOn, text]) => (isOn && text ? [{ name, text }] : []));

export const hasConditionSection =
  fields.diseaseType ||
  fields.diagnosedDate ||
  fields.whoKnows ||
  fields.pathology ||
  fields.treatment ||
  fields.altTherapy;

/** What the member tells of the illness. */
export const conditionAnswers = (member: ShownMember, isMyProfile: boolean): Answer[] =>
  given([
    ['diseaseType', fields.diseaseType, after(texts.diseaseTypePrefix, member.diseaseType)],
    ['pathology', fields.pathology, after(texts.pathology, pathologyResults(member))],
    ['treatment', true, treatment(member, isMyProfile)],
    [
      'subDiseaseType',
      fields.subDiseaseType,
      after(
        `${texts.subDiseaseTypeProfilePrefix} `,
        list([
          ...Object.values(member.subDiseaseType1 ?? {}),
          ...Object.values(member.subDiseaseType2 ?? {}),
        ]),
      ),
    ],
    ['severity', fields.severity, after(`${texts.severityPrefix} `, member.severity)],
    ['diagnosedDate', fields.diagnosedDate, after(`${texts.diagnosedIn} `, member.yearDiagnosed)],
    [
      'comorbidities',
      fields.comorbidities,
      after(`${texts.comorbidityProfilePrefix} `, list(member.comorbidities)),
    ],
    ['diets', fields.diets, after(`${texts.dietProfilePrefix} `, list(member.diets))],
    ['medications', fields.medications, after(`${texts.medications}: `, list(member.medications))],
    [
      'symptoms',
      fields.symptoms,
      after(`${texts.symptoms}: `, list((member.symptoms ?? []).map(ucfirst))),
    ],
    ['triggers', fields.triggers, after(`${texts.triggersProfilePrefix} `, triggerList(member))],
    ['altTherapy', fields.altTherapy, member.altTherapy ? texts.interestedInAltTherapy : ''],
    [
      'conditionTesting',
      fields.conditionTesting,
      after(`${texts.conditionTestingProfilePrefix} `, list(member.conditionTestings)),
    ],
    ['whoKnows', fields.whoKnows, told(member.whoKnows, member.whoKnowsCode)],
  ]);

/** The question about the children promises that only the member sees its answer. */
export const personalAnswers = (member: ShownMember, isMyProfile: boolean): Answer[] =>
  given([
    [
      'relationshipStatus',
      fields.relationshipStatus,
      told(member.relationshipStatus, member.relationshipStatusCode),
    ],
    [
      'childStatus',
      fields.childStatus && isMyProfile,
      told(member.childrenAge, member.childrenAgeCode),
    ],
    ['workStatus', fields.workStatus, told(member.workStatus, member.workStatusCode)],
  ]);
