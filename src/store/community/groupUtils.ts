import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { activeForums } from '@/lib/groupRules';
import type { ChatGroup, StreamPinType } from 'quorvane-mendra-core';
import { logFailure } from '../failures';
import { ports } from '../ports';
import type { ChatGroupActivity, UserState } from '../user/types';
import type { GroupRecord } from './types';

dayjs.extend(utc);

/**
 * Creates the two functions below. Despite their names, they return an ID: the ID of the group's pinned post if it was pinned
 * with the expected type, otherwise null.
 */
const idForPinType =
  (expectedType: StreamPinType) => (activityId?: string | null, pinType?: StreamPinType | null) =>
    pinType === expectedType ? (activityId ?? null) : null;

export const isPinnedActivityRegular = idForPinType('regular');
export const isPinnedActivityLive = idForPinType('live');

/** Converts the back end's groups to the format of the store. */
export function legacyChatGroups(groups: ChatGroup[]): GroupRecord[];
export function legacyChatGroups(groups?: ChatGroup[] | null): GroupRecord[] | undefined;
export function legacyChatGroups(groups?: ChatGroup[] | null): GroupRecord[] | undefined {
  return groups?.map((group) => ({
    id: group._id,
    code: group.code,
    name: group.title,
    subtitle: group.subtitle,
    image: group.image?.url,
    displayOrder: group.displayOrder,
    pinnedActivityId: isPinnedActivityRegular(group.pinnedActivityId, group.pinType),
    pinnedLiveActivityId: isPinnedActivityLive(group.pinnedActivityId, group.pinType),
    state: group.state?.value,
    canUserPost: group.canUserPost,
    canUserPostNew: group.canUserPostNew,
  }));
}

/** Returns when the member last visited the group, in epoch milliseconds, or undefined if unknown. */
export const getLastVisit = (activities: ChatGroupActivity[] | undefined, groupId: string) => {
  const visit = activities?.find(({ chatGroupId }) => chatGroupId === groupId)?.lastViewed;
  return visit ? dayjs(visit).valueOf() : undefined;
};

/** Sets when the member last visited each group: now if that is unknown, so that older posts don't count as new. */
export function withLastVisits(
  groups: GroupRecord[],
  activities?: ChatGroupActivity[],
): GroupRecord[] {
  if (!activities) return groups;
  return groups.map((group) => ({
    ...group,
    lastViewed: getLastVisit(activities, group.id) ?? group.lastViewed ?? Date.now(),
  }));
}

/** Ignores archived groups, because the list doesn't show them. */
export const groupsHaveNewPosts = (groups: GroupRecord[]): boolean =>
  activeForums(groups).some(({ hasNew }) => hasNew);

/**
 * Whether there is a new post since the signed-in member's last visit. Only checks the newest post. Resolves with undefined if
 * the group has no posts, or if the author of the newest one is the signed-in member, blocked by them, or has blocked them.
 */
async function hasNewPost(member: UserState, group: GroupRecord): Promise<boolean | undefined> {
  const post = await ports.feeds.fetchNewestPost(member, group.id);
  const ignoredAuthorIds = [member.id, ...member.blockedUserIds, ...member.blockedByUserIds];
  if (!post || ignoredAuthorIds.includes(post.actor.id)) return undefined;
  return (group.lastViewed ?? 0) < dayjs.utc(post.time).valueOf();
}

/**
 * Updates `hasNew` of each group that the member has visited. For a new member, the first group always counts as having new posts,
 * as a welcome.
 */
export async function checkForNewGroupPosts(
  member: UserState,
  groups: GroupRecord[],
  isNewMember = false,
): Promise<GroupRecord[]> {
  if (!member.streamToken) return groups;
  const updatedGroups = [...groups];
  try {
    for (const [index, group] of groups.entries()) {
      if (isNewMember && index === 0) {
        updatedGroups[index] = { ...group, hasNew: true, lastViewed: Date.now() };
      } else if (group.lastViewed) {
        const hasNew = (await hasNewPost(member, group)) ?? group.hasNew;
        updatedGroups[index] = { ...group, hasNew };
      }
    }
  } catch (failure) {
    logFailure('checkForNewGroupPosts', failure);
  }
  return updatedGroups;
}
