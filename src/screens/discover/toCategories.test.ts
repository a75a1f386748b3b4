import type { ArticleCategoryEntry } from 'quorvane-mendra-core';
import { toCategories } from './toCategories';

const entry = (code: string, displayOrder?: number) =>
  ({ articleCategory: { code, displayOrder }, articleListUrl: `/${code}` }) as ArticleCategoryEntry;

test('categories stand in their order, with the podcasts once and last', () => {
  const given = [
    entry('podcasts', 0),
    entry('food', 2),
    entry('rest'),
    entry('podcasts'),
    entry('podcasts-live', 2),
    entry('work', 1),
  ];
  expect(toCategories(given).map(({ articleListUrl }) => articleListUrl)).toEqual([
    '/rest',
    '/work',
    '/food',
    '/podcasts-live',
    '/podcasts',
  ]);
});
