import type { Activity, Data, FeedsState, Json, Reaction } from './state';

export interface Enrichment {
  /** Whose own reactions are meant. */
  viewer?: string;
  /** Members whose reactions the viewer doesn't see. They still count. */
  unseen?: ReadonlySet<string>;
  own?: boolean;
  recent?: boolean;
  counts?: boolean;
  ownChildren?: boolean;
}

const latest = 5;

const missing = (reference: string, type: string, id: string): Data => ({
  error: 'ReferenceNotFound',
  reference,
  reference_type: type,
  id,
});

export function userRecord(state: FeedsState, id: string): Data {
  const user = state.users[id];
  return user ? { ...user } : missing(`SU:${id}`, 'user', id);
}

export const countsOf = (state: FeedsState, id: string): Record<string, number> =>
  Object.fromEntries(
    Object.entries(state.reactionsOn[id] ?? {}).map(([kind, ids]) => [kind, ids.length]),
  );

/** The newest reactions of each kind, newest first. */
function newestOf(
  state: FeedsState,
  id: string,
  { by, ...wanted }: Enrichment & { by?: string },
): Record<string, Data[]> {
  const found: Record<string, Data[]> = {};
  for (const [kind, ids] of Object.entries(state.reactionsOn[id] ?? {})) {
    const newest: Data[] = [];
    for (let i = ids.length - 1; i >= 0 && newest.length < latest; i--) {
      const reaction = state.reactions[ids[i] ?? ''];
      if (!reaction || wanted.unseen?.has(reaction.user_id)) continue;
      if (by === undefined || reaction.user_id === by) {
        newest.push(reactionRecord(state, reaction, wanted));
      }
    }
    if (newest.length > 0) found[kind] = newest;
  }
  return found;
}

export function reactionRecord(
  state: FeedsState,
  { told_by: _, ...reaction }: Reaction,
  wanted: Enrichment = {},
): Data {
  const record: Data = {
    ...reaction,
    user: userRecord(state, reaction.user_id),
    latest_children: newestOf(state, reaction.id, wanted),
    children_counts: countsOf(state, reaction.id),
  };
  if (wanted.ownChildren) {
    record.own_children = newestOf(state, reaction.id, { ...wanted, by: wanted.viewer });
  }
  return record;
}

const withoutPrefix = (reference: Json | undefined, prefix: string): string | undefined =>
  typeof reference === 'string' && reference.startsWith(prefix)
    ? reference.slice(prefix.length)
    : undefined;

export function activityRecord(
  state: FeedsState,
  activity: Activity,
  wanted: Enrichment = {},
): Data {
  const record: Data = { ...activity, actor: userRecord(state, activity.actor.slice(3)) };

  // An activity that a reaction made refers to both; a member's text is never taken for a reference.
  const reactionId = withoutPrefix(activity.reaction, 'SR:');
  if (reactionId !== undefined) {
    const reaction = state.reactions[reactionId];
    record.reaction = reaction
      ? reactionRecord(state, reaction)
      : missing(`SR:${reactionId}`, 'reaction', reactionId);
    const postId = withoutPrefix(activity.object, 'SA:') ?? '';
    const post = state.activities[postId];
    record.object = post
      ? activityRecord(state, post)
      : missing(`SA:${postId}`, 'activity', postId);
    return record;
  }

  if (wanted.counts) record.reaction_counts = countsOf(state, activity.id);
  if (wanted.own) {
    record.own_reactions = newestOf(state, activity.id, { ...wanted, by: wanted.viewer });
  }
  if (wanted.recent) {
    const recent = newestOf(state, activity.id, wanted);
    record.latest_reactions = recent;
    record.latest_reactions_extra = Object.fromEntries(
      Object.entries(recent).map(([kind, shown]) => {
        const ids = state.reactionsOn[activity.id]?.[kind] ?? [];
        const lastShown = ids[ids.length - shown.length];
        const next =
          ids.length > shown.length
            ? `/feeds/api/v1.0/reaction/activity_id/${activity.id}/${kind}/?id_lt=${lastShown}&limit=${latest}`
            : '';
        return [kind, { next }];
      }),
    );
  }
  return record;
}
