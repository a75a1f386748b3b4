import type { Endpoints } from '../../service/endpoints';
import type { Member, World } from '../../world/types';
import { unseenBy } from '../../world/unseen';
import type { MemberCall } from '../account/session';
import { isOnline, listRecord } from '../profile/records';
import { matchStatus } from './relations';

const isStockPicture = (address: string) => address.includes('/Avatars/');

/** The members who may be shown to this one, the latest visitor first. */
export function visibleTo(world: World, me: Member): Member[] {
  const unseen = unseenBy(world, me.id);
  return Object.values(world.members)
    .filter((member) => member !== me && member.settings.openToCommunity && !unseen.has(member.id))
    .toSorted((one, other) => other.lastSeen - one.lastSeen);
}

/** One page of a list. The token of the next one is the place where it starts, and "" at the end. */
export function page({ world, me, body }: MemberCall, members: Member[]) {
  const start = Number(body.text('pageToken')) || 0;
  const end = start + (body.number('pageSize') ?? 20);
  return {
    items: members.slice(start, end).map((member) => listRecord(world, me, member)),
    count: members.length,
    pageToken: end < members.length ? String(end) : '',
  };
}

export const communityEndpoints: Endpoints<MemberCall> = {
  '/native/getCommunityList': (call) => {
    const { world, me, body } = call;
    const isWanted = (member: Member) =>
      !(
        body.flag('excludeAvatars') && isStockPicture(member.profile.photos[0] ?? '/files/Avatars/')
      ) && !(body.flag('excludeMatches') && matchStatus(world, me.id, member.id) === 'MATCHED');
    return page(call, visibleTo(world, me).filter(isWanted));
  },

  '/native/getOnlineUsers': (call) => page(call, visibleTo(call.world, call.me).filter(isOnline)),
};
