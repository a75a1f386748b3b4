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
  type ViewInstance,
} from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { isIOS } from '@/resources/device';
import { QVText } from '../QVText';

export type QVTipHandle = { show: () => void; dismiss: () => Promise<void> };

type Props = Omit<TextProps, 'style' | 'onPress'> & {
  ref?: Ref<QVTipHandle>;
  /** Shows the tip one second after mounting, and dismisses it ten seconds after mounting. */
  autoShow?: boolean;
  /** Like `autoShow`, but the ten seconds start when the tip is shown. */
  autoShowHide?: boolean;
  /** Where the triangle is: `down` at the bottom left, `up` at the top right, `upLeft` at the top left. */
  triangleDirection?: 'down' | 'up' | 'upLeft';
  triangleStyle?: StyleProp<ViewStyle>;
  /** Sets the position of the tip. */
  style?: StyleProp<ViewStyle>;
  /** Style of the view between the touch area and the animated bubble. */
  outerContainerStyle?: StyleProp<ViewStyle>;
  /** Called on a tap. By default, a tap dismisses the tip. */
  onPress?: () => void;
  /**
   * Called when the tip should be removed and stored as seen. May be called twice: after a tap, and again when the ten seconds
   * are over.
   */
  onDismiss?: () => void;
  /** The tip is placed at the top left corner of this view. */
  anchorRef?: RefObject<ViewInstance | null>;
};

const SHOW_DELAY_MS = 1000;
const animate = (
  value: Animated.Value,
  toValue: number,
  duration: number,
  easing?: typeof bounce,
) => Animated.timing(value, { toValue, duration, easing, useNativeDriver: false });
/** Easing that overshoots slightly and returns. */
const bounce = Easing.out(Easing.back(2));

/** Small bubble that points at a control and explains it. */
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
  const isMotionReduced = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(0));
  const [scale] = useState(() => new Animated.Value(1));
  const [position, setPosition] = useState({ left: 0, top: 0 });
  const [isVisible, setIsVisible] = useState(false);
  const phase = useRef<'hidden' | 'shown' | 'hiding' | 'unmounted'>('unmounted');

  const show = () => {
    anchorRef?.current?.measure((_x, _y, _width, _height, left, top) => {
      if (phase.current !== 'unmounted') setPosition({ left, top });
    });
    if (phase.current !== 'hidden') return;
    phase.current = 'shown';
    setIsVisible(true);
    animate(opacity, 1, 800).start();
    if (!isMotionReduced) {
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
      phase.current = 'hiding';
      animate(opacity, 0, 400).start(() => {
        if (phase.current === 'hiding') {
          phase.current = 'hidden';
          setIsVisible(false);
        }
        end();
      });
    });

  useImperativeHandle(ref, () => ({ show, dismiss }));

  const autoShowTip = useEffectEvent(show);
  const autoDismissTip = useEffectEvent(dismiss);
  useEffect(() => {
    phase.current = 'hidden';
    return () => {
      phase.current = 'unmounted';
    };
  }, []);
  useEffect(() => {
    if (!autoShow && !autoShowHide) return;
    const timer = setTimeout(autoShowTip, SHOW_DELAY_MS);
    // Not cleared on unmount: `onDismiss` must still be called, so that the tip is stored as seen.
    const dismissAfterMs = constants.HINTS_DISMISSAL_TIMEOUT + (autoShow ? 0 : SHOW_DELAY_MS);
    setTimeout(() => void autoDismissTip(), dismissAfterMs);
    return () => clearTimeout(timer);
  }, [autoShow, autoShowHide]);

  return (
    <Pressable
      role="button"
      aria-hidden={!isVisible}
      onPress={onPress ?? (() => void dismiss())}
      // An invisible tip must not block taps on what is below it.
      style={[styles.tip, position, style, !isVisible && styles.untouchable]}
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
