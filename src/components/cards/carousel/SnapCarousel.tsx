import { useRef, useState, type ReactNode } from 'react';
import { Platform, ScrollView, View, type StyleProp, type ViewStyle } from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { CarouselArrows } from './CarouselArrows';

type Props<Item> = {
  /** Spoken before the slides. */
  label: string;
  data: readonly Item[];
  /** Two slides may show the same picture or title: it takes an id. */
  keyOf: (item: Item, index: number) => string;
  renderSlide: (item: Item, index: number) => ReactNode;
  slideWidth: number;
  /** Between two slides. */
  gap: number;
  /** So many slides beyond the one in front are there before they are seen. */
  ahead?: number;
  /** Nothing in the slides can be pressed. The keyboard then moves the row itself. */
  isReadOnly?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** From the edge of the window to the slide in front. */
const inset = 16;

/** A row of slides that comes to rest on one of them. The next one shows at the edge. */
export function SnapCarousel<Item>({
  label,
  data,
  keyOf,
  renderSlide,
  slideWidth,
  gap,
  ahead = 2,
  isReadOnly = false,
  style,
}: Props<Item>) {
  const styles = useStyles();
  const isCalm = useReducedMotion();
  const scroller = useRef<ScrollView>(null);
  const [page, setPage] = useState(0);
  const [furthest, setFurthest] = useState(0);

  const step = slideWidth + gap;
  const reach = (next: number) => {
    setPage(next);
    setFurthest((known) => Math.max(known, next));
  };
  const turnTo = (next: number) => {
    reach(next);
    scroller.current?.scrollTo({ x: next * step, animated: !isCalm });
  };
  return (
    <View style={style}>
      <CarouselArrows page={Math.min(page, data.length - 1)} count={data.length} onTurn={turnTo}>
        <ScrollView
          ref={scroller}
          horizontal
          role="list"
          aria-label={label}
          tabIndex={isReadOnly ? 0 : undefined}
          showsHorizontalScrollIndicator={false}
          // Browsers know paging only: there a page begins where its child does.
          pagingEnabled={Platform.OS === 'web'}
          snapToInterval={step}
          decelerationRate="fast"
          scrollEventThrottle={100}
          onScroll={({ nativeEvent }) => reach(Math.round(nativeEvent.contentOffset.x / step))}
          // Wide enough for the last slide to come to the front.
          contentContainerStyle={{ paddingRight: Math.max(screenWidth - step, 0) }}
        >
          {data.map((item, index) => (
            <View key={keyOf(item, index)} role="listitem" style={[styles.place, { width: step }]}>
              {index <= furthest + ahead && (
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
  place: { height: '100%' }, // all slides are as high as the highest
  slide: { flexGrow: 1, marginLeft: inset },
});
