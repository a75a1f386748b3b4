/*
 * Shows the menu held in `currentMenu` as a sheet and reports one index back through `onChosen`. A
 * tap first stores its index and starts the closing animation, and the index is reported when the
 * sheet has closed. In browsers, a choice other than "Cancel" skips the animation. `onChosen` also
 * clears `currentMenu`, which removes the sheet and allows the next menu.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Platform, Pressable, ScrollView, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { QVText } from '@/components/QVText';
import { useObservable } from '@/platform/observable';
import { createStyles } from '@/resources/createStyles';
import { navigationRef } from '@/services/navigation/goTo';
import { BottomSheet } from '../overlays/BottomSheet';
import { currentMenu, type OpenSheet } from './bottomSheet';

/** Safari only opens a file dialog while it handles a tap. So browsers don't wait for the closing animation. */
const skipsClosingAnimation = Platform.OS === 'web';

function SheetPage({ sheet }: { sheet: OpenSheet }) {
  // Without a "Cancel" item, the index is -1. `onChosen` then clears the menu without calling
  // back.
  const { options, title, cancelButtonIndex = -1, onChosen } = sheet;
  const styles = useStyles();
  const { height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const [isOpen, setIsOpen] = useState(true);
  // Starts as "Cancel", so a sheet that closes without a choice reports that.
  const chosenIndex = useRef(cancelButtonIndex);

  /** Stores the chosen item and closes the menu. Ignores further taps while it is closing. */
  const choose = (index: number) => {
    if (!isOpen) return;
    chosenIndex.current = index;
    if (skipsClosingAnimation && index !== cancelButtonIndex) {
      // This removes the sheet without the closing animation, so the choice is reported by the
      // microtask below instead of waiting for `onClosed`.
      currentMenu.set(null);
      queueMicrotask(() => onChosen(index)); // after the focus has returned to the page
    } else {
      setIsOpen(false);
    }
  };
  const cancel = () => choose(cancelButtonIndex);
  // Sees the current `isOpen` although the listener is added only once.
  const handlePageChange = useEffectEvent(cancel);
  useEffect(() => {
    const getPageKey = () => navigationRef.getCurrentRoute()?.key;
    const initialPageKey = getPageKey();
    return navigationRef.addListener('state', () => {
      // The navigation state also changes when the page stays the same, for example with new
      // parameters. Only a different route key cancels the menu.
      if (getPageKey() !== initialPageKey) handlePageChange();
    });
  }, []);
  // The labels serve as keys, so they must be unique within a menu. The bottom padding is the safe
  // area but at least 8: an inset of 34 gives 34, and 0 gives 8.
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={cancel}
      onClosed={() => onChosen(chosenIndex.current)}
      role="menu"
      aria-label={title}
      style={{ maxHeight: height * 0.8, paddingTop: 8, paddingBottom: Math.max(bottom, 8) }}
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
    </BottomSheet>
  );
}

/** Renders the menu that `bottomSheet` opens. Mounted once, next to the pages. */
export function BottomSheetHost() {
  const sheet = useObservable(currentMenu);
  return sheet && <SheetPage sheet={sheet} />;
}

const useStyles = createStyles({
  list: { flexGrow: 0 },
  title: {
    paddingVertical: 12,
    paddingHorizontal: 16,
    fontSize: 14,
    lineHeight: 20,
    color: '$feedHeaderSecondaryText',
  },
  option: { minHeight: 56, justifyContent: 'center', paddingVertical: 12, paddingHorizontal: 16 },
  pressed: { backgroundColor: '$extraLightBlueGray' },
  label: { fontSize: 16, lineHeight: 22 },
  cancel: { borderTopWidth: 1, borderColor: '$extraLightBlueGray' },
  cancelLabel: { color: '$feedHeaderSecondaryText' },
});
