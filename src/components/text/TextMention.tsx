import type { PropsWithChildren } from 'react';
import { createStyles } from '@/resources/createStyles';
import { QVText } from '../QVText';

type Props = PropsWithChildren<{
  /** The cursor of a composer stands in it. */
  selected?: boolean;
  onPress?: () => void;
}>;

/** A mentioned member inside a text. */
export function TextMention({ selected = false, onPress, children }: Props) {
  const styles = useStyles();
  return (
    <QVText role="link" onPress={onPress} style={[styles.mention, selected && styles.selected]}>
      {children}
    </QVText>
  );
}

const useStyles = createStyles({
  mention: { fontFamily: '$fontPrimarySemiBold', color: '$blueButton' },
  selected: { backgroundColor: '$messagesChatBubble' },
});
