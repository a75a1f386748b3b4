import { useMemo, useSyncExternalStore } from 'react';
import type { FeedItem } from '@/services/feeds/types';
import { inSight, onSightChanged } from './inSight';

let version = 0;
const subscribe = (listener: () => void) =>
  onSightChanged(() => {
    version++;
    listener();
  });

/** Returns the visible items: without those that were deleted, and without those by blocked or hidden members. */
export function useInSight<Item extends FeedItem>(items: readonly Item[]): readonly Item[] {
  const currentVersion = useSyncExternalStore(subscribe, () => version);
  // oxlint-disable-next-line react/exhaustive-deps -- the result of `inSight` changes with the version
  return useMemo(() => inSight(items), [items, currentVersion]);
}
