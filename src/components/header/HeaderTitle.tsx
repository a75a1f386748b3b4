import { createStyles } from '@/resources/createStyles';
import { isAndroid, useIsNarrow } from '@/resources/device';
import { defaultStackNavigatorStyle } from '@/resources/sharedStyles';
import { headerTypeLimit } from '../buttons/buttonStyles';
import { QVText } from '../QVText';

/** The title of every header. A long one is cut. */
export function HeaderTitle({ children }: { children?: string }) {
  const styles = useStyles();
  const isNarrow = useIsNarrow();
  return (
    <QVText
      role="heading"
      aria-level={1}
      numberOfLines={1}
      maxFontSizeMultiplier={headerTypeLimit}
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
