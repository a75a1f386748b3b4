/*
 * Shows the heading of a category and a button for viewing all of it, above a carousel of its
 * articles. The number of articles only limits the carousel: the button hands over the complete
 * category. Presses on articles go through DiscoverHeaderSwiper to the caller's handlers.
 */
import { memo } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';
import { DiscoverHeaderSwiper } from './DiscoverHeaderSwiper';
import type { FeedArticle, OnLongPressArticle, OnPressArticle } from './feedArticle';

export type ArticleCategory = {
  /**
   * Not read here, but available to onPressViewAll, which gets the whole object.
   */
  categoryCode?: string;
  categoryText?: string;
  articles: readonly FeedArticle[];
};

type Props = {
  category?: ArticleCategory;
  /** 0 shows all articles. */
  numberOfArticles?: number;
  onPress?: OnPressArticle;
  onLongPress?: OnLongPressArticle;
  /**
   * Not called while the category is undefined.
   */
  onPressViewAll?: (category: ArticleCategory) => void;
  style?: StyleProp<ViewStyle>;
};

/** Carousel with the articles of one category. */
export const FeedDiscoverCarousel = memo(function FeedDiscoverCarousel({
  category,
  numberOfArticles = 0,
  onPress,
  onLongPress,
  onPressViewAll,
  style,
}: Props) {
  const styles = useStyles();
  // Without a category, the header still renders, with an empty heading, and the carousel gets an
  // empty list.
  const { categoryText, articles = [] } = category ?? {};
  // Joining only the texts that exist keeps a dangling colon out of the button's accessible name
  // when the category has no text. A limit above the number of articles shows them all, because
  // slice stops at the end of the list.
  return (
    <View style={style}>
      <View style={styles.header}>
        <QVText role="heading" style={styles.heading}>
          {categoryText}
        </QVText>
        <Pressable
          role="button"
          aria-label={[strings.labels.viewAll, categoryText].filter(Boolean).join(': ')}
          onPress={() => category && onPressViewAll?.(category)}
          style={({ pressed }) => [styles.viewAll, pressed && styles.pressed]}
        >
          <QVText style={styles.viewAllText}>{strings.labels.viewAll}</QVText>
        </Pressable>
      </View>
      <DiscoverHeaderSwiper
        label={categoryText}
        data={numberOfArticles > 0 ? articles.slice(0, numberOfArticles) : articles}
        onPress={onPress}
        onLongPress={onLongPress}
      />
    </View>
  );
});

/**
 * A long heading shrinks and wraps instead of pushing the button out of the row. The right padding
 * of 8 and the button's own 8 add up to the 16 on the left.
 */
const useStyles = createStyles({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    marginBottom: 4,
    paddingLeft: 16,
    paddingRight: 8,
  },
  heading: { flexShrink: 1, fontFamily: '$fontPrimaryMedium', fontSize: 18, lineHeight: 24 },
  viewAll: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 8, borderRadius: 8 },
  pressed: { backgroundColor: '$grayLightBackground' },
  viewAllText: { fontFamily: '$fontPrimaryMedium', fontSize: 14, color: '$primary' },
});
