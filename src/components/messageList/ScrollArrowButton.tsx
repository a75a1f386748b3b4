/*
 * Shows a round arrow button whose direction decides both its accessibility label and which of the
 * two scroll callbacks a press calls. A parent controls visibility and direction through the ref;
 * the component itself never scrolls anything. Visibility and direction are each held twice: as
 * state, which switches touch handling, label and callback at once, and as an animated value,
 * which makes the change gradual on screen.
 */
import { Image } from '@/platform/Image';
import { useImperativeHandle, useState, type Ref } from 'react';
import { Animated, Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { Reachable } from '@/platform/browser/Reachable';
import { useReducedMotion } from '@/platform/reducedMotion';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';
import { useFade } from './useFade';

const { SCROLL_DIRECTION_DOWN: DOWN, SCROLL_DIRECTION_UP: UP } = constants;

export type ScrollDirection = typeof DOWN | typeof UP;

export type ScrollArrowButtonHandle = {
  /** Shows the button. A direction also rotates the arrow. */
  fadeIn: (direction?: ScrollDirection) => void;
  /** Resolves when the button is hidden. */
  fadeOut: () => Promise<unknown>;
  /** Rotates the arrow so that it points down. Doesn't scroll. */
  animateToDown: () => void;
  /** Rotates the arrow so that it points up. Doesn't scroll. */
  animateToUp: () => void;
};

type Props = {
  ref?: Ref<ScrollArrowButtonHandle>;
  initialDirection?: ScrollDirection;
  onPressScrollDown?: () => void;
  onPressScrollUp?: () => void;
  /** Shows a label for new replies below. */
  showNewRepliesIndicator?: boolean;
  /** Overrides the position. */
  style?: StyleProp<ViewStyle>;
};

/** Floating button that scrolls to the end of a long list, or to its top. */
export function ScrollArrowButton({
  ref,
  initialDirection = DOWN,
  onPressScrollDown,
  onPressScrollUp,
  showNewRepliesIndicator = false,
  style,
}: Props) {
  const styles = useStyles();
  const prefersReducedMotion = useReducedMotion();
  const { opacity, fade } = useFade(0);
  const [isVisible, setIsVisible] = useState(false);
  // `initialDirection` counts only on the first render. Later changes of the prop have no effect,
  // so the ref methods are the way to turn the arrow.
  const [direction, setDirection] = useState<ScrollDirection>(initialDirection);
  // The initializer function creates the animated value once and keeps it across renders. 0 means
  // down and 1 means up, as in `rotateTo`.
  const [rotation] = useState(() => new Animated.Value(initialDirection === DOWN ? 0 : 1));

  // The direction switches before the animation ends, so a press while the arrow is still turning
  // already calls the new direction's callback. With reduced motion the duration is 0 and the
  // arrow jumps to its new position.
  const rotateTo = (newDirection: ScrollDirection) => {
    setDirection(newDirection);
    Animated.timing(rotation, {
      toValue: newDirection === DOWN ? 0 : 1,
      duration: prefersReducedMotion ? 0 : 200,
      useNativeDriver: false,
    }).start();
  };
  // Without a dependency list the handle is rebuilt on each render, so its methods use the current
  // motion preference.
  useImperativeHandle(ref, () => ({
    fadeIn(newDirection) {
      // Without an argument the arrow keeps its present direction.
      if (newDirection) rotateTo(newDirection);
      setIsVisible(true);
      void fade(1, 200);
    },
    fadeOut() {
      // Set before the fade, so the button ignores touches while it is still partly visible.
      setIsVisible(false);
      // The promise is returned so that a caller can wait for the end of the fade.
      return fade(0, 150);
    },
    animateToDown: () => rotateTo(DOWN),
    animateToUp: () => rotateTo(UP),
  }));

  const isDown = direction === DOWN;
  // The unrotated image serves as the down arrow. Halfway through a turn the value 0.5 gives 90
  // degrees.
  const rotate = rotation.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });
  return (
    <Reachable when={isVisible}>
      <Animated.View
        aria-hidden={!isVisible}
        style={[styles.container, style, { opacity }, !isVisible && styles.untouchable]}
      >
        <Pressable
          role="button"
          aria-label={isDown ? 'Scroll to the end' : 'Scroll to the top'}
          onPress={isDown ? onPressScrollDown : onPressScrollUp}
          style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        >
          <Animated.View style={{ transform: [{ rotate }] }}>
            <Image source={images.icons.fastScrollArrow} style={styles.arrow} />
          </Animated.View>
        </Pressable>
        {showNewRepliesIndicator && (
          <View style={styles.marker}>
            <QVText maxFontSizeMultiplier={1.3} numberOfLines={1} style={styles.markerText}>
              {strings.groups.newRepliesIndicator}
            </QVText>
          </View>
        )}
      </Animated.View>
    </Reachable>
  );
}

/**
 * The marker starts 38 points above the bottom of the 44 point button, so it overlaps the top 6
 * points. It takes no pointer events, which leaves that strip to the button. Being at least 66
 * wide and aligned right, it extends 22 points or more beyond the button's left edge.
 */
const useStyles = createStyles({
  container: { position: 'absolute', right: 16, bottom: 16 },
  untouchable: { pointerEvents: 'none' },
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
  },
  pressed: { transform: [{ scale: 0.94 }] },
  arrow: { width: 44, height: 44 },
  marker: {
    position: 'absolute',
    bottom: 38,
    right: 0,
    minWidth: 66,
    alignItems: 'center',
    paddingHorizontal: 4,
    paddingVertical: 1,
    borderRadius: 8,
    backgroundColor: '$primary',
    pointerEvents: 'none',
  },
  markerText: { fontFamily: '$fontTitle', fontSize: 10, lineHeight: 14, color: '$lightText' },
});
