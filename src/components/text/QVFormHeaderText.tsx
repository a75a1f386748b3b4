import type { TextProps } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { isSmallScreen } from '@/resources/device';
import { QVText } from '../QVText';

/** The heading of every form and question. */
export function QVFormHeaderText({ style, ...props }: TextProps) {
  const styles = useStyles();
  // Large as it is, it would break inside its words at the largest type.
  return (
    <QVText role="heading" maxFontSizeMultiplier={1.5} {...props} style={[styles.heading, style]} />
  );
}

const useStyles = createStyles({
  heading: {
    fontFamily: '$fontTitle',
    color: '$defaultText',
    fontSize: isSmallScreen ? 30 : 34,
    lineHeight: isSmallScreen ? 32 : 36,
  },
});
