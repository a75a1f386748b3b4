import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CloseButton } from '@/components/buttons/CloseButton';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { RisingSheet } from '@/components/overlays/RisingSheet';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { isAndroid } from '@/resources/device';
import { strings } from '@/resources/strings';

import { KeyboardSpace } from './KeyboardSpace';

/** What every filter sheet is told. It is drawn anew for each opening, so it begins with what is applied. */
export interface FilterSheetProps {
  isVisible: boolean;
  /** By the cross, a press beside it, the phone's back button or Escape: nothing is applied. */
  onPressDismiss: () => void;
}

type Props = PropsWithChildren<
  FilterSheetProps & { title: string; buttonText?: string; onPressDone: () => void }
>;

/** Clear of the line at the bottom of newer iPhones, or of Android's buttons. */
function spaceBelow(inset: number): number {
  if (isAndroid) return 21 + inset;
  return inset > 0 ? 41 : 21;
}

/** The sheet around the controls of a filter. */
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
    <RisingSheet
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
      <View style={[styles.content, { paddingBottom: spaceBelow(bottom) }]}>
        {children}
        <SimpleButton text={buttonText} onPress={onPressDone} style={styles.button} />
      </View>
      <KeyboardSpace />
    </RisingSheet>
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
