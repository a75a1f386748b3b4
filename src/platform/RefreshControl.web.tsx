import { Image } from 'expo-image';
import { useRef, useState, type PropsWithChildren } from 'react';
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

/** A finger that only passes over the hidden button must not press it. */
const hasMouse = (): boolean => window.matchMedia('(hover: hover)').matches;

/**
 * The browser knows no pull to refresh. Lists put themselves inside: a finger pulls them down as on a phone, and a mouse
 * or the keyboard finds a button where the phone's indicator would be.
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
  const start = ({ nativeEvent }: GestureResponderEvent) => {
    const list = (frame.current as unknown as HTMLElement | null)?.firstElementChild;
    pulledFrom.current = list?.scrollTop === 0 ? (nativeEvent.touches[0]?.pageY ?? null) : null;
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
      {children}
      <Pressable
        role="button"
        aria-label="Refresh"
        aria-busy={refreshing}
        onPress={refresh}
        onHoverIn={() => setIsNear(true)}
        onHoverOut={() => setIsNear(false)}
        onFocus={() => setIsNear(true)}
        onBlur={() => setIsNear(false)}
        style={[
          styles.button,
          { opacity: isNear || refreshing ? 1 : 0, pointerEvents: hasMouse() ? 'auto' : 'none' },
        ]}
      >
        <View style={styles.circle}>
          {refreshing ? (
            <ActivityIndicator size="small" color={$primary} />
          ) : (
            <Image source={icon} tintColor={$grayText} style={styles.icon} />
          )}
        </View>
      </Pressable>
    </View>
  );
}

const icon: number = require('@phosphor-icons/core/regular/arrow-clockwise.svg');

const useStyles = createStyles({
  frame: { overflow: 'hidden' },
  button: { position: 'absolute', top: 4, alignSelf: 'center', padding: 4, zIndex: 1 },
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
