/*
 * Checks how sample data is turned into feeds: a small community is loaded into a store without a
 * server, and its timelines, posts and notifications are read from the state. The community
 * replaces the groups, articles, podcasts and posts of the real seed and keeps the rest.
 */
import { seed } from '../seed';
import type { Seed } from '../seed/types';
import { emptyFeeds, FeedStore, seedFeeds, seedPostId } from './index';
import { groupsIn } from './store/aggregate';
import { idsIn } from './store/contents';

/**
 * In minutes, the unit of `ago`, so `9 * day` is 12960.
 */
const day = 24 * 60;
const community: Seed = {
  ...seed,
  groups: [
    { key: 'tea', title: 'Tea', subtitle: '', picture: '', state: 'ACTIVE' },
    { key: 'news', title: 'News', subtitle: '', picture: '', state: 'READ_ONLY' },
  ],
  articles: [
    {
      slug: 'sleep',
      category: 'wellbeing',
      title: 'Sleep',
      summary: '',
      author: '',
      picture: 'sleep.jpg',
      publishedDaysAgo: 1,
      body: '',
    },
  ],
  podcasts: [],
  posts: [
    {
      key: 'old',
      group: 'tea',
      by: 'ann',
      ago: 9 * day,
      text: 'First cup',
      pinned: 'regular',
      love: ['bea'],
      comments: [
        { by: 'bea', after: 5, text: 'Milk?', replies: [{ by: 'ann', after: 9, text: 'Please' }] },
      ],
    },
    {
      key: 'new',
      group: 'tea',
      by: 'ann',
      ago: 60,
      text: 'Second cup',
      smile: ['bea'],
      article: 'sleep',
    },
  ],
};

function createSeededStore(posts?: number) {
  const state = emptyFeeds();
  const store = new FeedStore(() => state);
  // Members come first, so their timelines exist when the seed adds its groups.
  for (const name of ['ann', 'bea']) store.updateUser(name, { name });
  seedFeeds(store, community, { posts });
  return store;
}

test('adds the sample posts with their comments, reactions and notifications', () => {
  const store = createSeededStore();
  // Newest first: the post from an hour ago, the article from yesterday, then the post from nine
  // days ago.
  const [first, article, last] = idsIn(store.state, 'timeline:bea');
  expect([first, last]).toEqual([seedPostId('new'), seedPostId('old')]);
  expect(store.getPost(article ?? '')).toMatchObject({
    is_moderator_post: true,
    attachments: { og: { title: 'Sleep', images: [{ image: '/files/sleep.jpg' }] } },
  });
  expect(store.getPost(seedPostId('old'))).toMatchObject({
    is_pinned: true,
    feedName: 'Tea',
    reaction_counts: { comment: 1, comment_level2: 1, love: 1 },
  });
  // The smile is on the recent post and still unread; the reactions to the old post count as read.
  expect(
    groupsIn(store.state, 'notification:ann').map(({ verb, is_read }) => [verb, is_read]),
  ).toEqual([
    ['smile', false],
    ['comment', true],
    ['love', true],
  ]);
});

// The community alone fills three places, so 1 requires leaving entries out and 7 requires four
// more. The newest sample post stays on top either way.
test.each([1, 7])('creates a timeline of %d posts', (count) => {
  const { state } = createSeededStore(count);
  expect(idsIn(state, 'timeline:bea')).toHaveLength(count);
  expect(idsIn(state, 'group:tea')[0]).toBe(seedPostId('new'));
});
