import type { PropsWithChildren } from 'react';
import { createStyles } from '@/resources/createStyles';
import { QVText } from '../QVText';

type Props = PropsWithChildren<{
  /** Whether the composer's cursor is inside the mention. */
  selected?: boolean;
  onPress?: () => void;
}>;

/** Mention of a member within a text. */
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
