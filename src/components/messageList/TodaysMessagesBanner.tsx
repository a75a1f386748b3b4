import { Image } from '@/platform/Image';
import { useEffect, useEffectEvent, useState } from 'react';
import { Animated, Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';
import { PillCross } from './PillCross';
import { useFade } from './useFade';

type Props = {
  todaysMessageCount: number;
  /** Leads to where today begins. */
  onPress?: () => void;
  /** Remembers that it was shown today. */
  setTodaysMessagesFlag?: () => void;
  style?: StyleProp<ViewStyle>;
};

const SHOWN_FOR = 10_000;
/** Far enough up for it to be out of the list. */
const OUT_OF_SIGHT = -40;

/** Says at the top of a group how much is new today. It goes by itself. */
export function TodaysMessagesBanner({
  todaysMessageCount,
  onPress,
  setTodaysMessagesFlag,
  style,
}: Props) {
  const styles = useStyles();
  const { $lightText } = useStyleVariables();
  const { opacity, fade } = useFade(1);
  const [isGone, setIsGone] = useState(false);

  const hide = () => {
    setIsGone(true);
    void fade(0, 500, 50);
  };
  const begin = useEffectEvent(() => setTodaysMessagesFlag?.());
  const hideItself = useEffectEvent(hide);
  useEffect(() => {
    begin();
    const timer = setTimeout(() => hideItself(), SHOWN_FOR);
    return () => clearTimeout(timer);
  }, []);

  const rise = opacity.interpolate({ inputRange: [0, 1], outputRange: [OUT_OF_SIGHT, 0] });
  return (
    <Animated.View
      aria-hidden={isGone}
      style={[
        styles.pill,
        style,
        { opacity, transform: [{ translateY: rise }] },
        isGone && styles.untouchable,
      ]}
    >
      <Pressable
        role="button"
        disabled={!onPress}
        onPress={() => {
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
      <PillCross onPress={hide} />
    </Animated.View>
  );
}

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
