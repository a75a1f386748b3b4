import type { ArticleCategory } from '@/components/cards/FeedDiscoverCarousel';

/**
 * For a carousel that brings no articles: those of its category, or of any other one, each in its turn. It keeps what it
 * was given once.
 */
export function createCategoryPicks() {
  const picks = new Map<string, ArticleCategory>();
  let next: number | undefined;

  return function categoryFor(
    itemId: string,
    code: string | undefined,
    newsfeed: readonly ArticleCategory[],
  ): ArticleCategory | undefined {
    const known = picks.get(itemId);
    if (known || newsfeed.length === 0) return known;
    next ??= Math.floor(Math.random() * newsfeed.length);
    const own = newsfeed.find(({ categoryCode }) => categoryCode === code);
    const picked = own?.articles.length ? own : newsfeed[next % newsfeed.length];
    next = (next + 1) % newsfeed.length;
    if (picked) picks.set(itemId, picked);
    return picked;
  };
}
