import { withoutPrototype } from '../../world/withoutPrototype';
import type { Activity, JsonObject, FeedsState, Json, Reaction } from './state';

/** Selects which reactions are added to an activity or reaction. */
export interface Enrichment {
  /** The member whose own reactions are included. */
  viewer?: string;
  /** Members whose reactions are left out of lists, but not out of the counts. */
  excluded?: ReadonlySet<string>;
  /** The viewer's own reactions to an activity. */
  own?: boolean;
  /** The newest reactions of each kind. */
  recent?: boolean;
  counts?: boolean;
  /** The viewer's own reactions to a reaction. */
  ownChildren?: boolean;
}

/** Maximum number of reactions of each kind that are included in an activity, and of the viewer's own ones anywhere. */
const maxRecent = 5;
/** Maximum number of reactions that are included in another reaction, of all kinds together. */
const maxChildren = 10;

const missingReference = (reference: string, type: string, id: string): JsonObject => ({
  error: 'ReferenceNotFound',
  reference,
  reference_type: type,
  id,
});

export function userRecord(state: FeedsState, id: string): JsonObject {
  const user = state.users[id];
  return user ? { ...user } : missingReference(`SU:${id}`, 'user', id);
}

export const getReactionCounts = (state: FeedsState, id: string): Record<string, number> =>
  Object.fromEntries(
    Object.entries(state.reactionsOn[id] ?? {}).map(([kind, ids]) => [kind, ids.length]),
  );

/** Returns the newest reactions of each kind, newest first. With `by`, only those of this member. */
function getNewestReactions(
  state: FeedsState,
  id: string,
  { by, ...enrichment }: Enrichment & { by?: string },
): Record<string, JsonObject[]> {
  const newestByKind: Record<string, JsonObject[]> = {};
  for (const [kind, ids] of Object.entries(state.reactionsOn[id] ?? {})) {
    const newest: JsonObject[] = [];
    for (let i = ids.length - 1; i >= 0 && newest.length < maxRecent; i--) {
      const reaction = state.reactions[ids[i] ?? ''];
      if (!reaction || enrichment.excluded?.has(reaction.user_id)) continue;
      if (by === undefined || reaction.user_id === by) {
        newest.push(reactionRecord(state, reaction, enrichment));
      }
    }
    if (newest.length > 0) newestByKind[kind] = newest;
  }
  return newestByKind;
}

/**
 * Returns the newest reactions to a reaction by kind, newest first. As in the real service, many new likes leave no room for
 * the replies to a comment: only `children_counts` shows that there are some.
 */
function getNewestChildren(
  state: FeedsState,
  id: string,
  enrichment: Enrichment,
): Record<string, JsonObject[]> {
  const newest = Object.values(state.reactionsOn[id] ?? {})
    .flat()
    .flatMap((childId) => state.reactions[childId] ?? [])
    .filter((child) => !enrichment.excluded?.has(child.user_id))
    .toReversed() // of two reactions with the same time, the last one added is the newest
    .toSorted((a, b) => Number(a.created_at < b.created_at) - Number(a.created_at > b.created_at))
    .slice(0, maxChildren);
  const byKind: Record<string, JsonObject[]> = withoutPrototype({});
  for (const child of newest) {
    (byKind[child.kind] ??= []).push(reactionRecord(state, child, enrichment));
  }
  return byKind;
}

/** Returns a reaction as clients receive it: with its author and the reactions to it. */
export function reactionRecord(
  state: FeedsState,
  { told_by: _, ...reaction }: Reaction,
  enrichment: Enrichment = {},
): JsonObject {
  const record: JsonObject = {
    ...reaction,
    user: userRecord(state, reaction.user_id),
    latest_children: getNewestChildren(state, reaction.id, enrichment),
    children_counts: getReactionCounts(state, reaction.id),
  };
  if (enrichment.ownChildren) {
    record.own_children = getNewestReactions(state, reaction.id, {
      ...enrichment,
      by: enrichment.viewer,
    });
  }
  return record;
}

const withoutPrefix = (reference: Json | undefined, prefix: string): string | undefined =>
  typeof reference === 'string' && reference.startsWith(prefix)
    ? reference.slice(prefix.length)
    : undefined;

/** Returns an activity as clients receive it: with its author and the selected reactions. */
export function activityRecord(
  state: FeedsState,
  activity: Activity,
  enrichment: Enrichment = {},
): JsonObject {
  const record: JsonObject = { ...activity, actor: userRecord(state, activity.actor.slice(3)) };

  // `object` is a reference only in activities that were created by a reaction, which have a `reaction` field. In posts it
  // is the member's text, which could start with "SA:" too.
  const reactionId = withoutPrefix(activity.reaction, 'SR:');
  if (reactionId !== undefined) {
    const reaction = state.reactions[reactionId];
    record.reaction = reaction
      ? reactionRecord(state, reaction)
      : missingReference(`SR:${reactionId}`, 'reaction', reactionId);
    const postId = withoutPrefix(activity.object, 'SA:') ?? '';
    const post = state.activities[postId];
    record.object = post
      ? activityRecord(state, post)
      : missingReference(`SA:${postId}`, 'activity', postId);
    return record;
  }

  if (enrichment.counts) record.reaction_counts = getReactionCounts(state, activity.id);
  if (enrichment.own) {
    record.own_reactions = getNewestReactions(state, activity.id, {
      ...enrichment,
      by: enrichment.viewer,
    });
  }
  if (enrichment.recent) {
    const recent = getNewestReactions(state, activity.id, enrichment);
    record.latest_reactions = recent;
    record.latest_reactions_extra = Object.fromEntries(
      Object.entries(recent).map(([kind, shownReactions]) => {
        const ids = state.reactionsOn[activity.id]?.[kind] ?? [];
        const lastShown = ids[ids.length - shownReactions.length];
        const next =
          ids.length > shownReactions.length
            ? `/feeds/api/v1.0/reaction/activity_id/${activity.id}/${kind}/?id_lt=${lastShown}&limit=${maxRecent}`
            : '';
        return [kind, { next }];
      }),
    );
  }
  return record;
}
