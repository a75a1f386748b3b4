import type { PropsWithChildren } from 'react';
import { Animated, Platform, Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import { focusNextRowAfterRemoval } from '@/platform/browser/focusNextRow';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { MessagesListDeleteButton } from './MessagesListDeleteButton';
import { DeleteRowContext } from './SwipeRowButton';
import { useSlide } from './useSlide';

type Props = PropsWithChildren<{
  onPressDelete: () => void;
  /** Asks for confirmation if the button was reached without a swipe, by keyboard or screen reader. */
  confirmDelete?: (onConfirm: () => void) => void;
  disabled?: boolean;
  /** Width of the button. */
  width?: number;
}>;

/** A row with a Delete button, which appears when the row is swiped to the left. */
export function SwipeRow({
  onPressDelete,
  confirmDelete,
  disabled = false,
  width = 120,
  children,
}: Props) {
  const styles = useStyles();
  const { offset, handlers, open, close, isSwipedOpen } = useSlide(width, disabled);
  // The button is transparent while the row is closed, because it would be visible behind a row without a background.
  const opacity = offset?.interpolate({ inputRange: [-1, 0], outputRange: [1, 0] }) ?? 0;
  const deleteRow = (isConfirmed: boolean) => {
    close();
    if (isConfirmed || !confirmDelete) onPressDelete();
    else
      confirmDelete(() => {
        focusNextRowAfterRemoval();
        onPressDelete();
      });
  };
  return (
    <View>
      <Animated.View
        {...handlers}
        style={[layout.row, offset && { transform: [{ translateX: offset }] }]}
      >
        <DeleteRowContext value={disabled ? undefined : () => deleteRow(false)}>
          {children}
        </DeleteRowContext>
      </Animated.View>
      {!disabled && (
        <Animated.View style={[layout.buttonArea, { width, opacity }]}>
          <Pressable
            role="button"
            aria-label={strings.labels.delete}
            // Keyboard users reach the button while the row is still closed.
            onFocus={open}
            onBlur={close}
            onPress={() => deleteRow(isSwipedOpen())}
            // Otherwise, VoiceOver taps the middle of the button, where the row is in front of it.
            onAccessibilityTap={() => deleteRow(isSwipedOpen())}
            style={styles.button}
          >
            <MessagesListDeleteButton />
          </Pressable>
        </Animated.View>
      )}
    </View>
  );
}

const layout = StyleSheet.create({
  buttonArea: { position: 'absolute', top: 0, right: 0, bottom: 0 },
  // The browser handles vertical scrolling, and the row horizontal swipes.
  row: { zIndex: 1, ...(Platform.OS === 'web' && ({ touchAction: 'pan-y' } as ViewStyle)) },
});
const useStyles = createStyles({
  button: { flex: 1, backgroundColor: '$deleteButtonColor' },
});
