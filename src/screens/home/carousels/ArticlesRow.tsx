import { useMemo } from 'react';
import { FeedDiscoverCarousel } from '@/components/cards/FeedDiscoverCarousel';
import { convertDiscoverArticleData } from '@/lib/discoverItems';
import { useAppSelector } from '@/store';
import type { ArticlesItem } from '../homeItems';
import { openFromHome } from '../openFromHome';
import { useHomeStyles } from '../homeStyles';
import type { createCategoryPicks } from './createCategoryPicks';

type Props = { item: ArticlesItem; categoryFor: ReturnType<typeof createCategoryPicks> };

/** Articles that the service recommends, else some of those that the discover pages show. */
export function ArticlesRow({ item, categoryFor }: Props) {
  const styles = useHomeStyles();
  const { id = '', content_type: code, recommended_articles: recommended } = item;
  const newsfeed = useAppSelector(({ discover }) => discover.newsfeed);
  const diseaseTypeCode = useAppSelector(({ user }) => user.diseaseTypeCode);
  const severity = useAppSelector(({ user }) => user.severity);
  const own = useMemo(() => {
    const [first] = recommended ?? [];
    if (!recommended || !first) return undefined;
    const { categoryText, categoryCode } = first;
    const articles = convertDiscoverArticleData(recommended, {}, { diseaseTypeCode, severity });
    return { categoryText, categoryCode, articles };
  }, [recommended, diseaseTypeCode, severity]);
  const category = own ?? categoryFor(id, code, newsfeed);

  if (!category?.articles.length) return null;
  return (
    <FeedDiscoverCarousel
      category={category}
      onPress={openFromHome.article}
      onPressViewAll={openFromHome.category}
      style={styles.carousel}
    />
  );
}
