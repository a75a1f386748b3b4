import { profileConfig, type ProfileScreenEntry } from '@/config/profileConfig';
import type { MemberProfile } from './memberRecords';
import { isGiven } from './profileAnswers';

/** Whether every question of the more-info questionnaire has an answer. */
export function isMoreInfoComplete(user: Partial<MemberProfile>): boolean {
  const fields: Record<string, boolean | undefined> = profileConfig.fields;
  return profileConfig.moreInfo.every(
    ({ fieldKey = '' }) => fields[fieldKey] === false || isGiven(fieldKey, user),
  );
}

/** The questions of a complete-profile run: what the member still has to tell, in their order. */
export const missingQuestions = (user: Partial<MemberProfile>): ProfileScreenEntry[] =>
  profileConfig.completeProfile.filter(
    ({ enabled, fieldKey = '' }) => enabled && !isGiven(fieldKey, user),
  );

/**
 * Whether the daily match waits for answers. What feeds a member's soul is asked along with them, but whoever has told
 * all the rest is matched without it.
 */
export const isUserDataIncomplete = (user: Partial<MemberProfile>): boolean =>
  missingQuestions(user).some(
    ({ fieldKey }) => fieldKey !== 'personalityType' || !user.personalityType,
  );
