import { dismissKeyBoard } from '@/platform/keyboard';
import { strings } from '@/resources/strings';
import { push } from './goTo';
import type { GroupThreadParams } from './routeParams';

/** Ignores further taps within this time: a double tap would open the thread twice. */
const DOUBLE_TAP_MS = 1000;
let lastTapTime = -Infinity;

/** Returns the thread screen's parameters for a post. `details` override the defaults, such as the post's own group. */
export const toThreadParams = (
  post: GroupThreadParams['activity'],
  details: Omit<GroupThreadParams, 'activity'>,
): GroupThreadParams => ({
  homeOrForum: 'forum',
  title: strings.feed.threadNavTitle,
  feedId: post?.feedId,
  feedName: post?.feedName,
  ...details,
  activity: post,
});

/** Opens the thread of a post. */
export function openThread(...args: Parameters<typeof toThreadParams>): void {
  const msSinceLastTap = Date.now() - lastTapTime;
  lastTapTime = Date.now();
  if (msSinceLastTap < DOUBLE_TAP_MS) return;
  void dismissKeyBoard().then(() => push('GroupThreadContainer', toThreadParams(...args)));
}
