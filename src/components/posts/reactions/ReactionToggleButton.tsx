/*
 * Renders an icon button with an optional label, for reactions that can be switched on and off as
 * well as for plain actions. Whether it is on comes from the parent's `own_reactions`; the button
 * itself only remembers that a request is pending. During that time it shows the opposite state,
 * and afterwards the props decide again, so the parent must update the record before its promise
 * settles.
 */
import type { ImageProps } from '@/platform/Image';
import { useState } from 'react';
import { Animated, Easing, Platform, Pressable, View } from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import type { ReactionCounts } from '@/services/feeds/types';

interface Props {
  /** "love", "chat", "bookmarkPost", "bookmarkComment" or "share". */
  kind: string;
  'aria-label': string;
  /** The member's own reactions by kind: an array, or the id of a single one. */
  own_reactions?: Readonly<Record<string, { length: number } | null | undefined>> | null;
  reactionCounts?: ReactionCounts | null;
  inactiveIcon: ImageProps['source'];
  /** Only for buttons that can be switched on. */
  activeIcon?: ImageProps['source'];
  labelSingle?: string;
  labelPlural?: string;
  /** While a returned promise is pending, the button already shows the new state, but faded. */
  onPress: (kind: string, wasActive: boolean) => Promise<unknown> | void;
}

const isWeb = Platform.OS === 'web';

/**
 * Grows the icon to 1.35 times its size in 130 ms and shrinks it back in 170 ms. Browsers have no
 * native animation driver.
 */
const bounce = (scale: Animated.Value) => {
  const easing = Easing.out(Easing.poly(2));
  const to = (toValue: number, duration: number) =>
    Animated.timing(scale, { toValue, duration, easing, useNativeDriver: !isWeb });
  Animated.sequence([to(1.35, 130), to(1, 170)]).start();
};

/** Icon button in the row below a post. */
export function ReactionToggleButton({
  kind,
  'aria-label': ariaLabel,
  own_reactions: ownReactions,
  reactionCounts,
  inactiveIcon,
  activeIcon,
  labelSingle = '',
  labelPlural = '',
  onPress,
}: Props) {
  const styles = useStyles();
  const prefersReducedMotion = useReducedMotion();
  // Kept in state so that every render uses the same value; a new one would cut off a running
  // animation.
  const [scale] = useState(() => new Animated.Value(1));
  const [isPending, setIsPending] = useState(false);
  // `length` works for an array as well as for an id. An empty array, null and a missing kind all
  // count as off.
  const isActive = Boolean(ownReactions?.[kind]?.length);
  // Flips the state while pending: off and pending looks on, on and pending looks off.
  const looksActive = isActive !== isPending;
  // The singular is for a count of exactly 1; zero and unknown counts get the plural.
  const label = reactionCounts?.[kind] === 1 ? labelSingle : labelPlural;

  const handlePress = () => {
    if (isPending) return;
    const request = onPress(kind, isActive);
    // Actions that return nothing, such as replying, never make the button busy.
    if (!request) return;
    setIsPending(true);
    // `isActive` is still the state before the tap, so only switching on bounces.
    if (!isActive && !prefersReducedMotion) bounce(scale);
    const finish = () => setIsPending(false);
    // Also handles a rejection. The props are then unchanged, and the icon falls back to its
    // earlier look.
    request.then(finish, finish);
  };
  return (
    <View {...qvTestID(testIds.REACTIONS_BUTTON_CONTAINER)} accessible={false}>
      <Pressable
        role="button"
        aria-label={ariaLabel}
        aria-busy={isPending}
        // React Native doesn't support `aria-pressed`.
        {...(activeIcon && { [isWeb ? 'aria-pressed' : 'aria-selected']: isActive })}
        onPress={handlePress}
        style={styles.button}
        {...qvTestID(`${testIds.REACTIONS_BUTTON}.${kind}`)}
      >
        {({ pressed }) => (
          <>
            <View style={[styles.iconBackground, pressed && styles.pressed]}>
              <Animated.View style={{ transform: [{ scale }], opacity: isPending ? 0.5 : 1 }}>
                <QVCachedImage
                  source={looksActive && activeIcon ? activeIcon : inactiveIcon}
                  contentFit="contain"
                  transition={0}
                  accessible={false}
                  style={styles.icon}
                />
              </Animated.View>
            </View>
            {label ? (
              <QVText style={[styles.label, isActive && styles.active]}>{label}</QVText>
            ) : null}
          </>
        )}
      </Pressable>
    </View>
  );
}

/**
 * The 16 point icon has 10 points around it in the circle of 36, and the margin of -2 leaves 8 on
 * the left. A button of 48 has 24 left on the right, which with the next 8 makes 32.
 */
const useStyles = createStyles({
  button: { flexDirection: 'row', alignItems: 'center', minWidth: 48, minHeight: 44 },
  // The icon is 8 points from the edge of the touch target, and 32 from the next icon.
  iconBackground: {
    width: 36,
    height: 36,
    marginLeft: -2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  icon: { width: 16, height: 16 },
  label: { fontSize: 12, lineHeight: 16, color: '$feedHeaderSecondaryText' },
  active: { color: '$defaultText' },
});
