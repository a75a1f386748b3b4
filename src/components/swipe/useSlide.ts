import { useRef, useState } from 'react';
import { Animated, Platform, type GestureResponderEvent, type ViewProps } from 'react-native';
import { swallowClick } from './swallowClick';

/** The row moves so much less than the finger. */
const FRICTION = 1.5;
/** Further than this it opens by itself. */
const THRESHOLD = 40;
/** Less is no slide yet. */
const SMALLEST = 10;
const DURATION = 200;

/** Slides something to the left until `width` of what lies under it is seen. Nothing is set up before the first touch. */
export function useSlide(width: number, isOff: boolean) {
  const [offset, setOffset] = useState<Animated.Value>();
  const rest = useRef(0);
  const touch = useRef({ x: 0, y: 0 });
  const isSwiped = useRef(false);

  const slideTo = (place: number) => {
    const moved = offset ?? new Animated.Value(0);
    if (!offset) setOffset(moved);
    rest.current = place;
    if (place === 0) isSwiped.current = false;
    Animated.timing(moved, {
      toValue: place,
      duration: DURATION,
      useNativeDriver: Platform.OS !== 'web',
    }).start();
  };
  const open = () => rest.current === 0 && slideTo(-width);
  const close = () => rest.current !== 0 && slideTo(0);

  const movedBy = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => ({
    across: pageX - touch.current.x,
    along: pageY - touch.current.y,
  });
  const placeAt = (event: GestureResponderEvent) =>
    Math.min(0, Math.max(-width, rest.current + movedBy(event).across / FRICTION));

  const handlers: ViewProps = {
    // What is under the finger may be pressed, unless the row is open: then a press closes it.
    onStartShouldSetResponderCapture({ nativeEvent: { pageX: x, pageY: y } }) {
      touch.current = { x, y };
      if (!offset && !isOff) setOffset(new Animated.Value(0));
      return rest.current !== 0;
    },
    onMoveShouldSetResponderCapture(event) {
      const { across, along } = movedBy(event);
      return !isOff && Math.abs(across) > SMALLEST && Math.abs(across) > Math.abs(along);
    },
    onResponderTerminationRequest: () => false,
    onResponderMove: (event) => offset?.setValue(placeAt(event)),
    onResponderRelease(event) {
      swallowClick();
      const { across } = movedBy(event);
      const isPress = Math.abs(across) <= SMALLEST;
      const isOpening = rest.current === 0 ? across < -THRESHOLD : across < THRESHOLD;
      isSwiped.current = isOpening && !isPress;
      slideTo(isSwiped.current ? -width : 0);
    },
    onResponderTerminate: () => slideTo(rest.current),
  };
  return {
    offset,
    handlers,
    open,
    close,
    /** Whether a swipe opened it, not `open`. */
    isSwipedOpen: () => isSwiped.current,
  };
}
