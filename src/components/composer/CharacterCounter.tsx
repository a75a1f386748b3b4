import type { StyleProp, TextStyle } from 'react-native';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { QVText } from '../QVText';

const { CHARATER_COUNT_HARD_LIMIT: MOST, CHARATER_COUNT_SOFT_LIMIT: NEAR } = constants;

export const isTooLong = (textLength: number): boolean => textLength > MOST;

/** How many characters are left, once that matters. Below zero, so many have to go. */
export function CharacterCounter({
  textLength,
  style,
}: {
  textLength: number;
  style?: StyleProp<TextStyle>;
}) {
  const styles = useStyles();
  if (textLength < NEAR) return null;
  const left = MOST - textLength;
  return (
    <QVText
      role="status"
      aria-label={left < 0 ? `${-left} characters too many` : `${left} characters left`}
      maxFontSizeMultiplier={1.5}
      style={[styles.counter, isTooLong(textLength) && styles.over, style]}
    >
      {left < 0 ? `−${-left}` : left}
    </QVText>
  );
}

const useStyles = createStyles({
  counter: {
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: '$feedHeaderSecondaryText',
  },
  over: { fontFamily: '$fontPrimarySemiBold', color: '$primary' },
});
