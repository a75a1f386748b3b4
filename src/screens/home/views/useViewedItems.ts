/*
 * Builds the viewability callback for the home list, which reports newly seen items and marks the
 * ads on screen as viewed. It also stores whether a pinned live post is visible, and
 * `isLivePostInView` reads that value without causing a render.
 */
import type { ViewToken } from '@shopify/flash-list';
import { useState } from 'react';
import { useImpressions } from '@/services/analytics/useImpressions';
import { isFeedAd } from '../ads/FeedAd';
import type { AdSlots } from '../ads/AdSlots';
import type { HomeFeedItem } from '../homeItems';
import { trackScroll, trackItemView } from './homeAnalytics';

/** Tracks the items that are on screen: each one once, until the screen loses focus. */
export function useViewedItems(adSlots: AdSlots) {
  const trackImpressions = useImpressions(trackScroll);
  // The initializer runs once, so the `adSlots` and `trackImpressions` of the first render stay in
  // use.
  const [views] = useState(() => {
    let isLivePostInView = false;
    return {
      isLivePostInView: () => isLivePostInView,
      onViewableItemsChanged: ({ viewableItems }: { viewableItems: ViewToken<HomeFeedItem>[] }) => {
        for (const { item } of viewableItems) {
          if (item.id && trackImpressions([item.id]).length > 0) trackItemView(item);
        }
        adSlots.markAsViewed(viewableItems.map(({ item }) => item).filter(isFeedAd));
        isLivePostInView = viewableItems.some(
          ({ item }) => item.type === undefined && item.is_pinned_live,
        );
      },
    };
  });
  return views;
}
