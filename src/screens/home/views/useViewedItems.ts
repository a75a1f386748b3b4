import { useFocusEffect } from '@react-navigation/native';
import type { ViewToken } from '@shopify/flash-list';
import { useCallback, useState } from 'react';
import { isFeedAd } from '../ads/FeedAd';
import type { AdSlots } from '../ads/AdSlots';
import type { HomeFeedItem } from '../homeItems';
import { trackScroll, trackItemView } from './homeAnalytics';

/** Tracks the items that are on screen: each one once, until the screen loses focus. */
export function useViewedItems(adSlots: AdSlots) {
  const [views] = useState(() => {
    const viewedIds = new Set<string>();
    let isLivePostInView = false;
    return {
      trackScroll: () => trackScroll(viewedIds),
      isLivePostInView: () => isLivePostInView,
      onViewableItemsChanged: ({ viewableItems }: { viewableItems: ViewToken<HomeFeedItem>[] }) => {
        for (const { item } of viewableItems) {
          if (!item.id || viewedIds.has(item.id)) continue;
          viewedIds.add(item.id);
          trackItemView(item);
        }
        adSlots.markAsViewed(viewableItems.map(({ item }) => item).filter(isFeedAd));
        isLivePostInView = viewableItems.some(
          ({ item }) => item.type === undefined && item.is_pinned_live,
        );
      },
    };
  });
  useFocusEffect(useCallback(() => views.trackScroll, [views])); // called when the screen loses focus
  return views;
}
