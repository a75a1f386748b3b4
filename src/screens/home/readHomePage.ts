import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { isAndroid } from '@/resources/device';
import { feedClient, type FeedClient } from '@/services/feeds/feedClient';
import { readFeed, readHomeFeed, type ReadPage } from '@/services/feeds/readFeed';
import type { FeedOptions, FeedPage } from '@/services/feeds/types';
import { createAhead } from '@/services/network/createAhead';
import { appStore } from '@/services/session/appStore';
import type { FeedSort } from '@/store';
import type { HomeFeedItem } from './homeItems';

type Settings = {
  /** The service puts the timeline together for the member. */
  isPersonalized: boolean;
  sort: FeedSort;
};

/** Of the timeline as it is without the service's choice. */
export const homeOptions = { limit: 10, withRecentReactions: true, withOwnReactions: true };

/** What the service is asked for when it chooses. */
const choiceFor = ({ userId }: FeedClient, sort: FeedSort, options: FeedOptions) => ({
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

const ahead = createAhead<FeedPage<HomeFeedItem>>();

/** Asks for the first posts before there is a list to show them. */
export function readHomeAhead(): void {
  const { user, util } = appStore().getState();
  const client = feedClient(user.streamToken);
  if (!client || !util.personalizedFeed) return;
  const request = choiceFor(client, util.homeFeedSort, homeOptions);
  ahead.ask(request, () => readHomeFeed(client, request));
}

/** How the home list gets its pages. */
export const readHomePage =
  ({ isPersonalized, sort }: Settings): ReadPage<HomeFeedItem> =>
  (client, feedGroup, feedId, options) => {
    if (!isPersonalized) return readFeed(client, feedGroup, feedId, options);
    const request = choiceFor(client, sort, options);
    return ahead.take(request, () => readHomeFeed(client, request));
  };
