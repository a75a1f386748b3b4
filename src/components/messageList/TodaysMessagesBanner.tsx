/*
 * Shows a pill with a count as soon as it mounts, reports that to the parent, and hides it after
 * ten seconds or earlier on a press of either button. Each of these ways goes through `hide`,
 * which sets `isHidden` and fades `opacity`; the vertical position is derived from that same
 * value, so both move together. Once hidden, the banner stays so until it is mounted again, since
 * nothing resets `isHidden`.
 */
import { Image } from '@/platform/Image';
import { useEffect, useEffectEvent, useState } from 'react';
import { Animated, Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { Reachable } from '@/platform/browser/Reachable';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';
import { BarCloseButton } from './BarCloseButton';
import { useFade } from './useFade';

type Props = {
  todaysMessageCount: number;
  /** Scrolls to the first post of today. */
  onPress?: () => void;
  /** Stores that the banner was shown today. */
  setTodaysMessagesFlag?: () => void;
  style?: StyleProp<ViewStyle>;
};

const VISIBLE_DURATION_MS = 10_000;
/** Vertical offset that moves the banner out of the list. */
const HIDDEN_OFFSET = -40;

/** Banner above a group's posts with the number of today's posts. It hides after a while. */
export function TodaysMessagesBanner({
  todaysMessageCount,
  onPress,
  setTodaysMessagesFlag,
  style,
}: Props) {
  const styles = useStyles();
  const { $lightText } = useStyleVariables();
  // Starts at 1, so the banner is there from the first frame without fading in.
  const { opacity, fade } = useFade(1);
  const [isHidden, setIsHidden] = useState(false);

  // The state is set first, so the banner stops taking touches while it fades. Hiding early
  // doesn't cancel the timer, which then calls this again with the same target values.
  const hide = () => {
    setIsHidden(true);
    void fade(0, 500, 50);
  };
  // Effect events read the props of the latest render, so the effect below can keep its empty
  // dependency list.
  const markAsShown = useEffectEvent(() => setTodaysMessagesFlag?.());
  const autoHide = useEffectEvent(hide);
  // Runs on mount only: a changed count neither reports the banner again nor restarts the ten
  // seconds. The cleanup stops the timer if the banner unmounts before it fires.
  useEffect(() => {
    markAsShown();
    const timer = setTimeout(() => autoHide(), VISIBLE_DURATION_MS);
    return () => clearTimeout(timer);
  }, []);

  // At an opacity of 0.5 the banner is shifted by -20, half of the hidden offset.
  const offsetY = opacity.interpolate({ inputRange: [0, 1], outputRange: [HIDDEN_OFFSET, 0] });
  return (
    <Reachable when={!isHidden}>
      <Animated.View
        aria-hidden={isHidden}
        style={[
          styles.pill,
          style,
          { opacity, transform: [{ translateY: offsetY }] },
          isHidden && styles.untouchable,
        ]}
      >
        <Pressable
          role="button"
          disabled={!onPress}
          onPress={() => {
            // The main part is disabled without `onPress`, so in that case only the close button
            // or the timer hides the banner.
            onPress?.();
            hide();
          }}
          style={styles.main}
        >
          <Image source={images.icons.arrowUp} tintColor={$lightText} style={styles.arrow} />
          <QVText style={styles.text}>
            {todaysMessageCount} {strings.messages.newMessagesToday}
          </QVText>
        </Pressable>
        <BarCloseButton onPress={hide} />
      </Animated.View>
    </Reachable>
  );
}

/**
 * `main` grows into the width that the close button leaves, so a tap anywhere else on the pill
 * counts as a press on the text.
 */
const useStyles = createStyles({
  pill: {
    position: 'absolute',
    top: 8,
    left: 16,
    right: 16,
    zIndex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 22,
    backgroundColor: '$buttonPrimary',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
  },
  untouchable: { pointerEvents: 'none' },
  main: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 44,
    paddingLeft: 16,
    paddingVertical: 8,
  },
  arrow: { width: 20, height: 20 },
  text: {
    flex: 1,
    fontFamily: '$fontPrimaryMedium',
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: '$lightText',
  },
});
