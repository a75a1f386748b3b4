import type { Endpoints } from '../../service/endpoints';
import type { Member, World } from '../../world/types';
import { getExcludedMemberIds } from '../../world/excludedMembers';
import type { MemberCall } from '../account/session';
import { isOnline, memberListEntry } from '../profile/records';
import { matchStatus } from './relations';

/** Avatars are drawn pictures that members can choose instead of a photo. */
const isAvatar = (url: string) => url.includes('/Avatars/');

/** Returns the other members that `me` can see, most recently active first. */
export function getVisibleMembers(world: World, me: Member): Member[] {
  const excluded = getExcludedMemberIds(world, me.id);
  return Object.values(world.members)
    .filter(
      (member) => member !== me && member.settings.openToCommunity && !excluded.has(member.id),
    )
    .toSorted((a, b) => b.lastSeen - a.lastSeen);
}

/** Returns a page of members. `pageToken` is the index at which the next page starts, or "" on the last page. */
export function getMemberPage({ world, me, body }: MemberCall, members: Member[]) {
  const start = Number(body.text('pageToken')) || 0;
  const end = start + (body.number('pageSize') ?? 20);
  return {
    items: members.slice(start, end).map((member) => memberListEntry(world, me, member)),
    count: members.length,
    pageToken: end < members.length ? String(end) : '',
  };
}

export const communityEndpoints: Endpoints<MemberCall> = {
  '/native/getCommunityList': (call) => {
    const { world, me, body } = call;
    // Members without any picture count as having an avatar.
    const isIncluded = (member: Member) =>
      !(body.flag('excludeAvatars') && isAvatar(member.profile.photos[0] ?? '/files/Avatars/')) &&
      !(body.flag('excludeMatches') && matchStatus(world, me.id, member.id) === 'MATCHED');
    return getMemberPage(call, getVisibleMembers(world, me).filter(isIncluded));
  },

  '/native/getOnlineUsers': (call) =>
    getMemberPage(call, getVisibleMembers(call.world, call.me).filter(isOnline)),
};
