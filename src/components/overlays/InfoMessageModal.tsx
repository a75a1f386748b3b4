import { useState, type PropsWithChildren } from 'react';
import { Modal, Pressable, ScrollView, View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { CloseButton } from '../buttons/CloseButton';

type Props = PropsWithChildren<{
  isVisible?: boolean;
  /** Called by a tap anywhere but on a control. Without it only the card's own controls close it. */
  hide?: () => void;
  showCloseButton?: boolean;
}>;

/** Shows a card, drawn by the caller, over the dimmed page. */
export function InfoMessageModal({
  isVisible = false,
  hide,
  showCloseButton = false,
  children,
}: Props) {
  const styles = useStyles();
  const [minHeight, setMinHeight] = useState(0); // a card whose content shrinks doesn't jump
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      visible={isVisible}
      animationType="fade"
      onRequestClose={hide}
    >
      <ScrollView style={styles.backdrop} contentContainerStyle={styles.content}>
        <Pressable accessible={false} tabIndex={-1} onPress={hide} style={styles.around}>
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

const useStyles = createStyles({
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  content: { flexGrow: 1 },
  around: {
    outlineStyle: 'solid', // the browser's ring round the whole window
    outlineWidth: 0,
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 14,
  },
  column: { width: '100%', maxWidth: phoneColumnWidth - 28 },
  card: { borderRadius: 14 },
  close: { position: 'absolute', top: 5, right: 5 },
});
