import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { member } from '@/services/session/appStore';
import type { OutgoingComment } from './types';

const { GROUPS, POST } = analyticsEvents;
const getGroupFeed = (feedId?: string) => `${constants.STREAM_GROUP}:${feedId ?? ''}`;

/** Properties of the signed-in member that are tracked with each of their posts and comments. */
export function authorProperties() {
  const UserRole = member().permissions?.role?.code;
  return { isGuide: UserRole?.includes('guide') ?? false, UserRole };
}

/** Tracks a new post or comment. Iterable events trigger campaigns for members, so they aren't sent for guides. */
export function trackPostCreated(details: {
  Forum?: string;
  Location: 'Feed' | 'Forum';
  postType: 'Main' | 'Reply';
}): void {
  const properties = { ...details, ...authorProperties() };
  if (!properties.isGuide) QVAnalytics.trackIterableEvent(POST.POST_CREATED, properties);
  QVAnalytics.event(POST.POST_CREATED, properties);
}

/** `isFirst`: whether it is the first comment on the post, or the first reply to the comment. */
export function trackComment(
  { activity, feedName, replyToActivity }: OutgoingComment,
  isFirst: boolean,
): void {
  const details = { Type: feedName, StreamActivityID: activity.id };
  const isReplyToComment = Boolean(replyToActivity);
  if (isFirst)
    QVAnalytics.event(GROUPS.THREAD_STARTED, { ...details, SecondLevel: isReplyToComment });
  QVAnalytics.event(GROUPS.REACTION, {
    ...details,
    Reaction: isReplyToComment ? GROUPS.SECOND_LEVEL_COMMENT : GROUPS.COMMENT,
    Level: isReplyToComment ? 2 : 1,
    LiveStatus: activity.is_pinned_live,
  });
  trackPostCreated({ Forum: feedName, Location: constants.FORUM, postType: constants.REPLY });
}

export function trackMentions({ activity, feedId, feedName }: OutgoingComment, ids: string[]) {
  QVAnalytics.event(GROUPS.MENTION_CREATED, { type: feedName });
  for (const id of ids) {
    const mentionedUser = `${constants.STREAM_USER}:${id}`;
    const feed = getGroupFeed(activity.feedId ?? feedId);
    QVAnalytics.trackStreamEngagement(GROUPS.MENTION_CREATED, mentionedUser, feed);
  }
}

/** Tracks the comment in the analytics of the feed service. */
export function trackEngagement({ activity }: OutgoingComment): void {
  QVAnalytics.trackStreamEngagement(
    activity.is_pinned_live ? GROUPS.REACTION_LIVE_COMMENT : GROUPS.REACTION_COMMENT,
    activity.id,
    getGroupFeed(activity.feedId),
  );
}
