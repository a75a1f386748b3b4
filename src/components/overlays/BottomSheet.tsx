import { useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  Animated,
  Easing,
  Platform,
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { Modal } from '@/platform/Modal';
import { useReducedMotion } from '@/platform/reducedMotion';
import { createStyles } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { Backdrop } from './Backdrop';

interface Props extends Pick<ViewProps, 'role' | 'aria-label' | 'children'> {
  isOpen: boolean;
  /** Called on a tap outside the sheet, the phone's back button or Escape. */
  onClose: () => void;
  /** Called after the sheet has closed. Only then can another modal open, or a field on the page below get the focus. */
  onClosed?: () => void;
  /** Colour of the backdrop. */
  backdropColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** Ignores taps right after opening: a second tap on the button that opened the sheet must not press anything in it. */
const IGNORE_TAPS_MS = 300;
/** Android's modals don't emit `onDismiss`. */
const emitsOnDismiss = Platform.OS !== 'android';

/** Bottom sheet that slides up on top of everything else. */
export function BottomSheet({
  isOpen,
  onClose,
  onClosed,
  backdropColor = 'rgba(20, 16, 17, 0.55)',
  style,
  ...content
}: Props) {
  const styles = useStyles();
  const { height } = useWindowDimensions();
  const isMotionReduced = useReducedMotion();
  const [progress] = useState(() => new Animated.Value(0));
  const [isVisible, setIsVisible] = useState(isOpen);
  if (isOpen && !isVisible) setIsVisible(true);

  const [acceptsTaps, setAcceptsTaps] = useState(false);
  useEffect(() => {
    if (!isOpen) return undefined;
    const timer = setTimeout(() => setAcceptsTaps(true), IGNORE_TAPS_MS);
    return () => {
      clearTimeout(timer);
      setAcceptsTaps(false);
    };
  }, [isOpen]);

  /**
   * Whether `onClosed` waits for the `onDismiss` event of the modal. Only then can iOS present anything else, such as the
   * photo library, and only then have browsers given the focus back to the page below. But a modal that has waited for another one,
   * and was never shown, doesn't emit it.
   */
  const waitsForOnDismiss = useRef(false);
  const handleClosed = useEffectEvent(() => {
    setIsVisible(false);
    if (!waitsForOnDismiss.current) onClosed?.();
    waitsForOnDismiss.current = false;
  });
  useEffect(() => {
    if (!isVisible) return undefined;
    const animation = Animated.timing(progress, {
      toValue: isOpen ? 1 : 0,
      duration: isMotionReduced ? 0 : 200,
      easing: Easing.out(Easing.poly(3)),
      useNativeDriver: Platform.OS !== 'web',
    });
    let isReplaced = false;
    animation.start(() => {
      // Don't check `finished`: it is false if another screen opens meanwhile, because that hides the sheet and stops the
      // animation. The sheet must close anyway.
      if (!isOpen && !isReplaced) handleClosed();
    });
    return () => {
      isReplaced = true;
      animation.stop();
    };
  }, [isOpen, isVisible, isMotionReduced, progress]);

  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [height * 0.8, 0] });
  return (
    <Modal
      label={content['aria-label'] ?? 'Choices'}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="none"
      visible={isVisible}
      onRequestClose={onClose}
      onShow={() => {
        waitsForOnDismiss.current = emitsOnDismiss;
      }}
      onDismiss={() => {
        // An open sheet also emits `onDismiss`, when its page is covered by another one.
        if (isOpen) waitsForOnDismiss.current = false;
        else onClosed?.();
      }}
    >
      <View style={[StyleSheet.absoluteFill, !acceptsTaps && styles.untouchable]}>
        <Animated.View
          style={[StyleSheet.absoluteFill, { backgroundColor: backdropColor, opacity: progress }]}
        />
        <Backdrop onPress={onClose} />
        <Animated.View
          {...content}
          style={[styles.sheet, style, { transform: [{ translateY }] }]}
        />
      </View>
    </Modal>
  );
}

const useStyles = createStyles({
  untouchable: { pointerEvents: 'none' },
  sheet: {
    width: '100%',
    maxWidth: phoneColumnWidth,
    marginTop: 'auto',
    alignSelf: 'center',
    overflow: 'hidden',
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: '$modalContent',
  },
});
