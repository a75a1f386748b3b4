/*
 * Tests the discover slice from action creator to reducer. Most tests sign in to a test app, queue
 * one response for an endpoint, call a bound action creator and then look at the store. The last
 * one calls the reducer directly, because it compares object identities before and after a single
 * action.
 */
import { deviceStore } from '@/platform/stores/deviceStore';
import { isNetworkError } from '@/platform/request';
import type { DiscoverItem } from '@/lib/discoverItems';
import { discover as reduceDiscover } from './discover';
import { startTestApp, type TestApp } from '../testApp';

let app: TestApp;
beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  // Emptied before the app starts, so that nothing saved by the preceding test can leak into this
  // one.
  await deviceStore.clear();
  app = await startTestApp();
  await app.signIn();
});
afterEach(() => app.stop());

const discover = () => app.store.getState().discover;

test('keeps the playback position when podcasts are fetched again', async () => {
  const episode = { _id: '1', title: 'Sleep', minutes: 2, audioFile: { url: 'sleep.mp3' } };
  await app.mockResponseOnce('/admin/podcasts/adv', { body: { items: [episode] } });
  await app.actions.fetchPodcasts();
  const [podcast] = discover().podcasts.articles;
  // The two minutes of the episode become "02:00", and the position starts at 0 because nothing
  // has been played yet.
  expect(podcast).toMatchObject({ type: 'podcast', time: '02:00', currentTime: 0 });
  const progress = { playedTwentyFivePercent: true, playedFiftyPercent: false };
  const played = { ...podcast, ...progress, playedSeventyFivePercent: false, currentTime: 42 };
  // The empty `date` and `time` are only defaults: `played` is spread last, so the podcast's own
  // values win.
  app.actions.updatePodcastPlaybackInfo({ date: '', time: '', ...played });
  await app.mockResponseOnce('/admin/podcasts/adv', { body: { items: [episode] } });
  await app.actions.fetchPodcasts();
  // The second response holds no position, so 42 can only come from what the reducer remembered
  // about the played podcast.
  expect(discover().podcasts.articles[0]).toMatchObject({ currentTime: 42, ...progress });
});

test('reports a response without a feed, and keeps the stored one', async () => {
  const notify = jest.fn();
  app.overrideService('errorTracker', { notify });
  const articles = [{ link: 'https://example.com/a', title: 'A' }];
  const discoveries = [{ categoryCode: 'news', articles }];
  await app.mockResponseOnce('/legacy/RIZozav/v1/discoveryFeed', {
    body: { data: { discoveries } },
  });
  await app.actions.fetchDiscoverNewsfeed();
  const { newsfeed } = discover();
  expect(newsfeed).toMatchObject([{ categoryCode: 'news', articles: [{ title: 'A' }] }]);

  await app.mockResponseOnce('/legacy/RIZozav/v1/discoveryFeed', { body: {} });
  await app.actions.fetchDiscoverNewsfeed();
  // `toBe` checks for the same array: without a feed, nothing may be dispatched that rebuilds the
  // section list.
  expect(discover().newsfeed).toBe(newsfeed);
  expect(notify).toHaveBeenCalledWith(new Error('Discover feed failed to load'), { response: {} });

  // An empty list is a valid feed, unlike a missing one, so it replaces the stored sections.
  await app.mockResponseOnce('/legacy/RIZozav/v1/discoveryFeed', {
    body: { data: { discoveries: [] } },
  });
  await app.actions.fetchDiscoverNewsfeed();
  expect(discover().newsfeed).toEqual([]);
});

test('fetching categories while offline rejects with a network error', async () => {
  await app.mockResponseOnce('/core/shared/getArticleCategoriesForApp', { offline: true });
  // Turns the rejection into a value that can be inspected. The offline response is used up by
  // this call, so the next one succeeds.
  const failure: unknown = await app.actions.fetchDiscoverCategoryList().catch((error) => error);
  expect(isNetworkError(failure)).toBe(true);
  expect(await app.actions.fetchDiscoverCategoryList()).not.toHaveLength(0);
});

test('saving a playback position changes only that episode', () => {
  const item = (link: string): DiscoverItem => ({ link, date: '', time: '' });
  const podcasts = { nowPlaying: '' as const, played: {}, articles: [] };
  const newsfeed = [{ articles: [item('a')] }, { articles: [item('b'), item('c')] }];
  const before = { newsfeed, categoryNewsfeed: [], categoryList: [], podcasts };
  const flags = {
    playedTwentyFivePercent: false,
    playedFiftyPercent: false,
    playedSeventyFivePercent: false,
  };
  // Saves position 9 for the link and returns the resulting sections. Each call starts from
  // `before`, so the calls don't affect each other.
  const savePosition = (link: string) =>
    reduceDiscover(before, {
      type: 'UPDATE_PODCAST_PLAYBACK_INFO',
      data: { ...item(link), ...flags, currentTime: 9 },
    }).newsfeed;
  // No section has this link, so even the outer array must stay the same object.
  expect(savePosition('elsewhere')).toBe(newsfeed);
  const after = savePosition('c');
  // Only "c" in the second section matches: the first section and the neighbour "b" keep their
  // identity.
  expect(after[0]).toBe(newsfeed[0]);
  expect(after[1]?.articles[0]).toBe(newsfeed[1]?.articles[0]);
  expect(after[1]?.articles[1]).toMatchObject({ link: 'c', currentTime: 9 });
});
