import { strings } from '@/resources/strings';
import type { FeedActivity } from '@/services/feeds/types';
import type { GroupThreadParams } from '@/services/navigation/routeParams';
import type { ReplyTarget } from './state/composing';
import type { StartAt } from './state/threadState';

const isWhole = (post: GroupThreadParams['activity']): post is FeedActivity =>
  Boolean(post?.id && post.verb && post.actor);

/** Where a thread shows a comment or reply. A feeling about a reply leads to the reply. */
export function placeOf({
  id,
  parent,
  data,
  grandParent = data?.grandParent,
}: NonNullable<GroupThreadParams['secondLevelReaction']>): Exclude<StartAt, string> {
  if (grandParent) return { commentId: grandParent, replyId: parent ?? undefined };
  return parent ? { commentId: parent, replyId: id } : { commentId: id };
}

function startOf(params: GroupThreadParams): StartAt {
  const { commentId, commentLevel2Id, secondLevelReaction, autoScrollToBottom } = params;
  if (secondLevelReaction) return placeOf(secondLevelReaction);
  if (commentId) return { commentId, replyId: commentLevel2Id ?? undefined };
  return String(autoScrollToBottom) === 'true' ? 'end' : 'top';
}

function replyIn({ activity, commentId, replyTo }: GroupThreadParams): ReplyTarget | null {
  if (!replyTo || !replyTo.data || replyTo.data.disabled) return null;
  return {
    member: replyTo,
    comment: commentId ? { id: commentId } : null,
    text: typeof activity?.object === 'string' ? activity.object : '',
  };
}

/** What the thread is opened with. After a reload in a browser nothing is left of the records. */
export function readThreadParams(params: GroupThreadParams = {}) {
  const { activity, postId, homeOrForum, title } = params;
  const post = typeof activity === 'object' ? activity : undefined;
  return {
    ...params,
    activity: post,
    postId: post?.id ?? postId ?? '',
    post: isWhole(post) ? post : undefined,
    startAt: startOf(params),
    reply: replyIn(params),
    isFromNotifications: String(params.isFromNotifications) === 'true',
    homeOrForum: homeOrForum ?? 'forum',
    title: title ?? strings.feed.threadNavTitle,
  } as const;
}
