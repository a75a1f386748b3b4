import type { MemberProfile } from '@/lib/memberRecords';
import type { ChatGroupActivity, UserState } from './types';

type Answer = boolean | null | undefined;

/**
 * Merges the answer to a yes/no question. The back end only stores the option that the member chooses after "Yes". So if it
 * returns no answer, the previous one stays, which may be a "Yes" without an option. But if there was an option, it must have
 * been removed on another device: then the "Yes" is outdated, too.
 */
const mergeYesNoAnswer = (received: Answer, previous: Answer, previousOption: string): Answer =>
  received === undefined && !previousOption ? previous : received;

/** Keeps the latest visit to each group. The back end only records when a visit begins, the app also when it ends. */
function latestVisits(
  received: ChatGroupActivity[],
  stored: ChatGroupActivity[],
): ChatGroupActivity[] {
  const toTimestamp = ({ lastViewed }: ChatGroupActivity) => new Date(lastViewed).getTime();
  const latest = new Map<string, ChatGroupActivity>();
  for (const visit of [...received, ...stored]) {
    const latestSoFar = latest.get(visit.chatGroupId);
    if (!latestSoFar || toTimestamp(latestSoFar) < toTimestamp(visit))
      latest.set(visit.chatGroupId, visit);
  }
  return [...latest.values()];
}

/** Merges a received profile into the member's record. Fields that the profile doesn't include keep their value. */
export function mergeProfile(profile: MemberProfile, previous: UserState): UserState {
  const receivedFields = Object.entries(profile).filter(([, value]) => value !== undefined);
  return {
    ...previous,
    ...(Object.fromEntries(receivedFields) as Partial<UserState>),
    chatGroupActivities: latestVisits(
      profile.chatGroupActivities ?? [],
      previous.chatGroupActivities,
    ),
    altTherapy: mergeYesNoAnswer(profile.altTherapy, previous.altTherapy, previous.altTherapyCode),
    // A profile without a value may mean that the member answered "No" on another device. So an unanswered question (null)
    // becomes undefined, which counts as answered.
    hasChildren: mergeYesNoAnswer(
      profile.hasChildren,
      previous.hasChildren ?? undefined,
      previous.childrenAgeCode,
    ),
  };
}
