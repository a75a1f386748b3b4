/*
 * Sends the home feed's click, view and scroll events to analytics. Clicks and views carry the
 * sort order that the store holds at that moment. Views first go through a lookup that decides
 * whether the item is tracked at all.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { appStore } from '@/services/session/appStore';
import type { HomeFeedItem } from '../homeItems';

const { FEED } = analyticsEvents;

export const getHomeFeedSort = () => appStore().getState().util.homeFeedSort;

/**
 * Undefined names are sent as empty strings, so a click on a post without a `feedName` is still
 * counted.
 */
export const trackClick = (componentType: string, contentType = '', clickType = ''): void =>
  QVAnalytics.event(FEED.CLICKED, {
    componentType,
    contentType,
    clickType,
    feedType: 'Registered',
    sortOrder: getHomeFeedSort(),
  });

/** Returns the names of an item for analytics. They are empty for items that aren't tracked. */
function getAnalyticsNames(
  item: HomeFeedItem,
): [componentType: string, contentType: string | undefined] {
  switch (item.type) {
    case undefined:
      return item.verb === 'post' ? [constants.POST, item.feedName] : ['', undefined];
    case 'card':
      return item.card_type === 'announcement' ? [constants.CARD, item.title] : ['', undefined];
    case 'discover_content_carousel':
      return ['DiscoverCarousel', item.text];
    case 'recommended_members_carousel':
      return [constants.USER_CAROUSEl, constants.USER_CAROUSEl];
    case 'ad_300x250':
      return ['Ad', 'Ad'];
    case 'ad_300x50':
      return ['', undefined];
    default:
      // Type checking fails here if a new item type has no case. At run time, an unknown type just
      // goes untracked.
      item satisfies never;
      return ['', undefined];
  }
}

export function trackItemView(item: HomeFeedItem): void {
  const [componentType, contentType] = getAnalyticsNames(item);
  // Both names are needed, so an announcement without a title is skipped too.
  if (!componentType || !contentType) return;
  QVAnalytics.event(FEED.COMPONENT_VIEWED, {
    componentType,
    contentType,
    feedType: 'Registered',
    sortOrder: getHomeFeedSort(),
  });
}

/** Tracks how many items the member has scrolled past. */
export const trackScroll = (ComponentsViewed: number): void =>
  QVAnalytics.event(FEED.SCROLLED, { ComponentsViewed });
