/*
 * Renders the title above a group of answers, exposed to assistive technology as a level 2
 * heading.
 */
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';

export function SectionHeading({ children }: { children: string }) {
  const styles = useStyles();
  return (
    <QVText role="heading" aria-level={2} style={styles.heading}>
      {children}
    </QVText>
  );
}

const useStyles = createStyles({
  heading: { marginTop: 24, fontFamily: '$fontTitle', fontSize: 18, lineHeight: 24 },
});
