import { useEffect, useEffectEvent, useState } from 'react';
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
  /** Somebody wants to leave it: by a press beside it, the phone's back button or Escape. */
  onClose: () => void;
  /** It has left. Only now another page can open over the one below, or a field there get the focus. */
  onGone?: () => void;
  /** What lies over the page below. */
  coverColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** A second tap on the button that opened it may still be on its way, and must not choose or close anything. */
const HASTE = 300;
/**
 * iOS opens no other page, such as its photo library, until this one has left. A browser gives the focus back to where it
 * was before.
 */
const tellsWhenGone = Platform.OS !== 'android';

/** Comes up from the bottom edge, over everything else. */
export function RisingSheet({
  isOpen,
  onClose,
  onGone,
  coverColor = 'rgba(20, 16, 17, 0.55)',
  style,
  ...content
}: Props) {
  const styles = useStyles();
  const { height } = useWindowDimensions();
  const isCalm = useReducedMotion();
  const [rise] = useState(() => new Animated.Value(0));
  const [isVisible, setIsVisible] = useState(isOpen);
  if (isOpen && !isVisible) setIsVisible(true);

  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    if (!isOpen) return undefined;
    const timer = setTimeout(() => setIsReady(true), HASTE);
    return () => {
      clearTimeout(timer);
      setIsReady(false);
    };
  }, [isOpen]);

  const leave = useEffectEvent(() => {
    setIsVisible(false);
    if (!tellsWhenGone) onGone?.();
  });
  useEffect(() => {
    if (!isVisible) return undefined;
    const movement = Animated.timing(rise, {
      toValue: isOpen ? 1 : 0,
      duration: isCalm ? 0 : 200,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: Platform.OS !== 'web',
    });
    let isReplaced = false;
    movement.start(() => {
      // Also without having finished: unmounting, when another screen covers this one, stops the animation.
      if (!isOpen && !isReplaced) leave();
    });
    return () => {
      isReplaced = true;
      movement.stop();
    };
  }, [isOpen, isVisible, isCalm, rise]);

  const translateY = rise.interpolate({ inputRange: [0, 1], outputRange: [height * 0.8, 0] });
  return (
    <Modal
      label={content['aria-label'] ?? 'Choices'}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="none"
      visible={isVisible}
      onRequestClose={onClose}
      // It also leaves the screen while another page covers its own.
      onDismiss={tellsWhenGone && !isOpen ? onGone : undefined}
    >
      <View style={[StyleSheet.absoluteFill, !isReady && styles.untouchable]}>
        <Animated.View
          style={[StyleSheet.absoluteFill, { backgroundColor: coverColor, opacity: rise }]}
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
