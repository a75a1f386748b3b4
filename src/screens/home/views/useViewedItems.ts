import { useFocusEffect } from '@react-navigation/native';
import type { ViewToken } from '@shopify/flash-list';
import { useCallback, useState } from 'react';
import { isFeedAd } from '../ads/FeedAd';
import type { AdSlots } from '../ads/AdSlots';
import type { HomeFeedItem } from '../homeItems';
import { reportScroll, reportView } from './reports';

/** Follows what is on screen: each item is reported once until the member goes elsewhere. */
export function useViewedItems(adSlots: AdSlots) {
  const [views] = useState(() => {
    const seen = new Set<string>();
    let isLivePostInView = false;
    return {
      reportScroll: () => reportScroll(seen),
      isLivePostInView: () => isLivePostInView,
      onViewableItemsChanged: ({ viewableItems }: { viewableItems: ViewToken<HomeFeedItem>[] }) => {
        for (const { item } of viewableItems) {
          if (!item.id || seen.has(item.id)) continue;
          seen.add(item.id);
          reportView(item);
        }
        adSlots.see(viewableItems.map(({ item }) => item).filter(isFeedAd));
        isLivePostInView = viewableItems.some(
          ({ item }) => item.type === undefined && item.is_pinned_live,
        );
      },
    };
  });
  useFocusEffect(useCallback(() => views.reportScroll, [views]));
  return views;
}
