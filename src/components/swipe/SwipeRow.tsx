import type { PropsWithChildren } from 'react';
import { Animated, Platform, Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { MessagesListDeleteButton } from './MessagesListDeleteButton';
import { useSlide } from './useSlide';

type Props = PropsWithChildren<{
  onPressDelete: () => void;
  /** Asks the member first when the button was reached without a swipe, by keyboard or screen reader. */
  confirmDelete?: (onConfirm: () => void) => void;
  disabled?: boolean;
  /** Of the button. */
  width?: number;
}>;

/** A row that slides to the left and uncovers its Delete button. */
export function SwipeRow({
  onPressDelete,
  confirmDelete,
  disabled = false,
  width = 120,
  children,
}: Props) {
  const styles = useStyles();
  const { offset, handlers, open, close, isSwipedOpen } = useSlide(width, disabled);
  // The row may let shine through what lies under it.
  const opacity = offset?.interpolate({ inputRange: [-1, 0], outputRange: [1, 0] }) ?? 0;
  return (
    <View>
      <Animated.View
        {...handlers}
        style={[layout.over, offset && { transform: [{ translateX: offset }] }]}
      >
        {children}
      </Animated.View>
      {!disabled && (
        <Animated.View style={[layout.under, { width, opacity }]}>
          <Pressable
            role="button"
            aria-label={strings.labels.delete}
            // With a keyboard the button is found before the row has moved.
            onFocus={open}
            onBlur={close}
            onPress={() => {
              const isConfirmed = isSwipedOpen() || !confirmDelete;
              close();
              if (isConfirmed) onPressDelete();
              else confirmDelete(onPressDelete);
            }}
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
  under: { position: 'absolute', top: 0, right: 0, bottom: 0 },
  // Browsers keep scrolling up and down to themselves, and leave the rest to the row.
  over: { zIndex: 1, ...(Platform.OS === 'web' && ({ touchAction: 'pan-y' } as ViewStyle)) },
});
const useStyles = createStyles({
  button: { flex: 1, backgroundColor: '$deleteButtonColor' },
});
