/*
 * Slides a titled list of choices up from the bottom edge, over a shade that covers the page. The
 * component has no open state of its own: the parent mounts it to show it and must remove it in
 * `onClose`. A choice, "Cancel", the shade and the system's back action all call `onClose`, and a
 * choice then runs its own callback.
 */
import { useEffect, useState } from 'react';
import { Animated, Modal, Pressable, ScrollView, View } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStyles } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';

type Props = {
  title: string;
  /**
   * The texts are used as keys, so they must differ from each other.
   */
  options: readonly { text: string; onPress: () => void }[];
  /** Also after a choice. */
  onClose: () => void;
};

/** The phone's menu of a few choices, from below. It shows as long as it is there. */
export function ActionSheet({ title, options, onClose }: Props) {
  const styles = useStyles();
  const { bottom } = useSafeAreaInsets();
  const isCalm = useReducedMotion();
  // Starts 240 below its final place, or already there with reduced motion. The animation then
  // runs from 0 to 0 and moves nothing.
  const [offset] = useState(() => new Animated.Value(isCalm ? 0 : 240));
  useEffect(() => {
    Animated.timing(offset, { toValue: 0, duration: 200, useNativeDriver: false }).start();
  }, [offset]);

  // A row without `onPress` is the "Cancel" row: it gets that style and only closes the sheet.
  const row = (text: string, onPress?: () => void) => (
    <Pressable
      key={text}
      role="button"
      onPress={() => {
        // Closes first, so that `onPress` has the last word if it changes the same state in the
        // parent, for example to show another sheet.
        onClose();
        onPress?.();
      }}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <QVText style={[styles.text, !onPress && styles.cancel]}>{text}</QVText>
    </Pressable>
  );
  // The shade comes before the sheet and so lies beneath it. "Cancel" is outside the scroll view
  // and stays visible when the choices are too long. The bottom margin adds the safe area: an
  // inset of 34 gives 42.
  return (
    <Modal transparent statusBarTranslucent animationType="fade" onRequestClose={onClose}>
      <View role="dialog" aria-label={title} style={styles.page}>
        <Pressable accessible={false} tabIndex={-1} onPress={onClose} style={styles.shade} />
        <Animated.View
          style={[styles.sheet, { marginBottom: 8 + bottom, transform: [{ translateY: offset }] }]}
        >
          <ScrollView style={styles.group}>
            <QVText style={styles.title}>{title}</QVText>
            {options.map(({ text, onPress }) => row(text, onPress))}
          </ScrollView>
          <View style={styles.group}>{row(strings.labels.cancel)}</View>
        </Animated.View>
      </View>
    </Modal>
  );
}

/**
 * `flexGrow: 0` keeps the groups as high as their content, up to the sheet's limit of 80% of the
 * page. In a wide window the sheet stops at `phoneColumnWidth` and is centred.
 */
const useStyles = createStyles({
  page: { flex: 1, justifyContent: 'flex-end', alignItems: 'center' },
  shade: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  sheet: {
    width: '100%',
    maxWidth: phoneColumnWidth,
    maxHeight: '80%',
    gap: 8,
    paddingHorizontal: 8,
  },
  group: { flexGrow: 0, borderRadius: 12, backgroundColor: '$modalContent' },
  title: {
    paddingTop: 16,
    paddingBottom: 12,
    fontFamily: '$fontPrimaryMedium',
    fontSize: 12,
    lineHeight: 16,
    letterSpacing: 0.5,
    textAlign: 'center',
    color: '$feedHeaderSecondaryText',
  },
  row: {
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  text: { fontSize: 18, lineHeight: 24, textAlign: 'center' },
  cancel: { fontFamily: '$fontPrimaryMedium', color: '$primary' },
});
