import { useState, type PropsWithChildren } from 'react';
import { Pressable, ScrollView, View } from 'react-native';
import { Modal } from '@/platform/Modal';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStyles } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';
import { CloseButton } from '../buttons/CloseButton';

type Props = PropsWithChildren<{
  /** What it is about. */
  label: string;
  isVisible?: boolean;
  /** Called by a tap anywhere but on a control. Without it only the card's own controls close it. */
  hide?: () => void;
  /** What Escape and the phone's back button do, if not the same. */
  onBack?: () => void;
  showCloseButton?: boolean;
}>;

/** Shows a card, drawn by the caller, over the dimmed page. */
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
  const [minHeight, setMinHeight] = useState(0); // a card whose content shrinks doesn't jump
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

/** A browser would draw one round the whole window. */
const noFocusRing = { outlineStyle: 'solid', outlineWidth: 0 } as const;

const useStyles = createStyles({
  backdrop: { ...noFocusRing, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  content: { flexGrow: 1 },
  around: {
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
