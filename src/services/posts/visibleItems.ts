import type { FeedActivity, FeedItem } from '@/services/feeds/types';
import { excludeActivities } from '@/services/feeds/excludeActivities';
import { isBlocked, isBlockedOrHidden } from '@/services/members/isBlocked';
import { appStore, member } from '@/services/session/appStore';
import { countDeleted, isDeleted, onPostsChanged } from './postCache';

/** Whether a notification is about a post or comment that was deleted. */
const isAboutDeleted = ({ object, reaction }: Partial<FeedActivity>): boolean =>
  isDeleted(reaction?.id) || (typeof object === 'object' && isDeleted(object.id));

/** Removes items that were deleted, and items by blocked or hidden members. */
export const getVisibleItems = <Item extends FeedItem>(items: readonly Item[]): Item[] =>
  excludeActivities(items, (memberId, item) => {
    const isAboutReaction = 'reaction' in item;
    return (
      isDeleted(item.id) ||
      isAboutDeleted(item) ||
      // Notifications about reactions and comments by hidden members are still shown: only a block removes them.
      (isAboutReaction ? isBlocked(memberId) : isBlockedOrHidden(memberId))
    );
  });

const getFilterInputs = () => {
  const { blockedUserIds, blockedByUserIds, hiddenUserIds } = member();
  return [blockedUserIds, blockedByUserIds, hiddenUserIds, countDeleted()];
};

/** Calls the listener when `getVisibleItems` may return something else than before. Returns a cleanup function. */
export function onVisibleItemsChanged(listener: () => void): () => void {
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
