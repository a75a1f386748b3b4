import { useMemo, useSyncExternalStore } from 'react';
import type { FeedItem } from '@/services/feeds/types';
import { getVisibleItems, onVisibleItemsChanged } from './visibleItems';

let version = 0;
const subscribe = (listener: () => void) =>
  onVisibleItemsChanged(() => {
    version++;
    listener();
  });

/** Returns the visible items: without those that were deleted, and without those by blocked or hidden members. */
export function useVisibleItems<Item extends FeedItem>(items: readonly Item[]): readonly Item[] {
  const currentVersion = useSyncExternalStore(subscribe, () => version);
  // oxlint-disable-next-line react/exhaustive-deps -- the result of `getVisibleItems` changes with the version
  return useMemo(() => getVisibleItems(items), [items, currentVersion]);
}
