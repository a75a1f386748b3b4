/*
 * Draws a close icon inside a larger touch area and passes the press on to its parent, which has
 * to hide the pill itself.
 */
import { Image } from '@/platform/Image';
import { Pressable } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';

/** Takes the pill away that it stands in. */
export function PillCross({ onPress }: { onPress: () => void }) {
  const styles = useStyles();
  return (
    <Pressable
      role="button"
      aria-label={strings.labels.close}
      hitSlop={8}
      onPress={onPress}
      style={styles.area}
    >
      <Image source={images.icons.crossCloseWhite} style={styles.cross} />
    </Pressable>
  );
}

/**
 * The area leaves 15 points around the 14 point icon, and `hitSlop` extends it to 60 by 60.
 */
const useStyles = createStyles({
  area: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  cross: { width: 14, height: 14 },
});
