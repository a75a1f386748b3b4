/*
 * Shows the picked photo, cropped to fill a frame that the parent sizes, with an optional button
 * that only reports the tap.
 */
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import type { PickedPhoto } from '@/services/drafts/photos';
import { IconButton } from '../buttons/IconButton';
import { QVCachedImage } from '../images/QVCachedImage';

type Props = {
  photo: PickedPhoto;
  /**
   * Without it, there is no remove button.
   */
  onRemove?: () => void;
  /** Determines the size. */
  style?: StyleProp<ViewStyle>;
};

/** Preview of the photo that is sent with a text. */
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
        <IconButton
          label="Remove photo"
          icon={images.icons.closeCrossBlackCircleIcon}
          size={28}
          onPress={onRemove}
          style={styles.remove}
        />
      )}
    </View>
  );
}

/**
 * The photo fills the frame with `flex: 1`, so it needs a size from outside, such as ChatInput's
 * 94 by 94. The button extends 2 beyond the corner, so `overflow: 'hidden'` on the frame would cut
 * it off.
 */
const useStyles = createStyles({
  frame: { borderRadius: 8 },
  photo: { flex: 1, borderRadius: 8, backgroundColor: '$imageLoading' },
  remove: { position: 'absolute', top: -2, right: -2 },
});
