/*
 * Draws an image in a grey frame and, for podcasts, lays a darkened play icon over it once the
 * image is displayed. The loaded state never returns to false, so a parent that can switch to
 * another image must use the URL as the key.
 */
import { useState } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/platform/Image';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { QVCachedImage } from '../images/QVCachedImage';

interface Props {
  url?: string;
  isPodcast: boolean;
  playIconSize: number;
  /**
   * Must give the frame a height: the image and the overlay are positioned absolutely and add
   * none.
   */
  style: StyleProp<ViewStyle>;
}

/** Image of an article or a podcast. Podcasts have a play icon on top. */
export function DiscoverPicture({ url, isPodcast, playIconSize, style }: Props) {
  const styles = useStyles();
  // Stays false without a URL, so such a podcast shows the plain frame and no play icon.
  const [hasLoaded, setHasLoaded] = useState(false);
  return (
    <View style={[styles.frame, style]}>
      {url ? (
        <QVCachedImage
          source={{ uri: url }}
          placeholder={images.graphics.defaultArticleImage}
          placeholderContentFit="cover"
          contentFit="cover"
          onDisplay={() => setHasLoaded(true)}
          style={styles.fill}
        />
      ) : null}
      {isPodcast && hasLoaded && (
        <View style={[styles.fill, styles.playOverlay]}>
          <Image
            source={images.discover.icons.play}
            style={{ width: playIconSize, height: playIconSize }}
          />
        </View>
      )}
    </View>
  );
}

const useStyles = createStyles({
  frame: { borderRadius: 2, overflow: 'hidden', backgroundColor: '$grayLightBackground' },
  fill: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  playOverlay: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
});
