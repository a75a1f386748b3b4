import type { FeedsState } from './state';

/** Returns when an activity or reaction was created, even if it has been deleted since. */
export const timeOf = (state: FeedsState, id: string): string | undefined =>
  state.activities[id]?.time ?? state.reactions[id]?.created_at ?? state.removed[id]?.time;

export const newestFirst = ({ activities }: FeedsState, ids: string[]): string[] =>
  ids
    .map((id) => ({ id, time: activities[id]?.time ?? '' }))
    .sort((a, b) => (a.time < b.time ? 1 : a.time > b.time ? -1 : 0))
    .map(({ id }) => id);

/** Returns the ids of the activities in a feed and in the feeds it follows, newest first. */
export function idsIn(state: FeedsState, feed: string): string[] {
  const ownIds = state.feeds[feed] ?? [];
  const followed = (state.follows[feed] ?? []).map(
    (followedFeed) => state.feeds[followedFeed] ?? [],
  );
  if (followed.every((ids) => ids.length === 0)) return ownIds;
  return newestFirst(state, [...new Set([ownIds, ...followed].flat())]);
}

export const followersOf = (state: FeedsState, feed: string): string[] =>
  Object.keys(state.follows).filter((follower) => state.follows[follower]?.includes(feed));

/** Returns the index at which to insert an activity of this time, before others of the same time (newest first). */
export function getInsertionIndex({ activities }: FeedsState, ids: string[], time: string): number {
  let from = 0;
  let to = ids.length;
  while (from < to) {
    const middle = (from + to) >> 1;
    if ((activities[ids[middle] ?? '']?.time ?? '') <= time) to = middle;
    else from = middle + 1;
  }
  return from;
}
