import { profileConfig, type ProfileScreenEntry } from '@/config/profileConfig';
import type { MemberProfile } from './memberRecords';
import { isAnswered } from './profileAnswers';

/** Whether the member has answered every "more info" question that this edition has. */
export function isMoreInfoComplete(user: Partial<MemberProfile>): boolean {
  const fields: Record<string, boolean | undefined> = profileConfig.fields;
  return profileConfig.moreInfo.every(
    ({ fieldKey = '' }) => fields[fieldKey] === false || isAnswered(fieldKey, user),
  );
}

/** Returns the unanswered questions of the "complete profile" questionnaire, in order. */
export const missingQuestions = (user: Partial<MemberProfile>): ProfileScreenEntry[] =>
  profileConfig.completeProfile.filter(
    ({ enabled, fieldKey = '' }) => enabled && !isAnswered(fieldKey, user),
  );

/**
 * Whether the daily match has to wait until the member has answered more questions. Unlike the other answers, the personality
 * type may be empty.
 */
export const isUserDataIncomplete = (user: Partial<MemberProfile>): boolean =>
  missingQuestions(user).some(
    ({ fieldKey }) => fieldKey !== 'personalityType' || !user.personalityType,
  );
