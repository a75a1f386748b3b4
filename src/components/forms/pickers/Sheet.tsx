/*
 * Renders a modal sheet with a "Done" button above its children and animates it in and out. The
 * parent owns `isShown`; the button, the backdrop and the modal's close request just call
 * `onClose`. When `isShown` turns false, `isLeaving` keeps the modal mounted while an effect runs
 * the closing animations, and the end of the fade clears it.
 */
import { useEffect, useState, type PropsWithChildren } from 'react';
import { Animated, Platform, Pressable, useWindowDimensions, View } from 'react-native';
import { Modal } from '@/platform/Modal';
import { useReducedMotion } from '@/platform/reducedMotion';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStyles } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { Backdrop } from '../../overlays/Backdrop';
import { QVText } from '../../QVText';

type Props = PropsWithChildren<{
  label: string;
  isShown: boolean;
  onClose: () => void;
  /** Of the layer over the page behind. */
  backgroundColor?: string;
  /**
   * Opacity that the layer fades to, from 0 to 1.
   */
  backgroundOpacity?: number;
}>;

/**
 * The web has no native animation driver. Elsewhere it can be used because only opacity and a
 * transform are animated; it doesn't support layout properties such as `height`.
 */
const useNativeDriver = Platform.OS !== 'web';

/** Slides up from the bottom edge over the whole screen. "Done" and a press beside it close it. */
export function Sheet({
  label,
  isShown,
  onClose,
  backgroundColor,
  backgroundOpacity = 0.4,
  children,
}: Props) {
  const styles = useStyles();
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const isCalm = useReducedMotion();
  // Both values are created once and kept between renders, so a reversed animation continues from
  // the current position. `offset` starts at the window height, which puts the sheet below the
  // screen.
  const [dim] = useState(() => new Animated.Value(0));
  const [offset] = useState(() => new Animated.Value(height));
  const [isLeaving, setIsLeaving] = useState(false);
  const [wasShown, setWasShown] = useState(isShown);
  // Setting state while rendering makes React render again before it shows anything. In an effect
  // it would be too late: one render with both flags false would unmount the sheet before it could
  // slide away. The comparison keeps this from looping.
  if (wasShown !== isShown) {
    setWasShown(isShown);
    setIsLeaving(!isShown); // it stays until it has slid away
  }

  useEffect(() => {
    const fade = Animated.timing(dim, {
      toValue: isShown ? backgroundOpacity : 0,
      duration: isCalm ? 0 : 200,
      useNativeDriver,
    });
    // In a window 800 high, opening moves the sheet from 800 to 0 and closing moves it back to
    // 800.
    const toValue = isShown ? 0 : height;
    const slide = isCalm
      ? Animated.timing(offset, { toValue, duration: 0, useNativeDriver })
      : Animated.spring(offset, { toValue, velocity: 8, tension: 2, friction: 5, useNativeDriver });
    slide.start();
    // The fade decides when the sheet unmounts: after 200 ms, or at once with reduced motion. If
    // the sheet is reopened meanwhile, the new fade stops the old one, whose callback clears
    // `isLeaving`; `isShown` then keeps the sheet mounted.
    fade.start(() => {
      // Also without having finished: unmounting, when another screen covers this one, stops the animation.
      if (!isShown) setIsLeaving(false);
    });
  }, [isShown, height, isCalm, backgroundOpacity, dim, offset]);

  if (!isShown && !isLeaving) return null;
  return (
    <Modal
      label={label}
      transparent
      statusBarTranslucent
      animationType="none"
      onRequestClose={onClose}
    >
      <Animated.View style={[styles.cover, { backgroundColor, opacity: dim }]} />
      <Backdrop {...qvTestID(testIds.PICKER_DONE_BUTTON)} accessible={false} onPress={onClose} />
      <Animated.View style={[styles.sheet, { transform: [{ translateY: offset }] }]}>
        <View style={styles.header}>
          <Pressable
            role="button"
            onPress={onClose}
            style={({ pressed }) => [styles.done, pressed && styles.pressed]}
          >
            <QVText style={styles.doneText}>{strings.labels.done}</QVText>
          </Pressable>
        </View>
        {children}
        <View style={{ height: insets.bottom }} />
      </Animated.View>
    </Modal>
  );
}

const useStyles = createStyles({
  cover: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  sheet: {
    width: '100%',
    maxWidth: phoneColumnWidth,
    marginTop: 'auto',
    // The spring carries it a little too far up.
    marginBottom: -40,
    paddingBottom: 40,
    alignSelf: 'center',
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    overflow: 'hidden',
    backgroundColor: '$white',
  },
  header: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    backgroundColor: '$pickerModalHeader',
  },
  done: { minHeight: 44, minWidth: 44, justifyContent: 'center', paddingHorizontal: 15 },
  pressed: { backgroundColor: '$grayLightBackground' },
  doneText: {
    fontFamily: '$fontPrimarySemiBold',
    fontSize: 18,
    color: '$blueButton',
  },
});
