/*
 * Puts a heading above whatever children it receives, giving the profile's sections the same
 * spacing and title style.
 */
import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { QVText } from '../QVText';

/** Section of a profile with its heading. */
export function ProfileSection({ title, children }: PropsWithChildren<{ title: string }>) {
  const styles = useStyles();
  return (
    <View style={styles.section}>
      <QVText role="heading" style={styles.title}>
        {title}
      </QVText>
      {children}
    </View>
  );
}

/**
 * The space lies above each section, so the last one adds none below itself.
 */
const useStyles = createStyles({
  section: { marginTop: 24 },
  title: { marginBottom: 12, fontFamily: '$fontTitle', fontSize: 18, lineHeight: 24 },
});
