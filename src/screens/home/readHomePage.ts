import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { isAndroid } from '@/resources/device';
import { feedClient, type FeedClient } from '@/services/feeds/feedClient';
import { readFeed, readHomeFeed, type ReadPage } from '@/services/feeds/readFeed';
import type { FeedOptions, FeedPage } from '@/services/feeds/types';
import { createPrefetch } from '@/services/network/createPrefetch';
import { appStore } from '@/services/session/appStore';
import type { FeedSort } from '@/store';
import type { HomeFeedItem } from './homeItems';

type Settings = {
  /** Whether the service selects and sorts the posts for the member. */
  isPersonalized: boolean;
  sort: FeedSort;
};

/** Options for each page of the timeline. */
export const homeOptions = { limit: 10, withRecentReactions: true, withOwnReactions: true };

/** Returns the request for a page of the personalized feed. */
const getPersonalizedRequest = ({ userId }: FeedClient, sort: FeedSort, options: FeedOptions) => ({
  ...options,
  app_os: isAndroid ? 'android' : 'ios',
  app_version: QVConfig.get('appVersion'),
  feed_slug: 'timeline',
  user_id: userId,
  ranking: constants.STREAM_HOME_FEED_RANKING,
  endpoint: QVConfig.get('stream.homeFeed'),
  sort,
  limit: isAndroid ? 15 : 25,
});

const prefetch = createPrefetch<FeedPage<HomeFeedItem>>();

/** Prefetches the first posts during start-up, before the home feed is mounted. */
export function prefetchHomeFeed(): void {
  const { user, util } = appStore().getState();
  const client = feedClient(user.streamToken);
  if (!client || !util.personalizedFeed) return;
  const request = getPersonalizedRequest(client, util.homeFeedSort, homeOptions);
  prefetch.start(request, () => readHomeFeed(client, request));
}

/** Returns the function with which the home feed loads its pages. */
export const readHomePage =
  ({ isPersonalized, sort }: Settings): ReadPage<HomeFeedItem> =>
  (client, feedGroup, feedId, options) => {
    if (!isPersonalized) return readFeed(client, feedGroup, feedId, options);
    const request = getPersonalizedRequest(client, sort, options);
    return prefetch.take(request, () => readHomeFeed(client, request));
  };
