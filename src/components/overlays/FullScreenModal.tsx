/*
 * Lays out a page in a modal that slides in over the screen. There is no visibility prop, so the
 * parent opens it by rendering it and closes it by removing it, usually in response to `onClose`.
 */
import type { PropsWithChildren } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { Modal } from '@/platform/Modal';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStyles } from '@/resources/createStyles';
import { phoneColumnWidth } from '@/resources/device';

type Props = PropsWithChildren<{
  label: string;
  onClose: () => void;
  /**
   * Applied last, so a `paddingTop` given here replaces the top inset.
   */
  style?: StyleProp<ViewStyle>;
}>;

/** Full-screen modal that slides in. Its content must add the bottom safe area itself. */
export function FullScreenModal({ label, onClose, style, children }: Props) {
  const styles = useStyles();
  // The modal extends under the status bar, so the page has to keep its content below it.
  const { top } = useSafeAreaInsets();
  return (
    <Modal
      label={label}
      animationType="slide"
      transparent
      statusBarTranslucent
      onRequestClose={onClose}
    >
      <View style={[styles.page, { paddingTop: top }, style]}>{children}</View>
    </Modal>
  );
}

const useStyles = createStyles({
  page: {
    flex: 1,
    width: '100%',
    maxWidth: phoneColumnWidth,
    alignSelf: 'center',
    backgroundColor: '$white',
  },
});
