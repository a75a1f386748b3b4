/*
 * Wraps a list and calls `onRefresh` after a pull by finger, enough upward wheel movement, or a
 * press on the button. Touch, wheel and focus share `isPulled`, which shows the indicator. A
 * finger refreshes on release, the wheel as soon as its distance is reached. Both count only if
 * the gesture begins with the list at its top.
 */
import { Image } from '@/platform/Image';
import { useEffect, useEffectEvent, useRef, useState, type PropsWithChildren } from 'react';
import {
  ActivityIndicator,
  Pressable,
  View,
  type GestureResponderEvent,
  type RefreshControlProps,
  type ViewInstance,
} from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';

/** Finger distance that triggers a refresh. */
const PULL_DISTANCE = 72;

/** Mouse wheel distance that triggers a refresh. */
const WHEEL_DISTANCE = 500;

/**
 * Pull to refresh for browsers, with a finger or the mouse wheel. For keyboard users, the indicator is a button. React Native
 * passes the list as `children`.
 */
export function RefreshControl({
  refreshing,
  onRefresh,
  style,
  children,
}: PropsWithChildren<RefreshControlProps>) {
  const styles = useStyles();
  const { $grayText, $primary } = useStyleVariables();
  const [isPulled, setIsPulled] = useState(false);
  const container = useRef<ViewInstance>(null);
  const startY = useRef<number | null>(null);

  // The single way to `onRefresh`: requests during a running refresh are dropped.
  const refresh = () => {
    if (!refreshing) void onRefresh?.();
  };
  // Stays 0 if the touch began further down the list. From 100 to 180 the distance is 80, which
  // exceeds `PULL_DISTANCE`; moving back to 150 gives 50 and cancels the pull.
  const getPullDistance = ({ nativeEvent }: GestureResponderEvent) =>
    startY.current === null ? 0 : (nativeEvent.touches[0]?.pageY ?? 0) - startY.current;
  // The list must stay the last child, after the button. Without an element, the comparison with 0
  // yields false.
  const isAtTop = () =>
    (container.current as unknown as HTMLElement | null)?.lastElementChild?.scrollTop === 0;

  // An effect event, so that the listener, which is attached once, still sees the current
  // `refreshing` and `onRefresh`.
  const handleWheelPull = useEffectEvent((distance: number) => {
    setIsPulled(distance > WHEEL_DISTANCE / 2);
    if (distance > WHEEL_DISTANCE) refresh();
  });
  useEffect(() => {
    const element = container.current as unknown as HTMLElement;
    let distance = 0;
    let isPull: boolean | undefined; // set by a gesture's first wheel event: scrolling up to the top isn't a pull
    let resetTimer: ReturnType<typeof setTimeout> | undefined;
    const resetGesture = () => {
      distance = 0;
      isPull = undefined;
      handleWheelPull(distance);
    };
    const onWheel = ({ deltaY }: WheelEvent) => {
      // Decided once per gesture, since `??=` keeps a stored false as well.
      isPull ??= deltaY < 0 && isAtTop();
      clearTimeout(resetTimer);
      // Wheels send no end event, so 300 ms without movement ends the gesture.
      resetTimer = setTimeout(resetGesture, 300);
      // Beyond the limit, further events are ignored, so one gesture refreshes once.
      if (!isPull || distance > WHEEL_DISTANCE) return;
      // Scrolling up has a negative `deltaY`. With steps of -100, the indicator appears at 300 and
      // the refresh starts at 600.
      distance -= deltaY;
      handleWheelPull(distance);
    };
    element.addEventListener('wheel', onWheel, { passive: true });
    // A pending timer would otherwise still update the state after unmounting.
    return () => {
      clearTimeout(resetTimer);
      element.removeEventListener('wheel', onWheel);
    };
  }, []);

  const handleTouchStart = ({ nativeEvent }: GestureResponderEvent) => {
    startY.current = isAtTop() ? (nativeEvent.touches[0]?.pageY ?? null) : null;
  };
  const handleTouchEnd = () => {
    startY.current = null;
    // Has to read `isPulled` from the last move, as the touch itself no longer has a position.
    if (isPulled) refresh();
    setIsPulled(false);
  };

  return (
    <View
      ref={container}
      onTouchStart={handleTouchStart}
      onTouchMove={(event) => setIsPulled(getPullDistance(event) > PULL_DISTANCE)}
      onTouchEnd={handleTouchEnd}
      style={[style, styles.frame]}
    >
      <Pressable
        role="button"
        aria-label="Refresh"
        aria-busy={refreshing}
        onPress={refresh}
        onFocus={() => setIsPulled(true)}
        onBlur={() => setIsPulled(false)}
        style={[styles.button, { opacity: isPulled || refreshing ? 1 : 0 }]}
      >
        <View style={styles.circle}>
          {refreshing ? (
            <ActivityIndicator size="small" color={$primary} />
          ) : (
            <Image source={icon} tintColor={$grayText} style={styles.icon} />
          )}
        </View>
      </Pressable>
      {children}
    </View>
  );
}

const icon: number = require('../../../assets/icons/arrow-clockwise.svg');

const useStyles = createStyles({
  frame: { overflow: 'hidden' },
  button: {
    position: 'absolute',
    top: 4,
    alignSelf: 'center',
    padding: 4,
    zIndex: 1,
    pointerEvents: 'none', // overlaps the first row, which must stay tappable
  },
  circle: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: '$modalContent',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
  },
  icon: { width: 20, height: 20 },
});
