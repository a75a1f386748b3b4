import { dismissKeyBoard } from '@/platform/keyboard';
import { strings } from '@/resources/strings';
import { push } from './goTo';
import type { GroupThreadParams } from './routeParams';

/** A second press within this time means the same thread. */
const PRESS_PAUSE = 1000;
let lastPress = -Infinity;

/** What a thread needs to know of its post. The group is the post's own unless the details name another. */
export const threadOf = (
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

/** Opens the thread of a post that was pressed. */
export function openThread(...thread: Parameters<typeof threadOf>): void {
  const sinceLast = Date.now() - lastPress;
  lastPress = Date.now();
  if (sinceLast < PRESS_PAUSE) return;
  void dismissKeyBoard().then(() => push('GroupThreadContainer', threadOf(...thread)));
}
