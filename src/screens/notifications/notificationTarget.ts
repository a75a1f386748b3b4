import type { ActivityGroup, FeedActivity } from '@/services/feeds/types';
import type { GroupThreadParams } from '@/services/navigation/routeParams';

const COMMENT = 'comment';

/** Returns the post that a notification is about, and the parameters for opening its thread at the right comment. */
export function notificationTarget({ verb, activities: [activity] }: ActivityGroup) {
  if (!activity) return null;
  const { object, reaction } = activity;
  // For a mention in a post, the activity itself is the post.
  const post = typeof object === 'object' ? object : activity;
  const level = reaction?.data?.level || false; // analytics expect `false` if there is none
  return { post, level, ...getCommentParams(verb, level, reaction) };
}

function getCommentParams(
  verb: string,
  level: number | false,
  reaction: FeedActivity['reaction'],
): Pick<GroupThreadParams, 'commentId' | 'secondLevelReaction'> & { type: string } {
  if (!reaction) return { type: 'Mention' };
  const type = verb === COMMENT ? 'Comment' : 'Reaction';
  // A reaction to a reply, whose `parent` is the reply and whose `grandParent` is the comment.
  if (level === 3) {
    const { grandParent } = reaction.data ?? {};
    return {
      type: 'Reaction',
      commentId: null,
      ...(grandParent && { secondLevelReaction: { ...reaction, grandParent } }),
    };
  }
  if (verb !== COMMENT) return { type, commentId: reaction.parent };
  return level === 2
    ? { type, commentId: null, secondLevelReaction: reaction }
    : { type, commentId: reaction.id };
}
