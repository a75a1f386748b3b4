/*
 * Checks which of the two mocked feed readers `readHomePage` calls, and with which arguments, for
 * both values of `isPersonalized`.
 */
import type { FeedClient } from '@/services/feeds/feedClient';
import { readFeed, readHomeFeed } from '@/services/feeds/readFeed';
import { readHomePage } from './readHomePage';

jest.mock('@/services/feeds/readFeed', () => ({ readFeed: jest.fn(), readHomeFeed: jest.fn() }));

const client = { userId: 'me' } as FeedClient;

test('loads the personalized feed, or the plain timeline if the member has turned that off', async () => {
  const options = { limit: 10, offset: 25 };
  await readHomePage({ isPersonalized: true, sort: 'popular' })(
    client,
    'timeline',
    undefined,
    options,
  );
  // The requested limit of 10 is replaced by 25, the page size outside Android, while the offset
  // of 25 passes through unchanged.
  expect(readHomeFeed).toHaveBeenCalledWith(client, {
    limit: 25,
    offset: 25,
    app_os: 'ios',
    app_version: expect.any(String),
    feed_slug: 'timeline',
    user_id: 'me',
    ranking: 'chronological_pinned',
    endpoint: 'quorvane_feed',
    sort: 'popular',
  });
  // Has to come before the second call, which does use `readFeed`.
  expect(readFeed).not.toHaveBeenCalled();

  await readHomePage({ isPersonalized: false, sort: 'new' })(
    client,
    'timeline',
    undefined,
    options,
  );
  expect(readFeed).toHaveBeenCalledWith(client, 'timeline', undefined, options);
});
