import dayjs from 'dayjs';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { ShownMember } from './memberAnswers';

const texts = strings.profile;

type Whisper = {
  text: string;
  /** One of the two waits for the other's answer. */
  isPending?: boolean;
  /** The member has yet to prove who they are. */
  isUnverified?: boolean;
};

/** How the two members stand with each other. Matches know. */
export function whisperOf(member: ShownMember): Whisper | undefined {
  if (member.permissions?.roleName === constants.ROLE_NAME_UNVERIFIED_USER) {
    return { text: texts.unverifiedCommunityMember, isUnverified: true };
  }
  if (member.matchRequestReceived) return { text: texts.wantsToConnect, isPending: true };
  if (member.matchRequestSent) return { text: texts.requestSent, isPending: true };
  return member.isMatch ? undefined : { text: texts.communityMember };
}

/** "45 years old | Madison, WI", as far as it is known and meant to be. */
export function ageAndLocation(
  { birthDate, location, settings }: ShownMember,
  showAge = true,
): string {
  const years = showAge && birthDate ? dayjs().diff(birthDate, 'year') : 0;
  const age = years > 0 ? `${years} ${texts.yearsOld}` : '';
  return [age, settings?.showLocation ? location : ''].filter(Boolean).join(' | ');
}
