import { useRef, useState, type ReactNode } from 'react';
import {
  Platform,
  ScrollView,
  View,
  type StyleProp,
  type ViewStyle,
  type ScrollViewInstance,
} from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { CarouselArrows } from './CarouselArrows';

type Props<Item> = {
  /** Accessible name of the list. */
  label: string;
  data: readonly Item[];
  /** Returns a unique key, such as an id. Titles and image URLs aren't unique. */
  keyExtractor: (item: Item, index: number) => string;
  renderSlide: (item: Item, index: number) => ReactNode;
  slideWidth: number;
  /** Space between two slides. */
  gap: number;
  /** Number of slides to render ahead of the furthest one that the member has reached. */
  preloadCount?: number;
  /** Whether the slides contain nothing to press. The list is then focusable, so that arrow keys scroll it. */
  isReadOnly?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** Distance between the edge of the window and the front slide. */
const inset = 16;

/** Horizontal list that snaps to its slides. The next slide is partly visible at the edge. */
export function SnapCarousel<Item>({
  label,
  data,
  keyExtractor,
  renderSlide,
  slideWidth,
  gap,
  preloadCount = 2,
  isReadOnly = false,
  style,
}: Props<Item>) {
  const styles = useStyles();
  const isMotionReduced = useReducedMotion();
  const scrollView = useRef<ScrollViewInstance>(null);
  const [page, setPage] = useState(0);
  const [furthestPage, setFurthestPage] = useState(0);

  const step = slideWidth + gap;
  const handlePageReached = (next: number) => {
    setPage(next);
    setFurthestPage((previous) => Math.max(previous, next));
  };
  const scrollToPage = (next: number) => {
    handlePageReached(next);
    scrollView.current?.scrollTo({ x: next * step, animated: !isMotionReduced });
  };
  return (
    <View style={style}>
      <CarouselArrows
        page={Math.min(page, data.length - 1)}
        pageCount={data.length}
        onChangePage={scrollToPage}
      >
        <ScrollView
          ref={scrollView}
          horizontal
          role="list"
          aria-label={label}
          tabIndex={isReadOnly ? 0 : undefined}
          showsHorizontalScrollIndicator={false}
          // Browsers don't support `snapToInterval`. With paging, they snap to the start of each slide.
          pagingEnabled={Platform.OS === 'web'}
          snapToInterval={step}
          decelerationRate="fast"
          scrollEventThrottle={100}
          onScroll={({ nativeEvent }) =>
            handlePageReached(Math.round(nativeEvent.contentOffset.x / step))
          }
          // Lets the last slide scroll to the front.
          contentContainerStyle={{ paddingRight: Math.max(screenWidth - step, 0) }}
        >
          {data.map((item, index) => (
            <View
              key={keyExtractor(item, index)}
              role="listitem"
              style={[styles.listItem, { width: step }]}
            >
              {index <= furthestPage + preloadCount && (
                <View style={[styles.slide, { width: slideWidth }]}>
                  {renderSlide(item, index)}
                </View>
              )}
            </View>
          ))}
        </ScrollView>
      </CarouselArrows>
    </View>
  );
}

const useStyles = createStyles({
  listItem: { height: '100%' }, // all slides get the height of the tallest one
  slide: { flexGrow: 1, marginLeft: inset },
});
