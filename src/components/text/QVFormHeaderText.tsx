import type { TextProps } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { isSmallScreen } from '@/resources/device';
import { QVText } from '../QVText';

/** Heading of a form or a question. */
export function QVFormHeaderText({ style, ...props }: TextProps) {
  const styles = useStyles();
  // The heading is already large: at the largest font sizes, single words would no longer fit on a line.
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
