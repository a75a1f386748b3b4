import type { FeedActivity, FeedEvent, FeedReaction } from '@/services/feeds/types';

interface ReactionChanges {
  added: { kind: string; post: FeedActivity; reaction: FeedReaction }[];
  /** `activityId` is the activity about the reaction. The back end can return the post for it. */
  removed: { activityId: string; reactionId: string }[];
}

/** Extracts the added and removed reactions from an event. */
export function getReactionChanges({
  new: newActivities,
  deleted,
  deleted_foreign_ids: foreignIds = [],
}: FeedEvent): ReactionChanges {
  return {
    added: newActivities.flatMap(({ verb, object, reaction }) =>
      reaction && typeof object === 'object' ? [{ kind: verb, post: object, reaction }] : [],
    ),
    removed: deleted.map((activityId, index) => ({
      activityId,
      // An activity about a reaction has the foreign id "reaction:", followed by the reaction's id.
      reactionId: foreignIds[index]?.[0].replace(/^reaction:/, '') || activityId,
    })),
  };
}
