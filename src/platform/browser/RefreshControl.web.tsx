import { Image } from '@/platform/Image';
import { useEffect, useEffectEvent, useRef, useState, type PropsWithChildren } from 'react';
import {
  ActivityIndicator,
  Pressable,
  View,
  type GestureResponderEvent,
  type RefreshControlProps,
} from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';

/** How far the list is pulled down until it loads anew. */
const PULL = 72;

/** How far a wheel turns on at the top of the list until it loads anew. */
const WHEEL = 500;

/**
 * The browser knows no pull to refresh. Lists put themselves inside: a finger or the wheel pulls them down as on a
 * phone, and the keyboard finds a button where the phone's indicator would be.
 */
export function RefreshControl({
  refreshing,
  onRefresh,
  style,
  children,
}: PropsWithChildren<RefreshControlProps>) {
  const styles = useStyles();
  const { $grayText, $primary } = useStyleVariables();
  const [isNear, setIsNear] = useState(false);
  const frame = useRef<View>(null);
  const pulledFrom = useRef<number | null>(null);

  const refresh = () => {
    if (!refreshing) onRefresh?.();
  };
  const pulledBy = ({ nativeEvent }: GestureResponderEvent) =>
    pulledFrom.current === null ? 0 : (nativeEvent.touches[0]?.pageY ?? 0) - pulledFrom.current;
  const isAtTop = () =>
    (frame.current as unknown as HTMLElement | null)?.lastElementChild?.scrollTop === 0;

  const pullByWheel = useEffectEvent((turned: number) => {
    setIsNear(turned > WHEEL / 2);
    if (turned > WHEEL) refresh();
  });
  useEffect(() => {
    const element = frame.current as unknown as HTMLElement;
    let turned = 0;
    let isPull: boolean | undefined; // known from the first turn on: rolling up to the top is none
    let pause: ReturnType<typeof setTimeout> | undefined;
    const rest = () => {
      turned = 0;
      isPull = undefined;
      pullByWheel(turned);
    };
    const onWheel = ({ deltaY }: WheelEvent) => {
      isPull ??= deltaY < 0 && isAtTop();
      clearTimeout(pause);
      pause = setTimeout(rest, 300);
      if (!isPull || turned > WHEEL) return;
      turned -= deltaY;
      pullByWheel(turned);
    };
    element.addEventListener('wheel', onWheel, { passive: true });
    return () => {
      clearTimeout(pause);
      element.removeEventListener('wheel', onWheel);
    };
  }, []);

  const start = ({ nativeEvent }: GestureResponderEvent) => {
    pulledFrom.current = isAtTop() ? (nativeEvent.touches[0]?.pageY ?? null) : null;
  };
  const end = () => {
    pulledFrom.current = null;
    if (isNear) refresh();
    setIsNear(false);
  };

  return (
    <View
      ref={frame}
      onTouchStart={start}
      onTouchMove={(event) => setIsNear(pulledBy(event) > PULL)}
      onTouchEnd={end}
      style={[style, styles.frame]}
    >
      <Pressable
        role="button"
        aria-label="Refresh"
        aria-busy={refreshing}
        onPress={refresh}
        onFocus={() => setIsNear(true)}
        onBlur={() => setIsNear(false)}
        style={[styles.button, { opacity: isNear || refreshing ? 1 : 0 }]}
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
    pointerEvents: 'none', // it lies over the first row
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
