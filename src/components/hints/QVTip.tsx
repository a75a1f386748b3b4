import {
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
  type Ref,
  type RefObject,
} from 'react';
import {
  Animated,
  Easing,
  Pressable,
  View,
  type StyleProp,
  type TextProps,
  type ViewStyle,
} from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { isIOS } from '@/resources/device';
import { QVText } from '../QVText';

export type QVTipHandle = { show: () => void; dismiss: () => Promise<void> };

type Props = Omit<TextProps, 'style' | 'onPress'> & {
  ref?: Ref<QVTipHandle>;
  /** Shows a second after it is there, and goes when ten seconds have passed. */
  autoShow?: boolean;
  /** The same, but the ten seconds count from when it shows. */
  autoShowHide?: boolean;
  /** Where it points. */
  triangleDirection?: 'down' | 'up' | 'upLeft';
  triangleStyle?: StyleProp<ViewStyle>;
  /** Its place. */
  style?: StyleProp<ViewStyle>;
  outerContainerStyle?: StyleProp<ViewStyle>;
  /** Happens on a tap in place of the dismissal. */
  onPress?: () => void;
  /** The time to take it away and to remember it as seen. May come a second time. */
  onDismiss?: () => void;
  /** What it is laid over, corner on corner. */
  anchorRef?: RefObject<View | null>;
};

const showsAfter = 1000;
const animate = (
  value: Animated.Value,
  toValue: number,
  duration: number,
  easing?: typeof bounce,
) => Animated.timing(value, { toValue, duration, easing, useNativeDriver: false });
/** A little too far, and back. */
const bounce = Easing.out(Easing.back(2));

/** A small bubble that points at a control and says what it is good for. */
export function QVTip({
  ref,
  autoShow = false,
  autoShowHide = false,
  triangleDirection = 'down',
  triangleStyle,
  style,
  outerContainerStyle,
  onPress,
  onDismiss,
  anchorRef,
  ...textProps
}: Props) {
  const styles = useStyles();
  const isStill = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(0));
  const [scale] = useState(() => new Animated.Value(1));
  const [place, setPlace] = useState({ left: 0, top: 0 });
  const [isVisible, setIsVisible] = useState(false);
  const phase = useRef<'hidden' | 'shown' | 'leaving' | 'gone'>('gone');

  const show = () => {
    anchorRef?.current?.measure((_x, _y, _width, _height, left, top) => {
      if (phase.current !== 'gone') setPlace({ left, top });
    });
    if (phase.current !== 'hidden') return;
    phase.current = 'shown';
    setIsVisible(true);
    animate(opacity, 1, 800).start();
    if (!isStill) {
      scale.setValue(0.3);
      animate(scale, 1, 800, bounce).start();
    }
  };

  const dismiss = () =>
    new Promise<void>((resolve) => {
      const end = () => {
        onDismiss?.();
        resolve();
      };
      if (phase.current !== 'shown') {
        end();
        return;
      }
      phase.current = 'leaving';
      animate(opacity, 0, 400).start(() => {
        if (phase.current === 'leaving') {
          phase.current = 'hidden';
          setIsVisible(false);
        }
        end();
      });
    });

  useImperativeHandle(ref, () => ({ show, dismiss }));

  const showItself = useEffectEvent(show);
  const dismissItself = useEffectEvent(dismiss);
  useEffect(() => {
    phase.current = 'hidden';
    return () => {
      phase.current = 'gone';
    };
  }, []);
  useEffect(() => {
    if (!autoShow && !autoShowHide) return;
    const timer = setTimeout(showItself, showsAfter);
    // Also runs out for a bubble that is no longer there: its owner learns that the hint had its time.
    const time = constants.HINTS_DISMISSAL_TIMEOUT + (autoShow ? 0 : showsAfter);
    setTimeout(() => void dismissItself(), time);
    return () => clearTimeout(timer);
  }, [autoShow, autoShowHide]);

  return (
    <Pressable
      role="button"
      aria-hidden={!isVisible}
      onPress={onPress ?? (() => void dismiss())}
      // What can't be seen must not take the taps meant for what lies below it.
      style={[styles.tip, place, style, !isVisible && styles.untouchable]}
    >
      <View style={outerContainerStyle}>
        <Animated.View style={{ opacity, transform: [{ scale }] }}>
          <View style={styles.box}>
            <QVText {...textProps} style={styles.text} />
          </View>
          <View style={[styles.pointer, styles[triangleDirection], triangleStyle]}>
            <View style={[styles.triangle, triangleDirection === 'down' && styles.pointingDown]} />
          </View>
        </Animated.View>
      </View>
    </Pressable>
  );
}

const useStyles = createStyles({
  tip: { position: 'absolute', overflow: 'visible' },
  untouchable: { pointerEvents: 'none' },
  box: {
    marginVertical: 8,
    paddingTop: 12,
    paddingHorizontal: 16,
    paddingBottom: isIOS ? 9 : 12,
    borderRadius: 4,
    backgroundColor: '$hint',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
  },
  text: { fontSize: 16, color: '$white' },
  pointer: { position: 'absolute' },
  down: { bottom: 0, left: 12 },
  up: { top: 0, right: 12 },
  upLeft: { top: 0, left: 12 },
  triangle: {
    width: 0,
    height: 0,
    borderLeftWidth: 8,
    borderRightWidth: 8,
    borderBottomWidth: 8,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderBottomColor: '$hint',
  },
  pointingDown: { transform: [{ rotate: '180deg' }] },
});
