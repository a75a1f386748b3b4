import { useEffect } from 'react';
import { AccessibilityInfo, Platform, type StyleProp, type TextStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { QVText } from '../QVText';

type Props = {
  /** Lets the field refer to the message with `aria-describedby`. */
  id?: string;
  error?: string | null;
  /** Shown while there is no error. */
  help?: string;
  style?: StyleProp<TextStyle>;
};

/** Error or help message below a field. Keeps its height while empty, so that the layout doesn't jump. */
export function FormMessage({ id, error, help, style }: Props) {
  const styles = useStyles();
  useEffect(() => {
    // iOS has no live regions.
    if (error && Platform.OS === 'ios') AccessibilityInfo.announceForAccessibility(error);
  }, [error]);
  return (
    <QVText
      id={id}
      accessibilityLiveRegion="polite" // React Native's `Text` ignores `aria-live`
      style={[styles.message, error ? styles.error : null, style]}
    >
      {error || help || ' '}
    </QVText>
  );
}

const useStyles = createStyles({
  message: { marginTop: 4, fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  error: { fontFamily: '$fontPrimaryMedium', color: '$error' },
});
