import dayjs from 'dayjs';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import type { ShownMember } from './memberAnswers';

const texts = strings.profile;

type Relationship = {
  text: string;
  /** Whether one of the two members hasn't answered the other's match request yet. */
  isPending?: boolean;
  /** Whether the other member's account is unverified. */
  isUnverified?: boolean;
};

/** Describes the relationship between the signed-in member and another one. Returns undefined for verified matches. */
export function getRelationship(member: ShownMember): Relationship | undefined {
  if (member.permissions?.roleName === constants.ROLE_NAME_UNVERIFIED_USER) {
    return { text: texts.unverifiedCommunityMember, isUnverified: true };
  }
  if (member.matchRequestReceived) return { text: texts.wantsToConnect, isPending: true };
  if (member.matchRequestSent) return { text: texts.requestSent, isPending: true };
  return member.isMatch ? undefined : { text: texts.communityMember };
}

/** Returns a text such as "45 years old | Madison, WI", without the parts that are unknown or private. */
export function formatAgeAndLocation(
  { birthDate, location, settings }: ShownMember,
  showAge = true,
): string {
  const years = showAge && birthDate ? dayjs().diff(birthDate, 'year') : 0;
  const age = years > 0 ? `${years} ${texts.yearsOld}` : '';
  return [age, settings?.showLocation ? location : ''].filter(Boolean).join(' | ');
}
