/*
 * Turns route params of uncertain shape into values that the thread screen can use.
 * `readThreadParams` spreads the raw params first, so the fields it derives afterwards replace the
 * raw ones of the same name. The start position and the reply target are worked out separately
 * from the same params, and missing values get defaults.
 */
import { strings } from '@/resources/strings';
import type { FeedActivity } from '@/services/feeds/types';
import type { GroupThreadParams } from '@/services/navigation/routeParams';
import type { ReplyTarget } from './state/composerState';
import type { StartAt } from './state/threadState';

/**
 * A post with an `id` but no `verb` or `actor` fails this check, yet its `id` still becomes the
 * `postId`.
 */
const isCompletePost = (post: GroupThreadParams['activity']): post is FeedActivity =>
  Boolean(post?.id && post.verb && post.actor);

/** Returns the comment or reply to scroll to. For a reaction to a reply, this is the reply. */
export function getScrollTarget({
  id,
  parent,
  data,
  grandParent = data?.grandParent,
}: NonNullable<GroupThreadParams['secondLevelReaction']>): Exclude<StartAt, string> {
  // A reaction to reply r1 of comment c1 has parent r1 and grandparent c1, which gives comment c1,
  // reply r1. Without a grandparent, `id` itself is the reply or the comment.
  if (grandParent) return { commentId: grandParent, replyId: parent ?? undefined };
  return parent ? { commentId: parent, replyId: id } : { commentId: id };
}

/**
 * The most specific target wins: a second-level reaction, then a comment, then the end or top.
 */
function getStartPosition(params: GroupThreadParams): StartAt {
  const { commentId, commentLevel2Id, secondLevelReaction, autoScrollToBottom } = params;
  if (secondLevelReaction) return getScrollTarget(secondLevelReaction);
  if (commentId) return { commentId, replyId: commentLevel2Id ?? undefined };
  return String(autoScrollToBottom) === 'true' ? 'end' : 'top';
}

function getReplyTarget({ activity, commentId, replyTo }: GroupThreadParams): ReplyTarget | null {
  if (!replyTo || !replyTo.data || replyTo.data.disabled) return null;
  return {
    member: replyTo,
    comment: commentId ? { id: commentId } : null,
    text: typeof activity?.object === 'string' ? activity.object : '',
  };
}

/** Parses the route params. When a browser reloads the page, objects are lost, and booleans become strings. */
export function readThreadParams(params: GroupThreadParams = {}) {
  const { activity, postId, homeOrForum, title } = params;
  const post = typeof activity === 'object' ? activity : undefined;
  return {
    ...params,
    activity: post,
    postId: post?.id ?? postId ?? '',
    post: isCompletePost(post) ? post : undefined,
    startAt: getStartPosition(params),
    reply: getReplyTarget(params),
    isFromNotifications: String(params.isFromNotifications) === 'true',
    homeOrForum: homeOrForum ?? 'forum',
    title: title ?? strings.feed.threadNavTitle,
  } as const;
}
