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
  /** By kind: the member's own reactions, or the id of one. */
  own_reactions?: Readonly<Record<string, { length: number } | null | undefined>> | null;
  reactionCounts?: ReactionCounts | null;
  inactiveIcon: ImageProps['source'];
  /** Only what can be switched on has one. */
  activeIcon?: ImageProps['source'];
  labelSingle?: string;
  labelPlural?: string;
  /** When it gives back a promise, the button looks until then as it will afterwards, only paler. */
  onPress: (kind: string, wasActive: boolean) => Promise<unknown> | void;
}

const isWeb = Platform.OS === 'web';

const bounce = (scale: Animated.Value) => {
  const easing = Easing.out(Easing.quad);
  const to = (toValue: number, duration: number) =>
    Animated.timing(scale, { toValue, duration, easing, useNativeDriver: !isWeb });
  Animated.sequence([to(1.35, 130), to(1, 170)]).start();
};

/** One icon of the row under a post. */
export function ReactionToggleButton({
  kind,
  'aria-label': name,
  own_reactions: own,
  reactionCounts,
  inactiveIcon,
  activeIcon,
  labelSingle = '',
  labelPlural = '',
  onPress,
}: Props) {
  const styles = useStyles();
  const isCalm = useReducedMotion();
  const [scale] = useState(() => new Animated.Value(1));
  const [isWaiting, setIsWaiting] = useState(false);
  const isActive = Boolean(own?.[kind]?.length);
  const looksActive = isActive !== isWaiting;
  const label = reactionCounts?.[kind] === 1 ? labelSingle : labelPlural;

  const press = () => {
    if (isWaiting) return;
    const outcome = onPress(kind, isActive);
    if (!outcome) return;
    setIsWaiting(true);
    if (!isActive && !isCalm) bounce(scale);
    const end = () => setIsWaiting(false);
    outcome.then(end, end);
  };
  return (
    <View {...qvTestID(testIds.REACTIONS_BUTTON_CONTAINER)} accessible={false}>
      <Pressable
        role="button"
        aria-label={name}
        aria-busy={isWaiting}
        {...(activeIcon && { [isWeb ? 'aria-pressed' : 'aria-selected']: isActive })}
        onPress={press}
        style={styles.button}
        {...qvTestID(`reactions.button.${kind}`)}
      >
        {({ pressed }) => (
          <>
            <View style={[styles.ground, pressed && styles.pressed]}>
              <Animated.View style={{ transform: [{ scale }], opacity: isWaiting ? 0.5 : 1 }}>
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

const useStyles = createStyles({
  button: { flexDirection: 'row', alignItems: 'center', minWidth: 48, minHeight: 44 },
  // The icon stands 8 from the edge of what can be touched, and 32 from the next one.
  ground: {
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
