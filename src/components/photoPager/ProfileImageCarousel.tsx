/*
 * Puts each entry of `images` on a page of equal width in a horizontal scroll view. The scroll
 * position is the source of truth: swipes and `scrollToPage` both move the view, and its scroll
 * events then update `page`, which highlights a dot and is reported to the parent. Page numbers
 * are indexes into `images`, empty entries included, so the dots, labels and callbacks agree on
 * them.
 */
import { useImperativeHandle, useRef, useState, type ComponentProps, type Ref } from 'react';
import {
  Animated,
  Pressable,
  StyleSheet,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ViewStyle,
  type ScrollViewInstance,
} from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';
import { screenWidth } from '@/resources/device';
import { images as pictures } from '@/resources/images';
import { QVCachedImage } from '../images/QVCachedImage';

/**
 * Pages count from 0, and the number is not checked against the number of images.
 */
export type PagerHandle = { scrollToPage: (page: number) => void };

type AnimatedStyle = ComponentProps<typeof Animated.View>['style'];

type Props = {
  ref?: Ref<PagerHandle>;
  /** URLs or bundled images. Empty entries show the default avatar. */
  images: readonly (string | number | null | undefined)[];
  /** Shows a dot for each image, if there are at least two. */
  showDots?: boolean;
  /** Width of each page. */
  imageWidth?: number;
  /** May be animated, like `transform` and the styles. */
  height?: number | Animated.Value | Animated.AnimatedInterpolation<number>;
  transform?: Animated.WithAnimatedValue<ViewStyle['transform']>;
  /**
   * Applies to the outer view, and `scrollViewStyle` to the scroll view inside it. Both come after
   * `height`, so a height given in them wins.
   */
  style?: AnimatedStyle;
  scrollViewStyle?: AnimatedStyle;
  /** Style of each image. */
  imageStyle?: AnimatedStyle;
  /**
   * Without it the pages are plain images for screen readers, and presses are disabled.
   */
  onPress?: (index: number) => void;
  /**
   * Called with the new page on a change only, not for the first page on mounting.
   */
  onPageChange?: (page: number) => void;
};

/** Horizontal pager that shows one photo at a time. */
export function ProfileImageCarousel({
  ref,
  images,
  showDots = false,
  imageWidth = Math.floor(screenWidth),
  height,
  transform,
  style,
  scrollViewStyle,
  imageStyle,
  onPress,
  onPageChange,
}: Props) {
  const isMotionReduced = useReducedMotion();
  const scrollView = useRef<ScrollViewInstance>(null);
  const [page, setPage] = useState(0);
  // Counts only entries with a photo. Two photos with an empty entry between them give 2, so
  // swiping and dots are on; one photo and an empty entry give 1, so both are off.
  const hasMultipleImages = images.filter(Boolean).length > 1;

  // Has no dependency list, so the handle is renewed after each render and uses the current width
  // and motion setting.
  useImperativeHandle(ref, () => ({
    // Doesn't touch `page`; the scroll events that follow do. For page 2 at a width of 200 it
    // scrolls to 400, at once if motion is reduced.
    scrollToPage: (next) =>
      scrollView.current?.scrollTo({ x: next * imageWidth, animated: !isMotionReduced }),
  }));

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // Rounding moves the change to the middle between two pages. At a width of 200, an offset of
    // 80 is still page 0, while 120 is already page 1.
    const next = Math.round(nativeEvent.contentOffset.x / imageWidth);
    // A single swipe sends many events for the same page. Without this check the parent would be
    // told about each of them.
    if (next === page) return;
    setPage(next);
    onPageChange?.(next);
  };

  // Counts from 1 and includes empty entries, so index 2 of three entries is "Photo 3 of 3".
  const getLabel = (index: number) => `Photo ${index + 1} of ${images.length}`;
  return (
    <Animated.View style={[{ height }, style]}>
      <Animated.ScrollView
        ref={scrollView}
        horizontal
        pagingEnabled
        scrollEnabled={hasMultipleImages}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        style={[{ height }, scrollViewStyle]}
      >
        {images.map((image, index) => (
          <Pressable
            // oxlint-disable-next-line react/no-array-index-key -- the same photo may occur twice
            key={index}
            role={onPress ? 'button' : 'img'}
            aria-label={getLabel(index)}
            disabled={!onPress}
            onPress={() => onPress?.(index)}
            style={styles.page}
          >
            <Animated.View style={[{ width: imageWidth, height, transform }, imageStyle]}>
              <QVCachedImage
                source={image || pictures.profile.defaultProfilePic}
                placeholder={pictures.profile.defaultProfilePic}
                placeholderContentFit="cover"
                contentFit="cover"
                contentPosition={{ top: '35%', left: '50%' }} // faces are usually above the middle
                accessible={false}
                style={StyleSheet.absoluteFill}
              />
            </Animated.View>
          </Pressable>
        ))}
      </Animated.ScrollView>
      {showDots && hasMultipleImages && (
        <View style={styles.dots}>
          {images.map((image, index) =>
            image ? (
              // oxlint-disable-next-line react/no-array-index-key -- the same photo may occur twice
              <View key={index} style={[styles.dot, index === page && styles.currentDot]} />
            ) : null,
          )}
        </View>
      )}
    </Animated.View>
  );
}

/**
 * `page` clips its image, so that one enlarged or moved by `transform` doesn't spill over the
 * neighbouring pages. The row of dots lies over the photos and lets presses and swipes through.
 */
const styles = StyleSheet.create({
  page: { overflow: 'hidden' },
  dots: {
    position: 'absolute',
    right: 0,
    bottom: 25,
    left: 0,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 8,
    pointerEvents: 'none',
  },
  dot: {
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: '#ffffff',
    opacity: 0.5,
    boxShadow: '0 0 3px rgba(0, 0, 0, 0.35)', // visible on light photos too
  },
  currentDot: { opacity: 1 },
});
