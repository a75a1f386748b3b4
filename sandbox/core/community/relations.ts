import type { MatchRequestUiStatus } from 'quorvane-mendra-core';
import type { Member, World } from '../../world/types';

/** A daily match is open for a first message this long. */
const matchLifetime = 10 * 24 * 60 * 60 * 1000;

/** Neither of the two wants to see the other. */
export const isBlocked = (one: Member, other: Member): boolean =>
  one.blockedIds.includes(other.id) || other.blockedIds.includes(one.id);

/** For whoever blocks somebody, what the two have said is gone. The other isn't told. */
export function block({ conversations }: World, me: Member, otherId: string): void {
  if (!me.blockedIds.includes(otherId)) me.blockedIds.push(otherId);
  for (const { readers, messages } of conversations) {
    const reader = readers[otherId] && readers[me.id];
    if (reader) reader.cleared = messages.at(-1)?.id ?? 0;
  }
}

const isPair = (one: string, other: string, a: string, b: string) =>
  (a === one && b === other) || (a === other && b === one);

export const requestBetween = (world: World, one: string, other: string) =>
  world.matchRequests.findLast(({ from, to }) => isPair(one, other, from, to));

/** In their days as a match the two have said something to each other, and so they stay one. */
const haveWritten = ({ conversations }: World, one: string, other: string, matched: number) =>
  conversations.some(
    ({ readers, messages }) =>
      readers[one] &&
      readers[other] &&
      messages.some(({ sent }) => sent >= matched && sent <= matched + matchLifetime),
  );

/** How the two stand to each other, as `reader` sees it. */
export function matchStatus(world: World, reader: string, other: string): MatchRequestUiStatus {
  const request = requestBetween(world, reader, other);
  if (request?.status === 'accepted') return 'MATCHED';
  if (request?.status === 'declined') return 'REQUEST_DENIED';
  const wereMatched = world.dailyMatches.some(
    ({ memberId, matchId, matched }) =>
      isPair(reader, other, memberId, matchId) &&
      (matched > Date.now() - matchLifetime || haveWritten(world, reader, other, matched)),
  );
  if (wereMatched) return 'MATCHED';
  if (!request) return 'NO_MATCH_YET';
  return request.from === reader ? 'REQUEST_SENT' : 'REQUEST_RECEIVED';
}
