import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import type { ChatGroup, StreamPinType } from 'quorvane-mendra-core';
import { logFailure } from '../failures';
import { ports } from '../ports';
import type { ChatGroupActivity, UserState } from '../user/types';
import type { GroupRecord } from './types';

dayjs.extend(utc);

const idIf =
  (wanted: StreamPinType) => (activityId?: string | null, pinType?: StreamPinType | null) =>
    pinType === wanted ? (activityId ?? null) : null;

export const isPinnedActivityRegular = idIf('regular');
export const isPinnedActivityLive = idIf('live');

/** The back end's groups as the app keeps them. */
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

/** When the member last visited the group, as far as the back end knows. */
export const lastVisit = (activities: ChatGroupActivity[] | undefined, groupId: string) => {
  const visit = activities?.find(({ chatGroupId }) => chatGroupId === groupId)?.lastViewed;
  return visit ? dayjs(visit).valueOf() : undefined;
};

export function setLastViewInGroups(
  groups: GroupRecord[],
  activities?: ChatGroupActivity[],
): GroupRecord[] {
  if (!activities) return groups;
  return groups.map((group) => ({
    ...group,
    lastViewed: lastVisit(activities, group.id) ?? group.lastViewed ?? Date.now(),
  }));
}

export const groupsHaveNewPosts = (groups: GroupRecord[]): boolean =>
  groups.some(({ hasNew }) => hasNew);

/** Whether somebody whom the member reads has posted since the last visit; nothing when that is unknown. */
async function hasNewPost(member: UserState, group: GroupRecord): Promise<boolean | undefined> {
  const post = await ports.feeds.newestPost(member, group.id);
  const unread = [member.id, ...member.blockedUserIds, ...member.blockedByUserIds];
  if (!post || unread.includes(post.actor.id)) return undefined;
  return (group.lastViewed ?? 0) < dayjs.utc(post.time).valueOf();
}

/**
 * Marks the groups that have something new. A member who has just joined is welcomed by the first group,
 * which counts as new whatever it holds.
 */
export async function checkForNewGroupPosts(
  member: UserState,
  groups: GroupRecord[],
  isWelcome = false,
): Promise<GroupRecord[]> {
  if (!member.streamToken) return groups;
  const checked = [...groups];
  try {
    for (const [index, group] of groups.entries()) {
      if (isWelcome && index === 0) {
        checked[index] = { ...group, hasNew: true, lastViewed: Date.now() };
      } else if (group.lastViewed) {
        const hasNew = (await hasNewPost(member, group)) ?? group.hasNew;
        checked[index] = { ...group, hasNew };
      }
    }
  } catch (failure) {
    logFailure('checkForNewGroupPosts', failure);
  }
  return checked;
}
