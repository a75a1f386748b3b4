import type { ViewToken } from 'react-native';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';

/** How far down the members that were found the member has come. */
export function createScrollCount(totalNow: () => number) {
  let seen = 0;
  let total = 0;
  const forget = () => {
    seen = 0;
    total = 0;
  };
  return {
    /** For the list, which wants the same function as long as it is there. */
    onViewableItemsChanged: ({ viewableItems }: { viewableItems: ViewToken[] }): void => {
      const last = viewableItems.at(-1)?.index;
      if (typeof last !== 'number') return;
      seen = Math.max(seen, last + 1);
      total = totalNow() || total;
    },

    forget,

    /** Tells analytics, and answers whether there was something to tell. */
    report: (): boolean => {
      if (seen === 0) return false;
      QVAnalytics.event(analyticsEvents.SEARCH.MEMBERS_SCROLLED, {
        'Percent Members Scrolled': total === 0 ? 0 : seen / total,
        'Total Members Scrolled': seen,
        'Total Members': total,
      });
      forget();
      return true;
    },
  };
}

export type ScrollCount = ReturnType<typeof createScrollCount>;
