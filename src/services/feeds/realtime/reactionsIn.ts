import type { FeedActivity, FeedEvent, FeedReaction } from '@/services/feeds/types';

interface ReactionChanges {
  added: { kind: string; post: FeedActivity; reaction: FeedReaction }[];
  /** What told the feed of the reaction names the post when the back end is asked for it. */
  removed: { activityId: string; reactionId: string }[];
}

/** Everything that an event of a feed of reactions tells. */
export function reactionsIn({
  new: arrived,
  deleted,
  deleted_foreign_ids: foreignIds = [],
}: FeedEvent): ReactionChanges {
  return {
    added: arrived.flatMap(({ verb, object, reaction }) =>
      reaction && typeof object === 'object' ? [{ kind: verb, post: object, reaction }] : [],
    ),
    removed: deleted.map((activityId, place) => ({
      activityId,
      reactionId: foreignIds[place]?.[0].replace(/^reaction:/, '') || activityId,
    })),
  };
}
