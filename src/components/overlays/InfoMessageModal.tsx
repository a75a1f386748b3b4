import { useState, type PropsWithChildren } from 'react';
import { Pressable, ScrollView, View } from 'react-native';
import { Modal } from '@/platform/Modal';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStyles } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { CloseButton } from '../buttons/CloseButton';

type Props = PropsWithChildren<{
  /** Accessible name. */
  label: string;
  isVisible?: boolean;
  /** Called on a tap anywhere except on a control. Without it, only the controls in the card can close the modal. */
  hide?: () => void;
  /** Called on Escape and on Android's back button. Defaults to `hide`. */
  onBack?: () => void;
  showCloseButton?: boolean;
}>;

/** Modal that only shows its children on top of the dimmed page. `NoticeModal` adds a card with a title and buttons. */
export function InfoMessageModal({
  label,
  isVisible = false,
  hide,
  onBack = hide,
  showCloseButton = false,
  children,
}: Props) {
  const styles = useStyles();
  const { top, bottom } = useSafeAreaInsets();
  const [minHeight, setMinHeight] = useState(0); // keeps the card from jumping when its content shrinks
  return (
    <Modal
      label={label}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      visible={isVisible}
      animationType="fade"
      onRequestClose={onBack}
    >
      <ScrollView
        style={styles.backdrop}
        contentContainerStyle={[styles.content, { paddingTop: top, paddingBottom: bottom }]}
      >
        <Pressable accessible={false} tabIndex={-1} onPress={hide} style={styles.pressableArea}>
          <View style={styles.column}>
            <View
              onLayout={({ nativeEvent }) => setMinHeight(nativeEvent.layout.height)}
              style={[styles.card, { minHeight }]}
            >
              {children}
            </View>
            {showCloseButton && <CloseButton onPress={hide} style={styles.close} />}
          </View>
        </Pressable>
      </ScrollView>
    </Modal>
  );
}

/** Browsers would draw a focus ring around the whole window. */
const noFocusRing = { outlineStyle: 'solid', outlineWidth: 0 } as const;

const useStyles = createStyles({
  backdrop: { ...noFocusRing, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  content: { flexGrow: 1 },
  pressableArea: {
    ...noFocusRing,
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 14,
  },
  column: { width: '100%', maxWidth: phoneColumnWidth - 28 },
  card: { borderRadius: 14 },
  close: { position: 'absolute', top: 5, right: 5 },
});
