import type { MatchRequestUiStatus } from 'quorvane-mendra-core';
import type { Member, World } from '../../world/types';

/** How long the two members of a daily match can send each other a first message. */
const matchLifetimeMs = 10 * 24 * 60 * 60 * 1000;

/** Whether one of the two has blocked the other. */
export const hasEitherBlocked = (a: Member, b: Member): boolean =>
  a.blockedIds.includes(b.id) || b.blockedIds.includes(a.id);

/** Blocks a member and clears the conversation for `me`. The other member isn't notified. */
export function block({ conversations }: World, me: Member, otherId: string): void {
  if (!me.blockedIds.includes(otherId)) me.blockedIds.push(otherId);
  for (const { readers, messages } of conversations) {
    const reader = readers[otherId] && readers[me.id];
    if (reader) reader.cleared = messages.at(-1)?.id ?? 0;
  }
}

/** Whether both pairs consist of the same two members, in any order. */
const isSamePair = (viewer: string, other: string, a: string, b: string) =>
  (a === viewer && b === other) || (a === other && b === viewer);

/** Returns the latest match request between two members, in either direction. */
export const getMatchRequest = (world: World, viewer: string, other: string) =>
  world.matchRequests.findLast(({ from, to }) => isSamePair(viewer, other, from, to));

/** Whether one of the two wrote to the other while the daily match was valid. This makes the match permanent. */
const haveWritten = ({ conversations }: World, viewer: string, other: string, matchedAt: number) =>
  conversations.some(
    ({ readers, messages }) =>
      readers[viewer] &&
      readers[other] &&
      messages.some(({ sent }) => sent >= matchedAt && sent <= matchedAt + matchLifetimeMs),
  );

/** Returns the match status of two members from the viewer's side. */
export function matchStatus(world: World, viewer: string, other: string): MatchRequestUiStatus {
  const request = getMatchRequest(world, viewer, other);
  if (request?.status === 'accepted') return 'MATCHED';
  if (request?.status === 'declined') return 'REQUEST_DENIED';
  const wereMatched = world.dailyMatches.some(
    ({ memberId, matchId, matched }) =>
      isSamePair(viewer, other, memberId, matchId) &&
      (matched > Date.now() - matchLifetimeMs || haveWritten(world, viewer, other, matched)),
  );
  if (wereMatched) return 'MATCHED';
  if (!request) return 'NO_MATCH_YET';
  return request.from === viewer ? 'REQUEST_SENT' : 'REQUEST_RECEIVED';
}
