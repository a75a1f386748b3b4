import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { isAndroid } from '@/resources/device';
import { readFeed, readHomeFeed, type ReadPage } from '@/services/feeds/readFeed';
import { isBlocked } from '@/services/members/isBlocked';
import type { FeedSort } from '@/store';
import type { HomeFeedItem } from './homeItems';

type Settings = {
  /** The service puts the timeline together for the member. */
  isPersonalized: boolean;
  sort: FeedSort;
};

/** Nobody who is blocked, either way. What has no author stays. */
const withoutBlocked = (items: HomeFeedItem[]): HomeFeedItem[] =>
  items.filter((item) => item.type !== undefined || !isBlocked(item.actor?.id));

/** How the home list gets its pages. */
export const readHomePage =
  ({ isPersonalized, sort }: Settings): ReadPage<HomeFeedItem> =>
  async (client, feedGroup, feedId, options) => {
    const page = isPersonalized
      ? await readHomeFeed<HomeFeedItem>(client, {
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
      : await readFeed<HomeFeedItem>(client, feedGroup, feedId, options);
    return { ...page, results: withoutBlocked(page.results) };
  };
