import { useMemo, useSyncExternalStore } from 'react';
import type { FeedItem } from '@/services/feeds/types';
import { inSight, onSightChanged } from './inSight';

let turn = 0;
const follow = (listener: () => void) =>
  onSightChanged(() => {
    turn++;
    listener();
  });

/** What a list shows of its rows: neither what is deleted nor what blocked or hidden members wrote. */
export function useInSight<Item extends FeedItem>(items: readonly Item[]): readonly Item[] {
  const now = useSyncExternalStore(follow, () => turn);
  // oxlint-disable-next-line react/exhaustive-deps -- another turn leaves other rows
  return useMemo(() => inSight(items), [items, now]);
}
