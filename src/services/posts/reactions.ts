import type { FeedReaction, ReactionCounts, ReactionsByKind } from '@/services/feeds/types';
import { isComment, type PostOrComment } from '@/services/members/authors';

/** What a post or comment holds about the reactions to it, each under names of its own. */
type Held = { counts?: ReactionCounts; own?: ReactionsByKind; latest?: ReactionsByKind };

const heldBy = (record: PostOrComment): Held =>
  isComment(record)
    ? {
        counts: record.children_counts,
        own: record.own_children,
        latest: record.latest_children,
      }
    : {
        counts: record.reaction_counts,
        own: record.own_reactions,
        latest: record.latest_reactions,
      };

const holding = (record: PostOrComment, { counts, own, latest }: Held): PostOrComment =>
  isComment(record)
    ? { ...record, children_counts: counts, own_children: own, latest_children: latest }
    : { ...record, reaction_counts: counts, own_reactions: own, latest_reactions: latest };

const has = (list: readonly FeedReaction[] | undefined, id: string): boolean =>
  list?.some((reaction) => reaction.id === id) ?? false;

/** The member's own reaction of the kind. */
export const ownReaction = (record: PostOrComment, kind: string): FeedReaction | undefined =>
  heldBy(record).own?.[kind]?.[0];

/** The kind of the reaction, when the record holds it. */
export function kindHeld(record: PostOrComment, id: string): string | undefined {
  const { own, latest } = heldBy(record);
  return [own, latest]
    .flatMap((lists) => Object.entries(lists ?? {}))
    .find(([, list]) => has(list, id))?.[0];
}

/** Counts the reaction, unless the post or comment already does. */
export function withReaction(
  record: PostOrComment,
  reaction: FeedReaction,
  isOwn: boolean,
): PostOrComment {
  const { kind, id } = reaction;
  const { counts, own, latest } = heldBy(record);
  const isOwned = has(own?.[kind], id);
  const isCounted = isOwned || has(latest?.[kind], id);
  const isNewlyOwned = isOwn && !isOwned;
  if (isCounted && !isNewlyOwned) return record;
  return holding(record, {
    counts: isCounted ? counts : { ...counts, [kind]: (counts?.[kind] ?? 0) + 1 },
    own: isNewlyOwned ? { ...own, [kind]: [reaction, ...(own?.[kind] ?? [])] } : own,
    latest: isCounted ? latest : { ...latest, [kind]: [reaction, ...(latest?.[kind] ?? [])] },
  });
}

export function withoutReaction(record: PostOrComment, kind: string, id: string): PostOrComment {
  const { counts, own, latest } = heldBy(record);
  const count = counts?.[kind] ?? 0;
  const known = latest?.[kind] ?? [];
  // When all that are counted are known and it isn't among them, it was never counted here.
  if (!has(known, id) && !has(own?.[kind], id) && known.length >= count) return record;
  const without = (lists?: ReactionsByKind) =>
    lists?.[kind]
      ? { ...lists, [kind]: lists[kind].filter((reaction) => reaction.id !== id) }
      : lists;
  return holding(record, {
    counts: { ...counts, [kind]: Math.max(0, count - 1) },
    own: without(own),
    latest: without(latest),
  });
}
