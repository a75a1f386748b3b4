import { useState } from 'react';
import { Pressable } from 'react-native';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { toSecureUrl } from '@/lib/siteUrls';
import { useRetryOnReconnect } from '@/services/network/useRetryOnReconnect';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import { getPhotoKey } from '@/services/feeds/activityDisplay';
import type { FeedPicture } from '@/services/feeds/types';

interface Props {
  /** Only the URL if the image's size is unknown. */
  image: FeedPicture | string;
  onPress?: (url: string) => void;
}

const DEFAULT_HEIGHT = 180;

const getDisplayHeight = (width: number, height: number): number =>
  Math.min(constants.MESSAGE_IMAGE_MAX_HEIGHT, Math.round((screenWidth / width) * height));

/** Heights of loaded images whose size isn't stored in the post, so that their rows keep their height when they remount. */
const loadedHeights = new Map<string, number>();

/** Image of a post, as wide as the screen. */
export function CardImage({ image, onPress }: Props) {
  const styles = useStyles();
  const picture: FeedPicture = typeof image === 'string' ? { url: image } : image;
  const { width = 0, height = 0 } = picture;
  const url = toSecureUrl(picture.url);
  const key = getPhotoKey(image);
  const [loadedHeight, setLoadedHeight] = useState(() => loadedHeights.get(key));
  /** A URL from the search index may have expired. Then the photo gets another one when the post has been refetched. */
  const [failedUrl, setFailedUrl] = useState<string>();
  const hasFailed = failedUrl === url;
  useRetryOnReconnect(hasFailed, () => setFailedUrl(undefined));
  const hasKnownSize = width > 0 && height > 0;

  return (
    <Pressable
      role={onPress ? 'button' : 'img'}
      aria-label="Photo"
      disabled={!onPress}
      onPress={() => onPress?.(url)}
      style={({ pressed }) => [
        styles.frame,
        {
          height: hasKnownSize ? getDisplayHeight(width, height) : (loadedHeight ?? DEFAULT_HEIGHT),
        },
        pressed && styles.pressed,
      ]}
      {...qvTestID(testIds.POST_IMAGE)}
    >
      <QVCachedImage
        source={hasFailed ? images.graphics.defaultArticleImage : { uri: url, cacheKey: key }}
        placeholder={images.graphics.defaultArticleImage}
        placeholderContentFit="cover"
        contentFit="cover"
        onLoad={(size) => {
          if (hasKnownSize || hasFailed) return;
          loadedHeights.set(key, getDisplayHeight(size.width, size.height));
          setLoadedHeight(loadedHeights.get(key));
        }}
        onError={() => setFailedUrl(url)}
        accessible={false}
        style={styles.image}
      />
    </Pressable>
  );
}

const useStyles = createStyles({
  frame: { marginBottom: 10, backgroundColor: '$imageLoading' },
  pressed: { opacity: 0.9 },
  image: { flex: 1 },
});
