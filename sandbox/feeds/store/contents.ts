import type { FeedsState } from './state';

/** When an activity or a reaction was made; also of one that is gone. */
export const timeOf = (state: FeedsState, id: string): string | undefined =>
  state.activities[id]?.time ?? state.reactions[id]?.created_at ?? state.removed[id]?.time;

/** The ids of the activities in a feed and in the feeds it follows, newest first. */
export function idsIn(state: FeedsState, feed: string): string[] {
  const own = state.feeds[feed] ?? [];
  const followed = (state.follows[feed] ?? []).map((other) => state.feeds[other] ?? []);
  if (followed.every((ids) => ids.length === 0)) return own;
  return [...new Set([own, ...followed].flat())]
    .map((id) => ({ id, time: state.activities[id]?.time ?? '' }))
    .sort((a, b) => (a.time < b.time ? 1 : a.time > b.time ? -1 : 0))
    .map(({ id }) => id);
}

export const followersOf = (state: FeedsState, feed: string): string[] =>
  Object.keys(state.follows).filter((follower) => state.follows[follower]?.includes(feed));
