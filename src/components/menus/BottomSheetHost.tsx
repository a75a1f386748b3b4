import { useEffect, useRef, useState, useSyncExternalStore } from 'react';
import {
  Animated,
  Easing,
  Modal,
  Platform,
  Pressable,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
} from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { Backdrop } from '../overlays/Backdrop';
import { openSheet, type OpenSheet } from './bottomSheet';

/** iOS opens no other page, such as its photo library, until this one has left. */
const tellsWhenGone = Platform.OS === 'ios';

function SheetPage({ sheet }: { sheet: OpenSheet }) {
  const { options, title, cancelButtonIndex = -1, onChosen } = sheet;
  const styles = useStyles();
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const isCalm = useReducedMotion();
  const [rise] = useState(() => new Animated.Value(0));
  const [isVisible, setIsVisible] = useState(true);
  const chosen = useRef<number>(undefined);

  const move = (toValue: number, duration: number, onEnd?: () => void) =>
    Animated.timing(rise, {
      toValue,
      duration: isCalm ? 0 : duration,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: Platform.OS !== 'web',
    }).start(onEnd);
  useEffect(() => {
    move(1, 200);
    // oxlint-disable-next-line react/exhaustive-deps -- it comes once
  }, []);

  const end = () => onChosen(chosen.current ?? cancelButtonIndex);
  const choose = (index: number) => {
    if (chosen.current !== undefined) return;
    chosen.current = index;
    move(0, 150, () => {
      setIsVisible(false);
      if (!tellsWhenGone) end();
    });
  };
  const cancel = () => choose(cancelButtonIndex);
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="none"
      visible={isVisible}
      onRequestClose={cancel}
      onDismiss={tellsWhenGone ? end : undefined}
    >
      <Animated.View style={[StyleSheet.absoluteFill, styles.cover, { opacity: rise }]} />
      <Backdrop onPress={cancel} />
      <Animated.View
        role="menu"
        aria-label={title}
        style={[
          styles.sheet,
          {
            maxHeight: height * 0.8,
            paddingBottom: Math.max(insets.bottom, 8),
            transform: [
              {
                translateY: rise.interpolate({ inputRange: [0, 1], outputRange: [height / 2, 0] }),
              },
            ],
          },
        ]}
      >
        <ScrollView style={styles.list}>
          {title ? <QVText style={styles.title}>{title}</QVText> : null}
          {options.map((option, index) => (
            <Pressable
              key={option}
              role="menuitem"
              onPress={() => choose(index)}
              style={({ pressed }) => [
                styles.option,
                index === cancelButtonIndex && styles.cancel,
                pressed && styles.pressed,
              ]}
            >
              <QVText style={[styles.label, index === cancelButtonIndex && styles.cancelLabel]}>
                {option}
              </QVText>
            </Pressable>
          ))}
        </ScrollView>
      </Animated.View>
    </Modal>
  );
}

/** Stands once beside the pages and draws what `bottomSheet` is asked for. */
export function BottomSheetHost() {
  const sheet = useSyncExternalStore(openSheet.subscribe, openSheet.get);
  return sheet && <SheetPage sheet={sheet} />;
}

const useStyles = createStyles({
  cover: { backgroundColor: 'rgba(20, 16, 17, 0.55)' },
  sheet: {
    width: '100%',
    maxWidth: phoneColumnWidth,
    marginTop: 'auto',
    alignSelf: 'center',
    paddingTop: 8,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: '$modalContent',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.16)',
  },
  list: { flexGrow: 0 },
  title: {
    paddingVertical: 12,
    paddingHorizontal: 24,
    fontSize: 14,
    lineHeight: 20,
    color: '$feedHeaderSecondaryText',
  },
  option: { minHeight: 56, justifyContent: 'center', paddingVertical: 12, paddingHorizontal: 24 },
  pressed: { backgroundColor: '$extraLightBlueGray' },
  label: { fontSize: 16, lineHeight: 22 },
  cancel: { borderTopWidth: 1, borderColor: '$extraLightBlueGray' },
  cancelLabel: { color: '$feedHeaderSecondaryText' },
});
