import type { ListViewToken } from 'react-native';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';

/** Counts for analytics how many member results were scrolled into view. */
export function createScrollCount(getTotal: () => number) {
  let seenCount = 0;
  let total = 0;
  const reset = () => {
    seenCount = 0;
    total = 0;
  };
  return {
    /** Has a stable identity, because FlatList doesn't support changing this prop. */
    onViewableItemsChanged: ({ viewableItems }: { viewableItems: ListViewToken[] }): void => {
      const lastIndex = viewableItems.at(-1)?.index;
      if (typeof lastIndex !== 'number') return;
      seenCount = Math.max(seenCount, lastIndex + 1);
      total = getTotal() || total;
    },

    reset,

    /** Sends the analytics event and resets the count. Returns false if nothing was counted. */
    sendEvent: (): boolean => {
      if (seenCount === 0) return false;
      QVAnalytics.event(analyticsEvents.SEARCH.MEMBERS_SCROLLED, {
        'Percent Members Scrolled': total === 0 ? 0 : seenCount / total,
        'Total Members Scrolled': seenCount,
        'Total Members': total,
      });
      reset();
      return true;
    },
  };
}

export type ScrollCount = ReturnType<typeof createScrollCount>;
