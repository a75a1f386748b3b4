/*
 * Checks how `toCategories` sorts and merges entries, by comparing their URLs.
 */
import type { ArticleCategoryEntry } from 'quorvane-mendra-core';
import { toCategories } from './toCategories';

const entry = (code: string, displayOrder?: number) =>
  ({ articleCategory: { code, displayOrder }, articleListUrl: `/${code}` }) as ArticleCategoryEntry;

test('sorts categories by their order, with a single podcast category at the end', () => {
  // The first 'podcasts' has order 0 and still ends up last. 'food' and 'podcasts-live' share
  // order 2 and keep their input order.
  const entries = [
    entry('podcasts', 0),
    entry('food', 2),
    entry('rest'),
    entry('podcasts'),
    entry('podcasts-live', 2),
    entry('work', 1),
  ];
  expect(toCategories(entries).map(({ articleListUrl }) => articleListUrl)).toEqual([
    '/rest',
    '/work',
    '/food',
    '/podcasts-live',
    '/podcasts',
  ]);
});
