import type { FeedReaction, ReactionCounts, ReactionsByKind } from '@/services/feeds/types';
import { isComment, type PostOrComment } from '@/services/members/authors';

/** The reactions to a post or comment. Posts and comments have different field names for them. */
type ReactionFields = { counts?: ReactionCounts; own?: ReactionsByKind; latest?: ReactionsByKind };

const getReactionFields = (record: PostOrComment): ReactionFields =>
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

const withReactionFields = (
  record: PostOrComment,
  { counts, own, latest }: ReactionFields,
): PostOrComment =>
  isComment(record)
    ? { ...record, children_counts: counts, own_children: own, latest_children: latest }
    : { ...record, reaction_counts: counts, own_reactions: own, latest_reactions: latest };

const includesId = (list: readonly FeedReaction[] | undefined, id: string): boolean =>
  list?.some((reaction) => reaction.id === id) ?? false;

/** Returns the member's own reaction of this kind, if there is one. */
export const getOwnReaction = (record: PostOrComment, kind: string): FeedReaction | undefined =>
  getReactionFields(record).own?.[kind]?.[0];

/** Returns the kind of a reaction, or undefined if the record doesn't contain it. */
export function findReactionKind(record: PostOrComment, id: string): string | undefined {
  const { own, latest } = getReactionFields(record);
  return [own, latest]
    .flatMap((lists) => Object.entries(lists ?? {}))
    .find(([, list]) => includesId(list, id))?.[0];
}

/** Adds and counts a reaction, unless the record already contains it. `isOwn` also adds it to the signed-in member's reactions. */
export function withReaction(
  record: PostOrComment,
  reaction: FeedReaction,
  isOwn: boolean,
): PostOrComment {
  const { kind, id } = reaction;
  const { counts, own, latest } = getReactionFields(record);
  const isInOwnList = includesId(own?.[kind], id);
  const isCounted = isInOwnList || includesId(latest?.[kind], id);
  const shouldAddToOwn = isOwn && !isInOwnList;
  if (isCounted && !shouldAddToOwn) return record;
  return withReactionFields(record, {
    counts: isCounted ? counts : { ...counts, [kind]: (counts?.[kind] ?? 0) + 1 },
    own: shouldAddToOwn ? { ...own, [kind]: [reaction, ...(own?.[kind] ?? [])] } : own,
    latest: isCounted ? latest : { ...latest, [kind]: [reaction, ...(latest?.[kind] ?? [])] },
  });
}

export function withoutReaction(record: PostOrComment, kind: string, id: string): PostOrComment {
  const { counts, own, latest } = getReactionFields(record);
  const count = counts?.[kind] ?? 0;
  const latestOfKind = latest?.[kind] ?? [];
  // If the record contains all counted reactions, but not this one, this one was never counted.
  if (!includesId(latestOfKind, id) && !includesId(own?.[kind], id) && latestOfKind.length >= count)
    return record;
  const removeFrom = (lists?: ReactionsByKind) =>
    lists?.[kind]
      ? { ...lists, [kind]: lists[kind].filter((reaction) => reaction.id !== id) }
      : lists;
  return withReactionFields(record, {
    counts: { ...counts, [kind]: Math.max(0, count - 1) },
    own: removeFrom(own),
    latest: removeFrom(latest),
  });
}
