/*
 * Draws grey shapes in the rough layout of a profile, with an activity indicator in the photo
 * area, and hands them to a wrapper with a delay of 300 ms.
 */
import { View } from 'react-native';
import { Delayed } from '@/components/states/Delayed';
import { QVActivityIndicator } from '@/components/overlays/QVActivityIndicator';
import { createStyles } from '@/resources/createStyles';
import { profilePictureHeight } from '@/resources/device';

/** Placeholder for a profile that is loading. */
export function ProfileSkeleton() {
  // The photo area takes its height from the same device constant as the real photos.
  const styles = useStyles();
  return (
    <Delayed delayMs={300}>
      <View>
        <View style={[styles.shape, { height: profilePictureHeight }]}>
          <QVActivityIndicator visible />
        </View>
        <View style={styles.lines}>
          <View style={[styles.shape, styles.button]} />
          <View style={[styles.shape, styles.name]} />
          <View style={[styles.shape, styles.line, { width: '64%' }]} />
          <View style={[styles.shape, styles.line, styles.text]} />
          <View style={[styles.shape, styles.line]} />
          <View style={[styles.shape, styles.line, { width: '80%' }]} />
        </View>
      </View>
    </Delayed>
  );
}

/**
 * Radii of half the height give the name (24 and 12) and the lines (14 and 7) round ends. Margins
 * add to the gap: `text` starts 12 + 32 = 44 below the line before it.
 */
const useStyles = createStyles({
  shape: { backgroundColor: '$grayLightBackground' },
  lines: { padding: 16, paddingTop: 20, gap: 12 },
  button: { height: 48, borderRadius: 6 },
  name: { width: '48%', height: 24, marginTop: 16, borderRadius: 12 },
  line: { height: 14, borderRadius: 7 },
  text: { marginTop: 32 },
});
