import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CloseButton } from '@/components/buttons/CloseButton';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { BottomSheet } from '@/components/overlays/BottomSheet';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';
import { strings } from '@/resources/strings';

import { KeyboardSpace } from './KeyboardSpace';

/** Props of all filter sheets. Each opening mounts a new sheet, so its state starts with the applied filter. */
export interface FilterModalProps {
  isVisible: boolean;
  /** Called when the sheet is closed without applying it: by the close button, a tap outside, the back button or Escape. */
  onPressDismiss: () => void;
}

type Props = PropsWithChildren<
  FilterModalProps & { title: string; buttonText?: string; onPressDone: () => void }
>;

/** Leaves space for the home indicator of iPhones, or for Android's navigation bar. */
function getBottomPadding(inset: number): number {
  if (isAndroid) return 21 + inset;
  return inset > 0 ? 41 : 21;
}

/** Bottom sheet with the controls of a filter and a button that applies it. */
export function SearchFilterModal({
  isVisible,
  title,
  buttonText = strings.search.showResults,
  onPressDismiss,
  onPressDone,
  children,
}: Props) {
  const styles = useStyles();
  const { bottom } = useSafeAreaInsets();
  return (
    <BottomSheet
      isOpen={isVisible}
      onClose={onPressDismiss}
      role="dialog"
      aria-label={title}
      style={styles.sheet}
    >
      <View style={styles.header}>
        <QVText role="heading" style={styles.title}>
          {title}
        </QVText>
        <CloseButton size={24} onPress={onPressDismiss} />
      </View>
      <View style={[styles.content, { paddingBottom: getBottomPadding(bottom) }]}>
        {children}
        <SimpleButton text={buttonText} onPress={onPressDone} style={styles.button} />
      </View>
      <KeyboardSpace />
    </BottomSheet>
  );
}

const useStyles = createStyles({
  sheet: { minHeight: 100 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    paddingVertical: 6,
    paddingLeft: 16,
    paddingRight: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: '$separator',
  },
  title: { flexShrink: 1, fontFamily: '$fontTitle', fontSize: 18, lineHeight: 24 },
  content: { flexShrink: 1, paddingTop: 16, paddingHorizontal: 16 },
  button: { marginTop: 16 },
});
