import type { DiscoverItem } from '@/lib/discoverItems';
import { withoutDiagnosis } from '@/lib/siteUrls';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { goTo } from '@/services/navigation/goTo';
import { openExternalLink } from './openExternalLink';

const { ARTICLE_TYPE, STREAM_ARTICLE } = constants;
const { PAGEVIEW } = analyticsEvents.DISCOVER;

/** Returns the analytics properties of an article view. `from` is the screen that opened it. */
export const getArticleProperties = (
  { categoryText, sourceText, title, link }: DiscoverItem,
  from: string,
) => ({
  category: categoryText,
  source: sourceText,
  title,
  url: link,
  type: ARTICLE_TYPE,
  from,
});

/** Opens an article in the app, or in an external browser if the article requires it. */
export function openArticle(
  item: DiscoverItem,
  from: string,
  /** Also reports the view and the reading progress to the feed service's analytics. */
  isEngagementTracked = true,
): void {
  const { id, link, title } = item;
  if (!link) return;
  // Outside the app, the site doesn't know whether the member has consented to ads that use their diagnosis.
  if (item.openExternalLink) openExternalLink(withoutDiagnosis(link));
  else
    goTo('DiscoverWebBrowserContainer', { url: link, title, ...(isEngagementTracked && { item }) });
  QVAnalytics.event(PAGEVIEW, getArticleProperties(item, from));
  if (isEngagementTracked) QVAnalytics.trackStreamEngagement(PAGEVIEW, `${STREAM_ARTICLE}:${id}`);
}
