import type { ArticleCategory } from '@/components/cards/FeedDiscoverCarousel';
import type { MemberProfile } from '@/lib/memberRecords';
import { createCategoryPicks } from './createCategoryPicks';
import { createMemberPicks } from './createMemberPicks';

const members = (count: number) =>
  Array.from({ length: count }, (_, place) => ({ oauthId: String(place) }) as MemberProfile);
const places = (picked: MemberProfile[]) =>
  picked.map(({ oauthId }) => Number(oauthId)).sort((a, b) => a - b);

test.each([
  [25, [0, 10, 0]],
  [100, [0, 10, 20, 30, 40, 50, 60, 70, 80, 0]],
  [7, [0, 0]],
])('of %i members the carousels get ten each, beginning at %j', (count, starts) => {
  const all = members(count);
  const membersFor = createMemberPicks();
  const picked = starts.map((_, item) => membersFor(`carousel-${item}`, all));
  expect(picked.map((list) => places(list)[0])).toEqual(starts);
  expect(new Set(picked.map((list) => list.length))).toEqual(new Set([Math.min(10, count)]));
  expect(membersFor('carousel-1', all)).toBe(picked[1]);
});

test('new members are picked anew, and an empty answer changes nothing', () => {
  const membersFor = createMemberPicks();
  expect(membersFor('a', [])).toEqual([]);
  const former = membersFor('a', members(30));
  expect(membersFor('a', [])).toBe(former);
  expect(membersFor('a', members(30))).not.toBe(former);
});

test('a carousel without articles gets those of its category, else another one’s, and keeps them', () => {
  const category = (categoryCode: string, count: number): ArticleCategory => ({
    categoryCode,
    articles: Array.from({ length: count }, () => ({ date: '', time: '' })),
  });
  const newsfeed = [category('food', 2), category('work', 0), category('rest', 1)];
  const categoryFor = createCategoryPicks();
  expect(categoryFor('a', 'rest', [])).toBeUndefined();
  expect(categoryFor('a', 'rest', newsfeed)).toBe(newsfeed[2]);
  const other = categoryFor('b', 'work', newsfeed);
  expect(newsfeed).toContain(other);
  expect(categoryFor('b', 'food', newsfeed)).toBe(other);
});
