import { useRef, type PropsWithChildren } from 'react';
import { Pressable } from 'react-native';
import ReanimatedSwipeable, {
  type SwipeableMethods,
} from 'react-native-gesture-handler/ReanimatedSwipeable';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { MessagesListDeleteButton } from './MessagesListDeleteButton';

type Props = PropsWithChildren<{
  onPressDelete: () => void;
  disabled?: boolean;
  /** Of the button. */
  width?: number;
}>;

/** A row that slides to the left and uncovers its Delete button. */
export function SwipeRow({ onPressDelete, disabled = false, width = 120, children }: Props) {
  const styles = useStyles();
  const row = useRef<SwipeableMethods>(null);
  return (
    <ReanimatedSwipeable
      ref={row}
      enabled={!disabled}
      friction={1.5}
      rightThreshold={40}
      overshootRight={false}
      renderRightActions={() =>
        disabled ? null : (
          <Pressable
            role="button"
            aria-label={strings.labels.delete}
            // With a keyboard the button is found before the row has moved.
            onFocus={() => row.current?.openRight()}
            onBlur={() => row.current?.close()}
            onPress={() => {
              row.current?.close();
              onPressDelete();
            }}
            style={[styles.button, { width }]}
          >
            <MessagesListDeleteButton />
          </Pressable>
        )
      }
    >
      {children}
    </ReanimatedSwipeable>
  );
}

const useStyles = createStyles({ button: { backgroundColor: '$deleteButtonColor' } });
