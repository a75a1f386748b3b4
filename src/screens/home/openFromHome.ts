/*
 * Opens the page behind a home feed item, sending a click event first where one is tracked. The
 * exported object is the entry point: `thread` and `reply` both end in `openThread`, and articles
 * pass through `trackAndOpenArticle`. The sort order in click events is read when they are sent,
 * so nothing is kept here between calls.
 */
import type { ArticleCategory } from '@/components/cards/FeedDiscoverCarousel';
import type { FeedArticle } from '@/components/cards/feedArticle';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { FeedActivity, FeedUser } from '@/services/feeds/types';
import { toGroupFeedParams } from '@/services/groups/toGroupFeedParams';
import { getArticleProperties, openArticle } from '@/services/links/openArticle';
import { goTo } from '@/services/navigation/goTo';
import { toThreadParams } from '@/services/navigation/openThread';
import { getHomeFeedSort, trackClick } from './views/homeAnalytics';

const { FROM } = analyticsEvents;
const { AD_POLICY_PROPS, COMPONENT_FEED, FORUM_LINK, PODCAST_TYPE, POST } = constants;

/**
 * `replyTo` ends up null both when it is left out, as in `thread`, and when `reply` passes
 * undefined, because the default applies to either.
 */
function openThread(post: FeedActivity, replyTo: FeedUser | null = null): void {
  goTo(
    'GroupThreadContainer',
    toThreadParams(post, {
      homeOrForum: 'home',
      autoScrollToBottom: false,
      previousScreen: FROM.FEED,
      replyTo,
    }),
  );
}

function trackAndOpenArticle(item: FeedArticle): void {
  const { categoryText, title, link } = item;
  // An article without a link is neither tracked nor opened, so no click is counted that led
  // nowhere.
  if (!link) return;
  // The article's own properties are spread last, so they win if a key occurs twice.
  QVAnalytics.event(analyticsEvents.FEED.CLICKED, {
    componentType: constants.DISCOVER,
    contentType: categoryText,
    clickType: title,
    sortOrder: getHomeFeedSort(),
    ...getArticleProperties(item, FROM.FEED),
  });
  openArticle(item, FROM.FEED, false);
}

/** Opens the pages that belong to the items of the home feed. */
export const openFromHome = {
  thread: (post: FeedActivity): void => openThread(post),

  reply: (post: FeedActivity, replyTo: FeedUser | undefined): void => {
    trackClick(POST, post.feedName, constants.REPLY);
    openThread(post, replyTo);
  },

  group: (post: FeedActivity): void => {
    trackClick(POST, post.feedName, FORUM_LINK);
    goTo('GroupFeedContainer', toGroupFeedParams(post));
  },

  reactions: (activity: FeedActivity): void => {
    // Analytics calls this click "Reply Count", although it opens the list of likes.
    trackClick(POST, activity.feedName, constants.REPLY_COUNT);
    goTo('ReactionsListContainer', { activity, previousComponents: [COMPONENT_FEED] });
  },

  articleOrPodcast: (item: FeedArticle, autoPlay: boolean): void => {
    // Only podcasts use `autoPlay`. Every other item is treated as an article and its click is
    // tracked, whereas the podcast branch sends no click event from here.
    if (item.type !== PODCAST_TYPE) {
      trackAndOpenArticle(item);
      return;
    }
    goTo('PodcastDetailContainer', {
      item,
      autoPlay,
      previousComponent: FROM.FEED,
    });
  },

  category: ({ categoryText, categoryCode, articles }: ArticleCategory): void =>
    goTo('DiscoverCategoryContainer', {
      categoryTitle: categoryText,
      title: categoryText,
      categoryId: categoryCode,
      items: articles,
      previousScreen: FROM.FEED,
    }),

  adPolicies: (): void => goTo('WebBrowser', AD_POLICY_PROPS),
};
