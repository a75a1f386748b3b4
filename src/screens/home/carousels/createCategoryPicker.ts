import type { ArticleCategory } from '@/components/cards/FeedDiscoverCarousel';

/**
 * Picks a category for each carousel that has no recommended articles. This is the carousel's own category or, if that has no
 * articles either, the next one of the newsfeed, starting at a random index. A carousel keeps its category.
 */
export function createCategoryPicker() {
  const picks = new Map<string, ArticleCategory>();
  let nextIndex: number | undefined;

  return function pickCategory(
    itemId: string,
    code: string | undefined,
    newsfeed: readonly ArticleCategory[],
  ): ArticleCategory | undefined {
    const existingPick = picks.get(itemId);
    if (existingPick || newsfeed.length === 0) return existingPick;
    nextIndex ??= Math.floor(Math.random() * newsfeed.length);
    const ownCategory = newsfeed.find(({ categoryCode }) => categoryCode === code);
    const category = ownCategory?.articles.length
      ? ownCategory
      : newsfeed[nextIndex % newsfeed.length];
    nextIndex = (nextIndex + 1) % newsfeed.length;
    if (category) picks.set(itemId, category);
    return category;
  };
}
