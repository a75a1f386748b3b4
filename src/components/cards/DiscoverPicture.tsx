import { useState } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/platform/Image';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { QVCachedImage } from '../images/QVCachedImage';

interface Props {
  address?: string;
  isPodcast: boolean;
  /** Of the sign that says there is something to hear. */
  signSize: number;
  style: StyleProp<ViewStyle>;
}

/** The picture of an article or a podcast, which fills its place. */
export function DiscoverPicture({ address, isPodcast, signSize, style }: Props) {
  const styles = useStyles();
  const [hasLoaded, setHasLoaded] = useState(false);
  return (
    <View style={[styles.frame, style]}>
      {address ? (
        <QVCachedImage
          source={{ uri: address }}
          placeholder={images.graphics.defaultArticleImage}
          placeholderContentFit="cover"
          contentFit="cover"
          onDisplay={() => setHasLoaded(true)}
          style={styles.fill}
        />
      ) : null}
      {isPodcast && hasLoaded && (
        <View style={[styles.fill, styles.shade]}>
          <Image
            source={images.discover.icons.play}
            style={{ width: signSize, height: signSize }}
          />
        </View>
      )}
    </View>
  );
}

const useStyles = createStyles({
  frame: { borderRadius: 2, overflow: 'hidden', backgroundColor: '$grayLightBackground' },
  fill: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  shade: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
});
