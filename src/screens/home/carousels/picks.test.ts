/*
 * Tests the two pickers as plain functions, without rendering carousels. Each test creates its own
 * picker, because the picks and the position in the list live in its closure.
 */
import type { ArticleCategory } from '@/components/cards/FeedDiscoverCarousel';
import type { MemberProfile } from '@/lib/memberRecords';
import { createCategoryPicker } from './createCategoryPicker';
import { createMemberPicker } from './createMemberPicker';

/**
 * Ids equal the indexes, so the sorted ids of a shuffled pick reveal where its slice began.
 */
const createMembers = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ oauthId: String(index) }) as MemberProfile);
const getSortedIndexes = (picked: MemberProfile[]) =>
  picked.map(({ oauthId }) => Number(oauthId)).sort((a, b) => a - b);

// A slice must end before the last index, or picking restarts at 0. With 25 members, 10 + 10 is
// within 24, but 20 + 10 isn't. With 7, each carousel gets the whole list.
test.each([
  [25, [0, 10, 0]],
  [100, [0, 10, 20, 30, 40, 50, 60, 70, 80, 0]],
  [7, [0, 0]],
])(
  'with %i members, carousels show up to ten each, starting at the indexes %j',
  (count, starts) => {
    const members = createMembers(count);
    const membersFor = createMemberPicker();
    const picked = starts.map((_, item) => membersFor(`carousel-${item}`, members));
    expect(picked.map((carousel) => getSortedIndexes(carousel)[0])).toEqual(starts);
    expect(new Set(picked.map((carousel) => carousel.length))).toEqual(
      new Set([Math.min(10, count)]),
    );
    expect(membersFor('carousel-1', members)).toBe(picked[1]);
  },
);

test('picks other members when the list changes, and ignores an empty list', () => {
  const membersFor = createMemberPicker();
  expect(membersFor('a', [])).toEqual([]);
  const previousPick = membersFor('a', createMembers(30));
  expect(membersFor('a', [])).toBe(previousPick);
  // Lists are compared by reference, so a new array counts as a change even with equal contents.
  expect(membersFor('a', createMembers(30))).not.toBe(previousPick);
});

test('picks articles from the carousel’s category or another one, and keeps them', () => {
  const createCategory = (categoryCode: string, count: number): ArticleCategory => ({
    categoryCode,
    articles: Array.from({ length: count }, () => ({ date: '', time: '' })),
  });
  const newsfeed = [
    createCategory('food', 2),
    createCategory('work', 0),
    createCategory('rest', 1),
  ];
  const categoryFor = createCategoryPicker();
  // An empty newsfeed stores no pick, so the same carousel can still get its category below.
  expect(categoryFor('a', 'rest', [])).toBeUndefined();
  expect(categoryFor('a', 'rest', newsfeed)).toBe(newsfeed[2]);
  const otherCategory = categoryFor('b', 'work', newsfeed);
  // The starting index is random, so the test can't name the category.
  expect(newsfeed).toContain(otherCategory);
  expect(categoryFor('b', 'food', newsfeed)).toBe(otherCategory);
});
