import type { MemberProfile } from '@/lib/memberRecords';
import type { ChatGroupActivity, UserState } from './types';

type Answer = boolean | null | undefined;

/** The back end keeps only what a "Yes" leads to. A "Yes" that had led to something isn't the answer any more. */
const answerOf = (told: Answer, before: Answer, option: string): Answer =>
  told === undefined && !option ? before : told;

/** The back end hears of a visit to a group when it begins. The phone knows of its end. */
function latestVisits(told: ChatGroupActivity[], known: ChatGroupActivity[]): ChatGroupActivity[] {
  const timeOf = ({ lastViewed }: ChatGroupActivity) => new Date(lastViewed).getTime();
  const latest = new Map<string, ChatGroupActivity>();
  for (const visit of [...told, ...known]) {
    const former = latest.get(visit.chatGroupId);
    if (!former || timeOf(former) < timeOf(visit)) latest.set(visit.chatGroupId, visit);
  }
  return [...latest.values()];
}

/** The member's record as it was read, with what the back end says nothing about as the app knows it. */
export function withUntold(profile: MemberProfile, before: UserState): UserState {
  const told = Object.entries(profile).filter(([, value]) => value !== undefined);
  return {
    ...before,
    ...(Object.fromEntries(told) as Partial<UserState>),
    chatGroupActivities: latestVisits(
      profile.chatGroupActivities ?? [],
      before.chatGroupActivities,
    ),
    altTherapy: answerOf(profile.altTherapy, before.altTherapy, before.altTherapyCode),
    // Nothing told may be a "No" that was given elsewhere.
    hasChildren: answerOf(
      profile.hasChildren,
      before.hasChildren ?? undefined,
      before.childrenAgeCode,
    ),
  };
}
