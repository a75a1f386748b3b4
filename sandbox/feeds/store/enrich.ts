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

const maxRecent = 5;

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

/** Returns a reaction as clients receive it: with its author and the reactions to it. */
export function reactionRecord(
  state: FeedsState,
  { told_by: _, ...reaction }: Reaction,
  enrichment: Enrichment = {},
): JsonObject {
  const record: JsonObject = {
    ...reaction,
    user: userRecord(state, reaction.user_id),
    latest_children: getNewestReactions(state, reaction.id, enrichment),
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
