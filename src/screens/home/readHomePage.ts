import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { isAndroid } from '@/resources/device';
import { readFeed, readHomeFeed, type ReadPage } from '@/services/feeds/readFeed';
import type { FeedSort } from '@/store';
import type { HomeFeedItem } from './homeItems';

type Settings = {
  /** The service puts the timeline together for the member. */
  isPersonalized: boolean;
  sort: FeedSort;
};

/** How the home list gets its pages. */
export const readHomePage =
  ({ isPersonalized, sort }: Settings): ReadPage<HomeFeedItem> =>
  (client, feedGroup, feedId, options) =>
    isPersonalized
      ? readHomeFeed(client, {
          ...options,
          app_os: isAndroid ? 'android' : 'ios',
          app_version: QVConfig.get('appVersion'),
          feed_slug: feedGroup,
          user_id: feedId ?? client.userId,
          ranking: constants.STREAM_HOME_FEED_RANKING,
          endpoint: QVConfig.get('stream.homeFeed'),
          sort,
          limit: isAndroid ? 15 : 25,
        })
      : readFeed(client, feedGroup, feedId, options);
