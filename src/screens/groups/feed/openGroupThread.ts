import { analyticsEvents } from '@/resources/analyticsEvents';
import type { FeedUser } from '@/services/feeds/types';
import { push } from '@/services/navigation/goTo';
import { openThread, toThreadParams } from '@/services/navigation/openThread';
import type {
  GroupFeedParams,
  GroupThreadParams,
  PartialGroup,
} from '@/services/navigation/routeParams';

const { EMAIL_DIGEST, EMAIL_WELCOME, GROUP, NOTIFICATIONS, PUSH } = analyticsEvents.FROM;

export type OpenThread = (post: GroupThreadParams['activity'], replyTo?: FeedUser) => void;

const getFeedParams = ({ id, name }: PartialGroup) => ({ feedId: id, feedName: name });

/** Returns a function that opens the threads of a group's posts. */
export const createThreadOpener =
  (group: PartialGroup, isFromNotifications = false): OpenThread =>
  (post, replyTo) =>
    openThread(post, {
      ...getFeedParams(group),
      replyTo,
      isFromNotifications,
      previousScreen: isFromNotifications ? NOTIFICATIONS : GROUP,
    });

/** Opens the thread that a link or push notification points to, at the right comment. */
export function openLinkedThread(
  post: GroupThreadParams['activity'],
  group: PartialGroup,
  { activity, previousScreen }: GroupFeedParams,
): void {
  const reaction = activity?.reaction;
  // A comment has level 1, a reply to it level 2.
  const level = reaction?.data?.level;
  push(
    'GroupThreadContainer',
    toThreadParams(post, {
      ...getFeedParams(group),
      isFromNotifications: false,
      previousScreen:
        previousScreen === EMAIL_DIGEST || previousScreen === EMAIL_WELCOME ? previousScreen : PUSH,
      ...(level === 1 && { commentId: reaction?.id }),
      ...(level === 2 && { secondLevelReaction: reaction }),
    }),
  );
}
