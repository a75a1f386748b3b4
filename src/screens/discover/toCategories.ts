import type { ArticleCategoryEntry } from 'quorvane-mendra-core';
import { sortByDisplayOrder } from '@/lib/lists';
import { constants } from '@/resources/constants';
import type { DiscoverCategory } from '@/store';

/** Sorts the categories for the list. All podcasts share one page, so only one podcast category is kept, at the end. */
export function toCategories(entries: ArticleCategoryEntry[]): DiscoverCategory[] {
  const isPodcasts = ({ code }: DiscoverCategory) => code === constants.PODCASTS_CATEGORY;
  const all = entries.map(({ articleCategory, articleListUrl }) => ({
    ...articleCategory,
    articleListUrl,
  }));
  const articles = sortByDisplayOrder(all.filter((category) => !isPodcasts(category)));
  return [...articles, ...all.filter(isPodcasts).slice(0, 1)];
}
