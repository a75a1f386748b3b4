import { TEMP_REACTION_COUNT } from '../../stream/vocabulary';
import type { FeedOwnReactions, FeedReactionCounts } from '../feeds';

/** Posts, comments and replies hold the reactions to them alike. */
interface Reacted {
  reactionCounts?: FeedReactionCounts;
  ownReactionCounts?: FeedOwnReactions;
}

/** Only feelings are counted: of other kinds the counts say nothing. */
const counted = (
  counts: FeedReactionCounts | undefined,
  kind: string,
  by: number,
): FeedReactionCounts | undefined =>
  counts && kind in counts
    ? { ...counts, [kind]: Math.max(0, counts[kind as keyof FeedReactionCounts] + by) }
    : counts;

export const withOwn = <Item extends Reacted>(
  item: Item,
  kind: string,
  id: string | null,
): Item => ({
  ...item,
  ownReactionCounts: { ...item.ownReactionCounts, [kind]: id },
});

export const withReaction = <Item extends Reacted>(item: Item, kind: string): Item => ({
  ...item,
  reactionCounts: counted(item.reactionCounts, kind, 1),
});

/** The member's own, before the service has answered. */
export const withTemporaryReaction = <Item extends Reacted>(item: Item, kind: string): Item =>
  withOwn(withReaction(item, kind), kind, TEMP_REACTION_COUNT);

export const withoutReaction = <Item extends Reacted>(item: Item, kind: string): Item =>
  withOwn({ ...item, reactionCounts: counted(item.reactionCounts, kind, -1) }, kind, null);
