/*
 * Suggests a daily match to members and handles their requests to connect. A daily match is
 * created when the member asks for it and stored in `world.dailyMatches`, which doubles as the
 * history and prevents repeats. Requests are added to `world.matchRequests` as pending, and the
 * receiver's answer changes their status.
 */
import { toMatchRequestData } from '../../chat/conversations';
import type { Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import type { Member, World } from '../../world/types';
import { getExcludedMemberIds } from '../../world/excludedMembers';
import type { MemberCall } from '../account/session';
import { isOnline, memberRecord } from '../profile/records';
import { hasPermission } from '../profile/roles';
import { getMemberPage, getVisibleMembers } from './community';
import { block, hasEitherBlocked, matchStatus, getMatchRequest } from './relations';

const day = 24 * 60 * 60 * 1000;
const matchRequestsPerDay = 10;
const limitReachedCode = 1110;

/**
 * Pools the codes of all answers, whichever question they belong to. With a, b, c on one side and
 * b, c, d on the other, the result is 2.
 */
const countCommonAnswers = (a: Member, b: Member): number => {
  const codes = Object.values(a.profile.answers).flat();
  const otherCodes = new Set(Object.values(b.profile.answers).flat());
  return codes.filter((code) => otherCodes.has(code)).length;
};

/**
 * Compares calendar days in the server's time zone, not a span of 24 hours: a match from 23:50 is
 * no longer today's at 00:10.
 */
const isToday = (time: number): boolean =>
  new Date(time).toDateString() === new Date().toDateString();

/**
 * Adds today's match: the member with the most answers in common who hasn't been a match before. Does nothing if there
 * already is one, or if the member has switched daily matches off.
 */
function addDailyMatch(world: World, me: Member): void {
  const ownMatches = world.dailyMatches.filter(({ memberId }) => memberId === me.id);
  if (!me.settings.dailyMatch) return;
  if (ownMatches.some(({ matched }) => isToday(matched))) return;
  const pastMatchIds = new Set(ownMatches.map(({ matchId }) => matchId));
  // Sorting is stable, so among members with equally many common answers, the most recently active
  // one wins. If nobody is left, `match` is undefined and nothing is added.
  const [match] = getVisibleMembers(world, me)
    .filter(({ id }) => !pastMatchIds.has(id) && matchStatus(world, me.id, id) === 'NO_MATCH_YET')
    .toSorted((a, b) => countCommonAnswers(me, b) - countCommonAnswers(me, a));
  if (match) world.dailyMatches.push({ memberId: me.id, matchId: match.id, matched: Date.now() });
}

export const matchEndpoints: Endpoints<MemberCall> = {
  '/native/todaysMatch': (call) => {
    const { world, me } = call;
    // Has to run before the history is read, so that a match added just now is part of the
    // response.
    addDailyMatch(world, me);
    const excluded = getExcludedMemberIds(world, me.id);
    const history = world.dailyMatches
      .filter(({ memberId }) => memberId === me.id)
      .toSorted((a, b) => b.matched - a.matched)
      .flatMap(({ matchId, matched }) => {
        const member = world.members[matchId];
        // Leaves out members who are gone or excluded. Their entries stay in `world.dailyMatches`
        // and still count as past matches.
        if (!member || excluded.has(matchId)) return [];
        return [{ matchData: { dateMatched: matched }, userInfo: memberRecord(world, me, member) }];
      });
    const { items, count, pageToken } = getMemberPage(
      call,
      getVisibleMembers(world, me).filter(isOnline),
    );
    // The history is sorted newest first, so only its first entry can be from today. If today's
    // match was left out above, this is an older one and `todays_match` stays empty.
    const [latest] = history;
    const hasMatchToday = me.settings.dailyMatch && latest && isToday(latest.matchData.dateMatched);
    return {
      todays_match: hasMatchToday ? [latest.userInfo] : [],
      history,
      items,
      onlineUsers: { count, pageToken },
    };
  },

  '/native/sendMatchRequest': ({ sandbox, world, me, body }) => {
    const other = world.members[body.text('userToMatchWithId')];
    // An unknown member, the caller and a blocked member all give the same error, so the sender
    // can't tell that there is a block.
    if (!other || other === me || hasEitherBlocked(me, other))
      throw new HttpError(404, 'This member can’t be reached.');
    // A repeated request ends quietly, without a second entry or another push.
    if (['MATCHED', 'REQUEST_SENT'].includes(matchStatus(world, me.id, other.id))) return;
    // Counts over the last 24 hours, not the calendar day. After ten requests, the next is
    // possible once the oldest of them is a day old, unless the member's role lifts the limit.
    const recentRequests = world.matchRequests.filter(
      ({ from, sent }) => from === me.id && sent > Date.now() - day,
    );
    if (
      recentRequests.length >= matchRequestsPerDay &&
      !hasPermission(me.role, 'canRequestUnlimitedMatches')
    )
      throw new HttpError(
        429,
        'You have sent many invitations today. Please wait until tomorrow for the next one.',
        limitReachedCode,
      );
    const channelUrl = body.text('channelUrl');
    const sent = Date.now();
    world.matchRequests.push({ from: me.id, to: other.id, status: 'pending', channelUrl, sent });
    const conversation = world.conversations.find(({ url }) => url === channelUrl);
    // Marks the conversation with the member who asked. If there is none with this URL, the
    // request is still stored and pushed.
    if (conversation) conversation.data = toMatchRequestData(me.id);
    sandbox.pushPages.sendUserInitiated(world, other.id, {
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
    requireMatchRequestFrom(world, me, body.text('requesterId')).status = 'accepted';
  },

  '/native/declineMatchRequest': ({ world, me, body }) => {
    const other = body.text('userToDeclineMatchWithId');
    // Throws if there is no invitation, so `blockUser` takes effect only together with a declined
    // request.
    requireMatchRequestFrom(world, me, other).status = 'declined';
    if (body.flag('blockUser')) block(world, me, other);
  },
};

/**
 * Callers set the status on the returned object, so it has to be the stored request and not a
 * copy.
 */
function requireMatchRequestFrom(world: World, me: Member, requesterId: string) {
  const request = getMatchRequest(world, me.id, requesterId);
  // Only the receiver may answer. A request that `me` sent names the other member in `to`, so it
  // fails here just like a missing one.
  if (request?.to !== me.id) throw new HttpError(404, 'There is no invitation from this member.');
  return request;
}
