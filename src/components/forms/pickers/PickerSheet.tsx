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
  /** Colour of the backdrop. */
  backgroundColor?: string;
  backgroundOpacity?: number;
}>;

const useNativeDriver = Platform.OS !== 'web';

/** Bottom sheet with a "Done" button. It also closes when the backdrop is pressed. */
export function PickerSheet({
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
  const isMotionReduced = useReducedMotion();
  const [backdropOpacityValue] = useState(() => new Animated.Value(0));
  const [offset] = useState(() => new Animated.Value(height));
  const [isClosing, setIsClosing] = useState(false);
  const [wasShown, setWasShown] = useState(isShown);
  if (wasShown !== isShown) {
    setWasShown(isShown);
    setIsClosing(!isShown); // stays mounted until the closing animation ends
  }

  useEffect(() => {
    const fadeAnimation = Animated.timing(backdropOpacityValue, {
      toValue: isShown ? backgroundOpacity : 0,
      duration: isMotionReduced ? 0 : 200,
      useNativeDriver,
    });
    const toValue = isShown ? 0 : height;
    const slideAnimation = isMotionReduced
      ? Animated.timing(offset, { toValue, duration: 0, useNativeDriver })
      : Animated.spring(offset, { toValue, velocity: 8, tension: 2, friction: 5, useNativeDriver });
    slideAnimation.start();
    fadeAnimation.start(() => {
      // Don't check `finished`: it is false if another screen opens meanwhile, because that hides the sheet and stops the
      // animation. The sheet must close anyway.
      if (!isShown) setIsClosing(false);
    });
  }, [isShown, height, isMotionReduced, backgroundOpacity, backdropOpacityValue, offset]);

  if (!isShown && !isClosing) return null;
  return (
    <Modal
      label={label}
      transparent
      statusBarTranslucent
      animationType="none"
      onRequestClose={onClose}
    >
      <Animated.View style={[styles.dimmer, { backgroundColor, opacity: backdropOpacityValue }]} />
      <Backdrop
        // The backdrop has the test id of the "Done" button, which has none itself. Both close the sheet.
        {...qvTestID(testIds.PICKER_DONE_BUTTON)}
        accessible={false}
        onPress={onClose}
      />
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
  dimmer: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  sheet: {
    width: '100%',
    maxWidth: phoneColumnWidth,
    marginTop: 'auto',
    // The spring animation moves the sheet a little too far up. This keeps its bottom edge off the screen.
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
