import { useEffect } from 'react';
import { AccessibilityInfo, Platform, type StyleProp, type TextStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { QVText } from '../QVText';

type Props = {
  /** Ties it to its field. */
  id?: string;
  error?: string | null;
  /** Shown while there is no error. */
  help?: string;
  style?: StyleProp<TextStyle>;
};

/** The line under a field or a question. It keeps its place while it is empty, so that nothing jumps. */
export function FormMessage({ id, error, help, style }: Props) {
  const styles = useStyles();
  useEffect(() => {
    // The live region below is for the other systems.
    if (error && Platform.OS === 'ios') AccessibilityInfo.announceForAccessibility(error);
  }, [error]);
  return (
    <QVText id={id} aria-live="polite" style={[styles.message, error ? styles.error : null, style]}>
      {error || help || ' '}
    </QVText>
  );
}

const useStyles = createStyles({
  message: { marginTop: 4, fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  error: { fontFamily: '$fontPrimaryMedium', color: '$error' },
});
