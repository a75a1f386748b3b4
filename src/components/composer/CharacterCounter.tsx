/*
 * Tells a member how much room is left near the length limit, and exports the check that ChatInput
 * also uses to block sending, so the counter's colour and the buttons switch at the same length.
 */
import type { StyleProp, TextStyle } from 'react-native';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { QVText } from '../QVText';

const { CHARATER_COUNT_HARD_LIMIT: MAX_LENGTH, CHARATER_COUNT_SOFT_LIMIT: WARNING_LENGTH } =
  constants;

/**
 * The limit itself is still allowed: with the 2000 that ChatInput's test expects, 2000 characters
 * pass and 2001 don't.
 */
export const isTooLong = (textLength: number): boolean => textLength > MAX_LENGTH;

/** Shows how many characters are left when the text is close to the limit. Negative if it is too long. */
export function CharacterCounter({
  textLength,
  style,
}: {
  textLength: number;
  style?: StyleProp<TextStyle>;
}) {
  const styles = useStyles();
  // Must stay below `useStyles`, because React needs the same hooks in each render.
  if (textLength < WARNING_LENGTH) return null;
  const charactersLeft = MAX_LENGTH - textLength;
  return (
    <QVText
      role="status"
      aria-label={
        charactersLeft < 0
          ? `${-charactersLeft} characters too many`
          : `${charactersLeft} characters left`
      }
      maxFontSizeMultiplier={1.5}
      style={[styles.counter, isTooLong(textLength) && styles.tooLong, style]}
    >
      {charactersLeft < 0 ? `−${-charactersLeft}` : charactersLeft}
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
  tooLong: { fontFamily: '$fontPrimarySemiBold', color: '$primary' },
});
