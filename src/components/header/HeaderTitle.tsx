/*
 * Renders the header's title as a level 1 heading for screen readers, with a cap on how far the
 * system's font size can enlarge it.
 */
import { createStyles } from '@/resources/createStyles';
import { isAndroid, useIsNarrow } from '@/resources/device';
import { defaultStackNavigatorStyle } from '@/resources/sharedStyles';
import { headerMaxFontScale } from '../buttons/buttonStyles';
import { QVText } from '../QVText';

/** Page title in the header, truncated to one line. */
export function HeaderTitle({ children }: { children?: string }) {
  const styles = useStyles();
  const isNarrow = useIsNarrow();
  // The order of the styles matters: `title` overrides the navigator's default, and on narrow
  // screens `small` replaces its font size with 15.
  return (
    <QVText
      role="heading"
      aria-level={1}
      numberOfLines={1}
      maxFontSizeMultiplier={headerMaxFontScale}
      style={[defaultStackNavigatorStyle.headerTitleStyle, styles.title, isNarrow && styles.small]}
    >
      {children}
    </QVText>
  );
}

const useStyles = createStyles({
  title: { fontSize: isAndroid ? 20 : 18, color: '$defaultText' },
  small: { fontSize: 15, textAlign: 'left' },
});
