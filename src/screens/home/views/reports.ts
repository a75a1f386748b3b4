/*
 * Reports clicks, views and scrolling in the home feed. Clicks and views are sent one at a time,
 * whereas the caller collects the scrolled items in a set that is sent as a batch.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { appStore } from '@/services/session/appStore';
import type { HomeFeedItem } from '../homeItems';

const { FEED } = analyticsEvents;

export const homeSort = () => appStore().getState().util.homeFeedSort;

export const reportClick = (componentType: string, contentType = '', clickType = ''): void =>
  QVAnalytics.event(FEED.CLICKED, {
    componentType,
    contentType,
    clickType,
    feedType: 'Registered',
    sortOrder: homeSort(),
  });

/** What the reports call an item, if they know it. */
function namesOf(item: HomeFeedItem): [componentType: string, contentType: string | undefined] {
  switch (item.type) {
    // Items without a `type` are told apart by their `verb`, and only 'post' gets a name.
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
      item satisfies never;
      return ['', undefined];
  }
}

export function reportView(item: HomeFeedItem): void {
  const [componentType, contentType] = namesOf(item);
  // One empty name is enough to stop the event, as for 'ad_300x50' or an untitled announcement.
  if (!componentType || !contentType) return;
  QVAnalytics.event(FEED.COMPONENT_VIEWED, {
    componentType,
    contentType,
    feedType: 'Registered',
    sortOrder: homeSort(),
  });
}

/** Empties the set once the items are reported. */
export function reportScroll(seen: Set<string>): void {
  if (seen.size === 0) return;
  try {
    QVAnalytics.event(FEED.SCROLLED, { ComponentsViewed: seen.size });
    // Passes a copy, so emptying the set on the next line can't change what is being sent.
    void QVAnalytics.trackStreamImpressions([...seen]);
    // Reached only if neither call above throws. With three entries, the event says 3 and the set
    // starts again from zero. After a throw, the three stay for the next report.
    seen.clear();
  } catch (failure) {
    QVErrorTracker.notify(failure);
  }
}
