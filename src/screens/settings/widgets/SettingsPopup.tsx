/*
 * Shows a titled card with scrollable content in a transparent modal. The caller owns the
 * visibility: `onClose` only asks for it, and the popup stays until `isShown` becomes false. The
 * card has no close button of its own, so the children have to offer one.
 */
import type { PropsWithChildren } from 'react';
import { ScrollView, View } from 'react-native';
import { Modal } from '@/platform/Modal';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';

type Props = PropsWithChildren<{ title: string; isShown: boolean; onClose: () => void }>;

/** Modal with a card that slides in from the bottom. A tap outside the card doesn't close it. */
export function SettingsPopup({ title, isShown, onClose, children }: Props) {
  const styles = useStyles();
  // `onRequestClose` covers the Android back button. With `handled`, a button in the content
  // reacts to the first tap while the keyboard is open.
  return (
    <Modal
      label={title}
      transparent
      visible={isShown}
      animationType="slide"
      onRequestClose={onClose}
    >
      <View style={styles.page}>
        <View style={styles.card}>
          <QVText role="heading" style={styles.title}>
            {title}
          </QVText>
          <ScrollView style={styles.content} keyboardShouldPersistTaps="handled">
            {children}
          </ScrollView>
        </View>
      </View>
    </Modal>
  );
}

/**
 * The page's padding leaves 24 on each side: the card is 272 wide on a 320 screen and stops at 340
 * on one of 400. `flexGrow: 0` lets the card shrink to short content, while longer content scrolls
 * once the card has its maximum height.
 */
const useStyles = createStyles({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  card: {
    width: '100%',
    maxWidth: 340,
    maxHeight: '100%',
    padding: 24,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '$grayBorder',
    backgroundColor: '$modalContent',
    boxShadow: '0 8px 32px rgba(35, 31, 32, 0.3)',
  },
  title: { marginBottom: 16, fontFamily: '$fontTitle', fontSize: 18, lineHeight: 24 },
  content: { flexGrow: 0 },
});
