import type { FeedActivity, FeedItem } from '@/services/feeds/types';
import { withoutActors } from '@/services/feeds/withoutActors';
import { isBlocked, isOutOfSight } from '@/services/members/isBlocked';
import { appStore, member } from '@/services/session/appStore';
import { countGone, isGone, onPostsChanged } from './posts';

/** Whether a notification is about a post or comment that was deleted. */
const isAboutDeleted = ({ object, reaction }: Partial<FeedActivity>): boolean =>
  isGone(reaction?.id) || (typeof object === 'object' && isGone(object.id));

/** Removes items that were deleted, and items by blocked or hidden members. */
export const inSight = <Item extends FeedItem>(items: readonly Item[]): Item[] =>
  withoutActors(items, (memberId, item) => {
    const isAboutReaction = 'reaction' in item;
    return (
      isGone(item.id) ||
      isAboutDeleted(item) ||
      // Hidden members may still react and reply: only their posts are hidden.
      (isAboutReaction ? isBlocked(memberId) : isOutOfSight(memberId))
    );
  });

const getFilterInputs = () => {
  const { blockedUserIds, blockedByUserIds, hiddenUserIds } = member();
  return [blockedUserIds, blockedByUserIds, hiddenUserIds, countGone()];
};

/** Calls the listener when `inSight` may return something else than before. Returns a cleanup function. */
export function onSightChanged(listener: () => void): () => void {
  let previous = getFilterInputs();
  const check = () => {
    const current = getFilterInputs();
    if (current.every((value, index) => value === previous[index])) return;
    previous = current;
    listener();
  };
  const cleanups = [onPostsChanged(check), appStore().subscribe(check)];
  return () => {
    for (const cleanup of cleanups) cleanup();
  };
}
