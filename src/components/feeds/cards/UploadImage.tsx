/*
 * Draws an icon button that passes a tap to its caller and doesn't open a picker itself. Its label
 * is set explicitly because the button contains no text.
 */
import { Image } from '@/platform/Image';
import { Pressable } from 'react-native';
import { images } from '@/resources/images';
import { buildStylesheet, type StyleOverrides } from '../styles/buildStylesheet';

interface Props {
  /**
   * Without it, the button is still shown but a tap has no effect.
   */
  onUploadButtonPress?: () => void;
  styles?: StyleOverrides;
}

/** Button to pick a photo. */
export function UploadImage({ onUploadButtonPress, styles }: Props) {
  const { container, image } = buildStylesheet('uploadImage', styles);
  return (
    <Pressable
      role="button"
      aria-label="Pick a photo"
      onPress={onUploadButtonPress}
      style={container}
    >
      <Image source={images.profile.addPhotoIcon} style={image} />
    </Pressable>
  );
}
