import type { DiscoverItem } from '@/lib/discoverItems';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { goTo } from '@/services/navigation/goTo';
import { openExternalLink } from './openExternalLink';

const { ARTICLE_TYPE, STREAM_ARTICLE } = constants;
const { PAGEVIEW } = analyticsEvents.DISCOVER;

/** What analytics is told of an article. `from` is the page that led to it. */
export const articleView = (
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

/** Opens an article, in the app unless it asks for a browser of its own. */
export function openArticle(
  item: DiscoverItem,
  from: string,
  /** The feed analytics hears of it as well, and of how far it is read. */
  isFollowed = true,
): void {
  const { id, link, title } = item;
  if (!link) return;
  if (item.openExternalLink) openExternalLink(link);
  else goTo('DiscoverWebBrowserContainer', { url: link, title, ...(isFollowed && { item }) });
  QVAnalytics.event(PAGEVIEW, articleView(item, from));
  if (isFollowed) QVAnalytics.trackStreamEngagement(PAGEVIEW, `${STREAM_ARTICLE}:${id}`);
}
