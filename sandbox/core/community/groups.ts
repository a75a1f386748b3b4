/*
 * Lists the groups with their pinned post and whether the member may post in them. Group details
 * come from the world, while pins are read from the feed store on each call, so a changed pin
 * shows up in the next response.
 */
import { GroupStateValue } from 'quorvane-mendra-core';
import type { FeedStore } from '../../feeds';
import type { Endpoints } from '../../service/endpoints';
import type { Group } from '../../world/types';
import type { MemberCall } from '../account/session';
import { hasPermission } from '../profile/roles';

/** Returns the pinned post of a group, which has at most one. */
function getPinnedPost({ state }: FeedStore, groupId: string) {
  // Follows the order of ids in the group's feed and stops at the first pinned post. The live flag
  // is tested first, so a post with both flags counts as live. A group without a feed has no pin.
  for (const id of state.feeds[`group:${groupId}`] ?? []) {
    const post = state.activities[id];
    if (post?.is_pinned_live) return { pinnedActivityId: id, pinType: 'live' };
    if (post?.is_pinned) return { pinnedActivityId: id, pinType: 'regular' };
  }
  return { pinnedActivityId: null, pinType: null };
}

function groupRecord({ sandbox, me }: MemberCall, group: Group, index: number) {
  // In a group that isn't active, posting takes the permission for announcements instead of the
  // one for chat groups.
  const isOpen = group.state === GroupStateValue.ACTIVE;
  const canPost = isOpen
    ? hasPermission(me.role, 'canPostInChatGroups')
    : hasPermission(me.role, 'canMakeAnnouncement');
  return {
    _id: group.id,
    code: group.id,
    title: group.title,
    subtitle: group.subtitle,
    image: { url: group.picture },
    displayOrder: (index + 1) * 10,
    state: { value: group.state },
    canUserPost: canPost,
    canUserPostNew: canPost,
    ...getPinnedPost(sandbox.feeds, group.id),
  };
}

/**
 * The position in `world.groups` decides the display order: the first group gets 10, the second
 * 20.
 */
const getGroups = (call: MemberCall) =>
  call.world.groups.map((group, index) => groupRecord(call, group, index));

export const groupEndpoints: Endpoints<MemberCall> = {
  '/native/getForums': getGroups,
  '/web/getMyChatGroups': getGroups,

  '/shared/getPinnedActivityId': ({ sandbox, body }) =>
    getPinnedPost(sandbox.feeds, body.text('groupId')),
};
