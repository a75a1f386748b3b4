import { TEMP_REACTION_COUNT } from '../../stream/constants';
import type { FeedOwnReactions, FeedReactionCounts } from '../feeds';

/** Reaction fields of posts, comments and replies. */
interface WithReactions {
  reactionCounts?: FeedReactionCounts;
  /** In spite of its name, contains the ids of the member's own reactions, by kind. */
  ownReactionCounts?: FeedOwnReactions;
}

/** Changes the count of an emoji reaction. Other kinds have no count. */
const changeCount = (
  counts: FeedReactionCounts | undefined,
  kind: string,
  difference: number,
): FeedReactionCounts | undefined =>
  counts && kind in counts
    ? { ...counts, [kind]: Math.max(0, counts[kind as keyof FeedReactionCounts] + difference) }
    : counts;

export const withOwnReaction = <Item extends WithReactions>(
  item: Item,
  kind: string,
  id: string | null,
): Item => ({
  ...item,
  ownReactionCounts: { ...item.ownReactionCounts, [kind]: id },
});

export const withReaction = <Item extends WithReactions>(item: Item, kind: string): Item => ({
  ...item,
  reactionCounts: changeCount(item.reactionCounts, kind, 1),
});

/** Adds the member's own reaction, whose id isn't known until the service responds. */
export const withTemporaryReaction = <Item extends WithReactions>(item: Item, kind: string): Item =>
  withOwnReaction(withReaction(item, kind), kind, TEMP_REACTION_COUNT);

export const withoutReaction = <Item extends WithReactions>(item: Item, kind: string): Item =>
  withOwnReaction(
    { ...item, reactionCounts: changeCount(item.reactionCounts, kind, -1) },
    kind,
    null,
  );
