/*
 * Sends the analytics events for what members write. A comment passes through `reportComment` to
 * `reportCreated`, which adds the author's role and decides whether the Iterable event goes out as
 * well. Mentions and engagement are tracked separately, with the group feed as the place. Nothing
 * is remembered here, so the caller has to say whether a comment is the first one.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { member } from '@/services/session/appStore';
import type { OutgoingComment } from './types';

const { GROUPS, POST } = analyticsEvents;
const inGroup = (feedId?: string) => `${constants.STREAM_GROUP}:${feedId ?? ''}`;

/** What is reported of the author with everything that a member writes. */
export function authorProperties() {
  const UserRole = member().permissions?.role?.code;
  // Without a role, `includes` is skipped and `isGuide` becomes false, so such an author counts as
  // a member.
  return { isGuide: UserRole?.includes('guide') ?? false, UserRole };
}

/** The campaigns for members leave the guides out. */
export function reportCreated(details: {
  Forum?: string;
  Location: 'Feed' | 'Forum';
  postType: 'Main' | 'Reply';
}): void {
  const created = { ...details, ...authorProperties() };
  if (!created.isGuide) QVAnalytics.trackIterableEvent(POST.POST_CREATED, created);
  QVAnalytics.event(POST.POST_CREATED, created);
}

export function reportComment(
  { activity, feedName, replyToActivity }: OutgoingComment,
  isFirst: boolean,
): void {
  const about = { Type: feedName, StreamActivityID: activity.id };
  const isReply = Boolean(replyToActivity);
  // A first comment causes two events: the started thread, and the reaction below.
  if (isFirst) QVAnalytics.event(GROUPS.THREAD_STARTED, { ...about, SecondLevel: isReply });
  QVAnalytics.event(GROUPS.REACTION, {
    ...about,
    Reaction: isReply ? GROUPS.SECOND_LEVEL_COMMENT : GROUPS.COMMENT,
    Level: isReply ? 2 : 1,
    LiveStatus: activity.is_pinned_live,
  });
  reportCreated({ Forum: feedName, Location: constants.FORUM, postType: constants.REPLY });
}

export function reportMentions({ activity, feedId, feedName }: OutgoingComment, ids: string[]) {
  QVAnalytics.event(GROUPS.MENTION_CREATED, { type: feedName });
  for (const id of ids) {
    const mentioned = `${constants.STREAM_USER}:${id}`;
    // The post's own feed takes precedence. The comment's `feedId` only fills in when the post has
    // none.
    const feed = inGroup(activity.feedId ?? feedId);
    QVAnalytics.trackStreamEngagement(GROUPS.MENTION_CREATED, mentioned, feed);
  }
}

export function reportEngagement({ activity }: OutgoingComment): void {
  QVAnalytics.trackStreamEngagement(
    activity.is_pinned_live ? GROUPS.REACTION_LIVE_COMMENT : GROUPS.REACTION_COMMENT,
    activity.id,
    inGroup(activity.feedId),
  );
}
