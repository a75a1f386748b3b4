/*
 * Chooses between the item's own recommendations and a category from the shared picker, and
 * renders nothing if the choice has no articles. The picker comes from the parent, so picks
 * outlast this row.
 */
import { useMemo } from 'react';
import { FeedDiscoverCarousel } from '@/components/cards/FeedDiscoverCarousel';
import { convertDiscoverArticleData } from '@/lib/discoverItems';
import { useAppSelector } from '@/store';
import type { ArticlesItem } from '../homeItems';
import { openFromHome } from '../openFromHome';
import { useHomeStyles } from '../homeStyles';
import type { createCategoryPicker } from './createCategoryPicker';

type Props = { item: ArticlesItem; pickCategory: ReturnType<typeof createCategoryPicker> };

/** Carousel of articles that the service recommends. Without recommendations, it shows a category of the discover pages. */
export function ArticlesRow({ item, pickCategory }: Props) {
  const styles = useHomeStyles();
  // Picks are stored by id, so carousels without an id share the pick of the empty id.
  const { id = '', content_type: code, recommended_articles: recommended } = item;
  const newsfeed = useAppSelector(({ discover }) => discover.newsfeed);
  const diseaseTypeCode = useAppSelector(({ user }) => user.diseaseTypeCode);
  const severity = useAppSelector(({ user }) => user.severity);
  // An empty list gives undefined, not an empty category, so that the fallback below applies. The
  // first article names the whole carousel.
  const recommendedCategory = useMemo(() => {
    const [firstArticle] = recommended ?? [];
    if (!recommended || !firstArticle) return undefined;
    const { categoryText, categoryCode } = firstArticle;
    const articles = convertDiscoverArticleData(recommended, {}, { diseaseTypeCode, severity });
    return { categoryText, categoryCode, articles };
  }, [recommended, diseaseTypeCode, severity]);
  // The picker isn't called when there are recommendations, so such a carousel doesn't use up a
  // turn.
  const category = recommendedCategory ?? pickCategory(id, code, newsfeed);

  if (!category?.articles.length) return null;
  return (
    <FeedDiscoverCarousel
      category={category}
      onPress={openFromHome.articleOrPodcast}
      onPressViewAll={openFromHome.category}
      style={styles.carousel}
    />
  );
}
