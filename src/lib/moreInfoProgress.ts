import { profileConfig } from '@/config/profileConfig';
import { notificationEventBus } from '@/platform/eventBus';
import { constants } from '@/resources/constants';
import type { MemberProfile } from './memberRecords';
import { convertUserToQuorvaneData, type RequestSource, type UserRequest } from './userRequest';

const hasEntries = (map?: object | null) => Object.keys(map ?? {}).length > 0;

/** "male" is what older records hold. */
const isMale = (genderCode?: string | null): boolean =>
  genderCode === 'male' || genderCode === constants.MALE_GENDER_CODE;

const answered: Record<string, (user: Partial<MemberProfile>) => boolean> = {
  aboutMe: (user) => user.aboutMe !== null,
  altTherapy: (user) => user.altTherapy !== null,
  childStatus: (user) => user.hasChildren !== null,
  diagnosedDate: (user) => Boolean(user.yearDiagnosed),
  icebreaker: (user) => Boolean(user.questionCode || user.question),
  medications: (user) => hasEntries(user.selectedMedications),
  relationshipStatus: (user) => Boolean(user.relationshipStatusCode),
  personalityType: (user) => hasEntries(user.personalityType),
  pregnantNow: (user) => isMale(user.genderCode) || user.pregnantNow !== null,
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

type ProgressOwner = {
  user: RequestSource & Partial<MemberProfile>;
  updateUserProfile: (request: UserRequest) => Promise<unknown>;
  clearTemporaryMoreInfo: () => unknown;
  setShowMoreInfoButton: (shown: boolean) => unknown;
};

/** Sends the answers that a step of the more-info or complete-profile questions has changed. */
export async function saveProgress(owner: ProgressOwner): Promise<unknown> {
  await new Promise((resolve) => setTimeout(resolve, 0)); // lets the pressed button redraw first
  const request = await convertUserToQuorvaneData(owner.user);
  const answer = await owner.updateUserProfile(request).catch((error: unknown) => {
    console.error('ERROR moreInfo saveProgress', error);
    throw error;
  });
  owner.clearTemporaryMoreInfo();
  if (isMoreInfoComplete(owner.user)) owner.setShowMoreInfoButton(false);
  notificationEventBus.trigger('EVENT_PROFILE_SCREEN_SCROLL_TO_TOP');
  return answer;
}
