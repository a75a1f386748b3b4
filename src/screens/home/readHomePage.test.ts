import type { FeedClient } from '@/services/feeds/feedClient';
import { readFeed, readHomeFeed } from '@/services/feeds/readFeed';
import { member } from '@/services/session/appStore';
import { readHomePage } from './readHomePage';

jest.mock('@/services/feeds/readFeed', () => ({ readFeed: jest.fn(), readHomeFeed: jest.fn() }));
jest.mock('@/services/session/appStore', () => ({ member: jest.fn() }));

const client = { userId: 'me' } as FeedClient;
const items = [
  { id: '1', actor: { id: 'blocked' } },
  { id: '2', type: 'ad_300x50' },
  { id: '3', actor: { id: 'blocker' } },
  { id: '4' },
  { id: '5', actor: { id: 'friend' } },
];

test.each([
  [{ blockedUserIds: ['blocked'], blockedByUserIds: ['blocker'] }, '245'],
  [{ blockedUserIds: [], blockedByUserIds: [] }, '12345'],
])('with %j the page holds %s', async (lists, left) => {
  jest.mocked(member).mockReturnValue(lists as ReturnType<typeof member>);
  jest.mocked(readHomeFeed).mockResolvedValue({ results: items, next: 'more' });
  const read = readHomePage({ isPersonalized: true, sort: 'popular' });
  const page = await read(client, 'timeline', undefined, { limit: 10, offset: 25 });
  expect(page.results.map(({ id }) => id).join('')).toBe(left);
  expect(page.next).toBe('more');
  expect(readHomeFeed).toHaveBeenLastCalledWith(client, {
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
});

test('without the service’s choice the plain timeline is read', async () => {
  jest.mocked(readFeed).mockResolvedValue({ results: [] });
  const read = readHomePage({ isPersonalized: false, sort: 'new' });
  await read(client, 'timeline', undefined, { limit: 10 });
  expect(readFeed).toHaveBeenCalledWith(client, 'timeline', undefined, { limit: 10 });
});
