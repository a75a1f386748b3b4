/*
 * Records an added or removed reaction on a post or comment by building new objects, never by
 * mutating the old ones. `changePost` and `changeReaction` translate the differently named fields
 * to and from `Held`, so the counting rules in `added` and `removed` serve both. Null from those
 * two means that nothing changed, and the caller then gets back the very record it passed in. For
 * a comment inside a post, `changeComment` runs an update such as `withChild` on the copies in the
 * post's three reaction maps.
 */
import type { FeedActivity, FeedReaction, ReactionCounts, ReactionsByKind } from '../types';

/** What a post or comment holds about the reactions to it, each under names of its own. */
type Held = { counts?: ReactionCounts; own?: ReactionsByKind; latest?: ReactionsByKind };

const has = (list: readonly FeedReaction[] | undefined, id: string): boolean =>
  list?.some((reaction) => reaction.id === id) ?? false;

/**
 * A reaction whose id is already in `own` or `latest` isn't counted again. It can still become the
 * member's own later: with a love count of 2, a first call with `isOwn` false gives 3, and a
 * second call with true leaves 3 and adds the reaction to `own`.
 */
function added(held: Held, reaction: FeedReaction, isOwn: boolean): Held | null {
  const { kind, id } = reaction;
  const { counts, own, latest } = held;
  const isOwned = has(own?.[kind], id);
  const isCounted = isOwned || has(latest?.[kind], id);
  const isNewlyOwned = isOwn && !isOwned;
  if (isCounted && !isNewlyOwned) return null;
  return {
    counts: isCounted ? counts : { ...counts, [kind]: (counts?.[kind] ?? 0) + 1 },
    own: isNewlyOwned ? { ...own, [kind]: [reaction, ...(own?.[kind] ?? [])] } : own,
    latest: isCounted ? latest : { ...latest, [kind]: [reaction, ...(latest?.[kind] ?? [])] },
  };
}

/**
 * `latest` may hold fewer reactions than are counted. With a count of 5 and 3 known, an unfamiliar
 * id is taken for one of the other 2, and the count drops to 4. With a count of 3 and 3 known, the
 * result is null.
 */
function removed({ counts, own, latest }: Held, kind: string, id: string): Held | null {
  const count = counts?.[kind] ?? 0;
  const known = latest?.[kind] ?? [];
  // When all that are counted are known and it isn't among them, it was never counted here.
  if (!has(known, id) && !has(own?.[kind], id) && known.length >= count) return null;
  // Undefined if there is no list of this kind. The fallbacks below then keep the old lists, so no
  // empty entry appears.
  const without = (lists?: ReactionsByKind) =>
    lists?.[kind] && { ...lists, [kind]: lists[kind].filter((reaction) => reaction.id !== id) };
  return {
    counts: { ...counts, [kind]: Math.max(0, count - 1) },
    own: without(own) ?? own,
    latest: without(latest) ?? latest,
  };
}

/** The post with what changed about its reactions; the same record when nothing did. */
function changePost(post: FeedActivity, update: (held: Held) => Held | null): FeedActivity {
  const { reaction_counts: counts, own_reactions: own, latest_reactions: latest } = post;
  const held = update({ counts, own, latest });
  return held
    ? {
        ...post,
        reaction_counts: held.counts,
        own_reactions: held.own,
        latest_reactions: held.latest,
      }
    : post;
}

function changeReaction(comment: FeedReaction, update: (held: Held) => Held | null): FeedReaction {
  const { children_counts: counts, own_children: own, latest_children: latest } = comment;
  const held = update({ counts, own, latest });
  return held
    ? {
        ...comment,
        children_counts: held.counts,
        own_children: held.own,
        latest_children: held.latest,
      }
    : comment;
}

/** Counts the reaction, unless the post already does. */
export const withReaction = (post: FeedActivity, reaction: FeedReaction, isOwn: boolean) =>
  changePost(post, (held) => added(held, reaction, isOwn));

export const withoutReaction = (post: FeedActivity, kind: string, reactionId: string) =>
  changePost(post, (held) => removed(held, kind, reactionId));

/** The same for a reaction to a comment or reply. */
export const withChild = (comment: FeedReaction, child: FeedReaction, isOwn: boolean) =>
  changeReaction(comment, (held) => added(held, child, isOwn));

export const withoutChild = (comment: FeedReaction, kind: string, childId: string) =>
  changeReaction(comment, (held) => removed(held, kind, childId));

/**
 * Also searches the replies, through `latest_children`, but not those below a match. Objects on
 * the way to a change are copied and the others keep their identity. Without a change it returns
 * `lists` itself, which is how the level above notices that it has nothing to copy.
 */
function changeIn(
  lists: ReactionsByKind | undefined,
  id: string,
  update: (reaction: FeedReaction) => FeedReaction,
): ReactionsByKind | undefined {
  let isChanged = false;
  const entries = Object.entries(lists ?? {}).map(([kind, list]) => {
    const next = list?.map((reaction) => {
      if (reaction.id === id) return update(reaction);
      const children = changeIn(reaction.latest_children, id, update);
      return children === reaction.latest_children
        ? reaction
        : { ...reaction, latest_children: children };
    });
    // Finding the id isn't enough, since `update` may return the same reaction.
    isChanged ||= next?.some((reaction, place) => reaction !== list?.[place]) ?? false;
    return [kind, next] as const;
  });
  return isChanged ? Object.fromEntries(entries) : lists;
}

/** The comment or reply as the post holds it. */
export function findComment(
  { latest_reactions, oldest_reactions, own_reactions }: FeedActivity,
  id: string,
): FeedReaction | undefined {
  const all = (lists?: ReactionsByKind): FeedReaction[] =>
    Object.values(lists ?? {}).flatMap((list) =>
      (list ?? []).flatMap((reaction) => [reaction, ...all(reaction.latest_children)]),
    );
  // Several lists may hold the comment. The first copy wins: latest before oldest before own, and
  // a comment before its replies.
  return [latest_reactions, oldest_reactions, own_reactions]
    .flatMap(all)
    .find((reaction) => reaction.id === id);
}

/** Changes a comment or reply wherever the post holds it. */
export function changeComment(
  post: FeedActivity,
  id: string,
  update: (comment: FeedReaction) => FeedReaction,
): FeedActivity {
  const next = { ...post };
  for (const name of ['latest_reactions', 'oldest_reactions', 'own_reactions'] as const) {
    const lists = changeIn(post[name], id, update);
    if (lists !== post[name]) next[name] = lists;
  }
  // `next` is a new object even if no field was replaced, so the fields are compared to be able to
  // return `post` itself.
  const isSame = (Object.keys(next) as (keyof FeedActivity)[]).every(
    (name) => next[name] === post[name],
  );
  return isSame ? post : next;
}
