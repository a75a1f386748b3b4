/*
 * Connects a list of feed articles to SnapCarousel by supplying the keys, the slide size and a
 * DiscoverLargeRow for each slide. Scrolling and delayed rendering are left to the carousel.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { SnapCarousel } from './carousel/SnapCarousel';
import { DiscoverLargeRow } from './DiscoverLargeRow';
import type { FeedArticle, OnLongPressArticle, OnPressArticle } from './feedArticle';

type Props = {
  label?: string;
  data: readonly FeedArticle[];
  onPress?: OnPressArticle;
  onLongPress?: OnLongPressArticle;
  style?: StyleProp<ViewStyle>;
};

/**
 * Lets the next slide show at the edge. In a window of 390 points, a slide is 350 wide and the
 * step is 360, so the next one starts at 376 and 14 points of it are visible.
 */
const slideWidth = screenWidth - 40;

/** Carousel of articles. */
export function DiscoverHeaderSwiper({ label = '', data, onPress, onLongPress, style }: Props) {
  const styles = useStyles();
  return (
    <SnapCarousel
      label={label}
      data={data}
      keyExtractor={({ id, link }, index) => id || link || String(index)}
      renderSlide={(article) => (
        <DiscoverLargeRow
          item={article}
          onPress={onPress}
          onLongPress={onLongPress}
          style={styles.slide}
        />
      )}
      slideWidth={slideWidth}
      gap={10}
      style={style}
    />
  );
}

/**
 * The zero margin overrides the 18 points of DiscoverLargeRow, since the carousel spaces the
 * slides itself.
 */
const useStyles = createStyles({
  slide: {
    // About the height of a slide with a two-line title. Slides with a shorter title get the same height.
    minHeight: Math.round((slideWidth * 9) / 16) + 125,
    marginHorizontal: 0,
    paddingBottom: 16,
  },
});
