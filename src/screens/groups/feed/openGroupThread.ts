import { dismissKeyBoard } from '@/platform/keyboard';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import type { FeedActivity, FeedUser } from '@/services/feeds/types';
import { push } from '@/services/navigation/goTo';
import type {
  GroupFeedParams,
  GroupThreadParams,
  KnownGroup,
} from '@/services/navigation/routeParams';

/** A second press within this time means the same thread. */
const PRESS_PAUSE = 1000;
const { EMAIL_DIGEST, EMAIL_WELCOME, GROUP, NOTIFICATIONS, PUSH } = analyticsEvents.FROM;

type Post = GroupThreadParams['activity'];
export type OpenThread = (post: Post, replyTo?: FeedUser) => void;

const threadOf = (post: Post, group: KnownGroup): GroupThreadParams => ({
  homeOrForum: 'forum',
  title: strings.feed.threadNavTitle,
  activity: post,
  feedId: group.id,
  feedName: group.name,
});

/** Leads from the posts of a group to their threads. */
export function createThreadOpener(group: KnownGroup, isFromNotifications = false): OpenThread {
  let lastPress = -Infinity;
  return (post, replyTo) => {
    const sinceLast = Date.now() - lastPress;
    lastPress = Date.now();
    if (sinceLast < PRESS_PAUSE) return;
    void dismissKeyBoard().then(() =>
      push('GroupThreadContainer', {
        ...threadOf(post, group),
        replyTo,
        isFromNotifications,
        previousScreen: isFromNotifications ? NOTIFICATIONS : GROUP,
      }),
    );
  };
}

/** Opens the thread that a link or a push leads to, at the comment that it is about. */
export function openLinkedThread(
  post: FeedActivity,
  group: KnownGroup,
  { activity, previousScreen }: GroupFeedParams,
): void {
  const reaction = activity?.reaction;
  const level = reaction?.data?.level;
  push('GroupThreadContainer', {
    ...threadOf(post, group),
    isFromNotifications: false,
    previousScreen:
      previousScreen === EMAIL_DIGEST || previousScreen === EMAIL_WELCOME ? previousScreen : PUSH,
    ...(level === 1 && { commentId: reaction?.id }),
    ...(level === 2 && { secondLevelReaction: reaction }),
  });
}
