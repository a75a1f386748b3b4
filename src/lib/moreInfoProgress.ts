import { profileConfig, type ProfileScreenEntry } from '@/config/profileConfig';
import { constants } from '@/resources/constants';
import type { MemberProfile } from './memberRecords';

/** A "No" is an answer as well. */
const isTold = (answer: unknown) => answer !== null && answer !== undefined;

const hasEntries = (map?: object | null) => Object.keys(map ?? {}).length > 0;

/** "male" is what older records hold. */
const isMale = (genderCode?: string | null): boolean =>
  genderCode === 'male' || genderCode === constants.MALE_GENDER_CODE;

const answered: Record<string, (user: Partial<MemberProfile>) => boolean> = {
  aboutMe: (user) => user.aboutMe !== null,
  altTherapy: (user) => isTold(user.altTherapy),
  childStatus: (user) => isTold(user.hasChildren),
  diagnosedDate: (user) => user.yearDiagnosed === null || Boolean(user.yearDiagnosed),
  icebreaker: (user) => Boolean(user.questionCode || user.question),
  medications: (user) => hasEntries(user.selectedMedications),
  relationshipStatus: (user) => Boolean(user.relationshipStatusCode),
  personalityType: (user) => hasEntries(user.personalityType),
  pregnantNow: (user) => isMale(user.genderCode) || isTold(user.pregnantNow),
  subDiseaseType: (user) => hasEntries(user.subDiseaseType1) && hasEntries(user.subDiseaseType2),
  severity: (user) => Boolean(user.severity),
  symptoms: (user) => hasEntries(user.symptoms),
  triggers: (user) => hasEntries(user.triggers) || Boolean(user.customTrigger),
  whoKnows: (user) => Boolean(user.whoKnowsCode),
  workStatus: (user) => Boolean(user.workStatusCode),
};

/** Whether every question of the more-info questionnaire has an answer. */
export function isMoreInfoComplete(user: Partial<MemberProfile>): boolean {
  const fields: Record<string, boolean | undefined> = profileConfig.fields;
  return profileConfig.moreInfo.every(
    ({ fieldKey = '' }) => fields[fieldKey] === false || (answered[fieldKey]?.(user) ?? true),
  );
}

/** The answers without which the daily match has little to go by. */
const needed: typeof answered = {
  ...answered,
  birthDate: (user) => Boolean(user.birthDate),
  diseaseType: (user) => Boolean(user.diseaseTypeCode),
  gender: (user) => Boolean(user.genderCode),
  location: (user) => Boolean(user.location),
};

/** The questions of a complete-profile run: what the member still has to tell, in their order. */
export const missingQuestions = (user: Partial<MemberProfile>): ProfileScreenEntry[] =>
  profileConfig.completeProfile.filter(
    ({ enabled, fieldKey = '' }) => enabled && needed[fieldKey]?.(user) === false,
  );

/**
 * Whether the daily match waits for answers. What feeds a member's soul is asked along with them, but whoever has told
 * all the rest is matched without it.
 */
export const isUserDataIncomplete = (user: Partial<MemberProfile>): boolean =>
  missingQuestions(user).some(
    ({ fieldKey }) => fieldKey !== 'personalityType' || !user.personalityType,
  );
