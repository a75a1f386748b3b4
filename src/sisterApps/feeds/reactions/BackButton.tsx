/*
 * Draws a back arrow as a button and leaves the navigation to the caller: without `pressed`, a
 * press does nothing.
 */
import { Pressable } from 'react-native';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import { Image } from '@/platform/Image';
import { images } from '@/resources/images';

interface Props {
  /**
   * Tints the arrow `#007AFF`. Otherwise no tint is set, and the image keeps its own colours.
   */
  blue?: boolean;
  /** Called when the button is pressed. */
  pressed?: () => void;
  styles?: StyleOverrides;
}

export function BackButton({ blue = false, pressed, styles }: Props) {
  const { backButton, backArrow } = buildStylesheet('backButton', styles);
  return (
    <Pressable role="button" aria-label="Back" onPress={pressed} style={backButton}>
      <Image
        source={images.backButton}
        tintColor={blue ? '#007AFF' : undefined}
        style={backArrow}
      />
    </Pressable>
  );
}
