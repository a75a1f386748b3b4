import { useRef, useState } from 'react';
import { Animated, Platform, type GestureResponderEvent, type ViewProps } from 'react-native';
import { ignoreNextClick } from './ignoreNextClick';

/** The finger moves this many times as far as the row. */
const FRICTION = 1.5;
/** When released beyond this distance, the row opens completely. */
const OPEN_THRESHOLD = 40;
/** Smaller movements count as a tap. */
const MIN_SWIPE = 10;
const DURATION_MS = 200;

/**
 * Swipe gesture that slides a row to the left by up to `width`. The animated `offset` is only created at the first touch,
 * because most rows of a list are never touched.
 */
export function useSlide(width: number, isDisabled: boolean) {
  const [offset, setOffset] = useState<Animated.Value>();
  const restingOffset = useRef(0);
  const touchStart = useRef({ x: 0, y: 0 });
  const isSwiped = useRef(false);

  const slideTo = (target: number) => {
    const animatedOffset = offset ?? new Animated.Value(0);
    if (!offset) setOffset(animatedOffset);
    restingOffset.current = target;
    if (target === 0) isSwiped.current = false;
    Animated.timing(animatedOffset, {
      toValue: target,
      duration: DURATION_MS,
      useNativeDriver: Platform.OS !== 'web',
    }).start();
  };
  const open = () => restingOffset.current === 0 && slideTo(-width);
  const close = () => restingOffset.current !== 0 && slideTo(0);

  const getMovement = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => ({
    horizontal: pageX - touchStart.current.x,
    vertical: pageY - touchStart.current.y,
  });
  const getOffset = (event: GestureResponderEvent) =>
    Math.min(0, Math.max(-width, restingOffset.current + getMovement(event).horizontal / FRICTION));

  const handlers: ViewProps = {
    // Content of a closed row can be tapped. If the row is open, a tap closes it.
    onStartShouldSetResponderCapture({ nativeEvent: { pageX: x, pageY: y } }) {
      touchStart.current = { x, y };
      if (!offset && !isDisabled) setOffset(new Animated.Value(0));
      return restingOffset.current !== 0;
    },
    onMoveShouldSetResponderCapture(event) {
      const { horizontal, vertical } = getMovement(event);
      return (
        !isDisabled && Math.abs(horizontal) > MIN_SWIPE && Math.abs(horizontal) > Math.abs(vertical)
      );
    },
    onResponderGrant: () => true, // on Android, keeps the list from scrolling when the finger drifts up or down
    onResponderTerminationRequest: () => false,
    onResponderMove: (event) => offset?.setValue(getOffset(event)),
    onResponderRelease(event) {
      ignoreNextClick();
      const { horizontal } = getMovement(event);
      const isTap = Math.abs(horizontal) <= MIN_SWIPE;
      const isOpening =
        restingOffset.current === 0 ? horizontal < -OPEN_THRESHOLD : horizontal < OPEN_THRESHOLD;
      isSwiped.current = isOpening && !isTap;
      slideTo(isSwiped.current ? -width : 0);
    },
    onResponderTerminate: () => slideTo(restingOffset.current),
  };
  return {
    offset,
    handlers,
    open,
    close,
    /** Returns whether the row was opened by a swipe, not by `open`. */
    isSwipedOpen: () => isSwiped.current,
  };
}
