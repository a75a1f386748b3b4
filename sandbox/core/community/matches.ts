import { requestFrom } from '../../chat/conversations';
import type { Endpoints } from '../../service/endpoints';
import { Refusal } from '../../service/refusal';
import type { Member, World } from '../../world/types';
import { unseenBy } from '../../world/unseen';
import type { MemberCall } from '../account/session';
import { isOnline, memberRecord } from '../profile/records';
import { may } from '../profile/roles';
import { page, visibleTo } from './community';
import { block, isBlocked, matchStatus, requestBetween } from './relations';

const day = 24 * 60 * 60 * 1000;
const requestsPerDay = 10;
const limitReached = 1110;

const inCommon = (one: Member, other: Member): number => {
  const codes = Object.values(one.profile.answers).flat();
  const others = new Set(Object.values(other.profile.answers).flat());
  return codes.filter((code) => others.has(code)).length;
};

const isToday = (time: number): boolean =>
  new Date(time).toDateString() === new Date().toDateString();

/** One new match a day: the member with whom there is most in common among those not met yet. */
function findDailyMatch(world: World, me: Member): void {
  const own = world.dailyMatches.filter(({ memberId }) => memberId === me.id);
  if (!me.settings.dailyMatch) return;
  if (own.some(({ matched }) => isToday(matched))) return;
  const met = new Set(own.map(({ matchId }) => matchId));
  const [match] = visibleTo(world, me)
    .filter(({ id }) => !met.has(id) && matchStatus(world, me.id, id) === 'NO_MATCH_YET')
    .toSorted((one, other) => inCommon(me, other) - inCommon(me, one));
  if (match) world.dailyMatches.push({ memberId: me.id, matchId: match.id, matched: Date.now() });
}

export const matchEndpoints: Endpoints<MemberCall> = {
  '/native/todaysMatch': (call) => {
    const { world, me } = call;
    findDailyMatch(world, me);
    const unseen = unseenBy(world, me.id);
    const history = world.dailyMatches
      .filter(({ memberId }) => memberId === me.id)
      .toSorted((one, other) => other.matched - one.matched)
      .flatMap(({ matchId, matched }) => {
        const member = world.members[matchId];
        if (!member || unseen.has(matchId)) return [];
        return [{ matchData: { dateMatched: matched }, userInfo: memberRecord(world, me, member) }];
      });
    const { items, count, pageToken } = page(call, visibleTo(world, me).filter(isOnline));
    const [latest] = history;
    const isOpen = me.settings.dailyMatch && latest && isToday(latest.matchData.dateMatched);
    return {
      todays_match: isOpen ? [latest.userInfo] : [],
      history,
      items,
      onlineUsers: { count, pageToken },
    };
  },

  '/native/sendMatchRequest': ({ sandbox, world, me, body }) => {
    const other = world.members[body.text('userToMatchWithId')];
    if (!other || other === me || isBlocked(me, other))
      throw new Refusal(404, 'This member can’t be reached.');
    if (['MATCHED', 'REQUEST_SENT'].includes(matchStatus(world, me.id, other.id))) return;
    const today = world.matchRequests.filter(
      ({ from, sent }) => from === me.id && sent > Date.now() - day,
    );
    if (today.length >= requestsPerDay && !may(me.role, 'canRequestUnlimitedMatches'))
      throw new Refusal(
        429,
        'You have sent many invitations today. Please wait until tomorrow for the next one.',
        limitReached,
      );
    const channelUrl = body.text('channelUrl');
    const sent = Date.now();
    world.matchRequests.push({ from: me.id, to: other.id, status: 'pending', channelUrl, sent });
    const conversation = world.conversations.find(({ url }) => url === channelUrl);
    if (conversation) conversation.data = requestFrom(me.id);
    sandbox.pages.announce(world, other.id, {
      title: `${me.profile.username} would like to connect with you`,
      data: {
        type: 'match_request',
        userId: me.id,
        requesterId: me.id,
        requesterDispName: me.profile.username,
      },
    });
  },

  '/native/acceptMatchRequest': ({ world, me, body }) => {
    requestTo(world, me, body.text('requesterId')).status = 'accepted';
  },

  '/native/declineMatchRequest': ({ world, me, body }) => {
    const other = body.text('userToDeclineMatchWithId');
    requestTo(world, me, other).status = 'declined';
    if (body.flag('blockUser')) block(world, me, other);
  },
};

function requestTo(world: World, me: Member, from: string) {
  const request = requestBetween(world, me.id, from);
  if (request?.to !== me.id) throw new Refusal(404, 'There is no invitation from this member.');
  return request;
}
