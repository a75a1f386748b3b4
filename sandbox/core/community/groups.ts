import { GroupStateValue } from 'quorvane-mendra-core';
import type { FeedStore } from '../../feeds';
import type { Endpoints } from '../../service/endpoints';
import type { Group } from '../../world/types';
import type { MemberCall } from '../account/session';
import { may } from '../profile/roles';

/** A group has one pinned post at most. */
function pinnedIn({ state }: FeedStore, groupId: string) {
  for (const id of state.feeds[`group:${groupId}`] ?? []) {
    const post = state.activities[id];
    if (post?.is_pinned_live) return { pinnedActivityId: id, pinType: 'live' };
    if (post?.is_pinned) return { pinnedActivityId: id, pinType: 'regular' };
  }
  return { pinnedActivityId: null, pinType: null };
}

function groupRecord({ sandbox, me }: MemberCall, group: Group, index: number) {
  const isOpen = group.state === GroupStateValue.ACTIVE;
  const canPost = isOpen
    ? may(me.role, 'canPostInChatGroups')
    : may(me.role, 'canMakeAnnouncement');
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
    ...pinnedIn(sandbox.feeds, group.id),
  };
}

const groupsOf = (call: MemberCall) =>
  call.world.groups.map((group, index) => groupRecord(call, group, index));

export const groupEndpoints: Endpoints<MemberCall> = {
  '/native/getForums': groupsOf,
  '/web/getMyChatGroups': groupsOf,

  '/shared/getPinnedActivityId': ({ sandbox, body }) =>
    pinnedIn(sandbox.feeds, body.text('groupId')),
};
