import { Image } from '@/platform/Image';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import type { PickedPhoto } from '@/services/drafts/photos';
import { QVCachedImage } from '../images/QVCachedImage';

type Props = {
  photo: PickedPhoto;
  onRemove?: () => void;
  /** Its size. */
  style?: StyleProp<ViewStyle>;
};

/** The photo that goes with a text. */
export function PhotoPreview({ photo, onRemove, style }: Props) {
  const styles = useStyles();
  return (
    <View style={[styles.frame, style]}>
      <QVCachedImage
        source={{ uri: photo.uri }}
        contentFit="cover"
        accessibilityLabel="Your photo"
        style={styles.photo}
      />
      {onRemove && (
        <Pressable
          role="button"
          aria-label="Remove photo"
          onPress={onRemove}
          style={({ pressed }) => [styles.remove, pressed && styles.pressed]}
        >
          <Image source={images.icons.closeCrossBlackCircleIcon} style={styles.cross} />
        </Pressable>
      )}
    </View>
  );
}

const useStyles = createStyles({
  frame: { borderRadius: 8 },
  photo: { flex: 1, borderRadius: 8, backgroundColor: '$imageLoading' },
  remove: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 44,
    height: 44,
    padding: 6,
    alignItems: 'flex-end',
  },
  pressed: { opacity: 0.7 },
  cross: { width: 28, height: 28 },
});
