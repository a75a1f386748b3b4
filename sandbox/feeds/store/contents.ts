import type { FeedsState } from './state';

/** When an activity or a reaction was made; also of one that is gone. */
export const timeOf = (state: FeedsState, id: string): string | undefined =>
  state.activities[id]?.time ?? state.reactions[id]?.created_at ?? state.removed[id]?.time;

export const newestFirst = ({ activities }: FeedsState, ids: string[]): string[] =>
  ids
    .map((id) => ({ id, time: activities[id]?.time ?? '' }))
    .sort((a, b) => (a.time < b.time ? 1 : a.time > b.time ? -1 : 0))
    .map(({ id }) => id);

/** The ids of the activities in a feed and in the feeds it follows, newest first. */
export function idsIn(state: FeedsState, feed: string): string[] {
  const own = state.feeds[feed] ?? [];
  const followed = (state.follows[feed] ?? []).map((other) => state.feeds[other] ?? []);
  if (followed.every((ids) => ids.length === 0)) return own;
  return newestFirst(state, [...new Set([own, ...followed].flat())]);
}

export const followersOf = (state: FeedsState, feed: string): string[] =>
  Object.keys(state.follows).filter((follower) => state.follows[follower]?.includes(feed));

/** Where something of that time belongs in a feed, before all of the same time: feeds run from new to old. */
export function placeOf({ activities }: FeedsState, ids: string[], time: string): number {
  let from = 0;
  let to = ids.length;
  while (from < to) {
    const middle = (from + to) >> 1;
    if ((activities[ids[middle] ?? '']?.time ?? '') <= time) to = middle;
    else from = middle + 1;
  }
  return from;
}
