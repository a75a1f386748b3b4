/*
 * Shows a picture over the full width of the screen, in a frame whose height is set before the
 * picture loads. The height comes from the noted size, else from an earlier load of the same URL,
 * else from a default. Once a picture without a noted size has loaded, its height goes into the
 * module's map and into state, so the frame adjusts now and starts with that height at the next
 * mount.
 */
import { useState } from 'react';
import { Pressable } from 'react-native';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { useAgainWhenConnected } from '@/services/network/useAgainWhenConnected';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import type { FeedPicture } from '@/services/feeds/types';

interface Props {
  /** An address alone, when nobody noted how large the picture is. */
  picture: FeedPicture | string;
  onPress?: (address: string) => void;
}

const HEIGHT_UNTIL_KNOWN = 180;

/**
 * Scales the height to the screen's width, up to a maximum: 1000 by 500 on a screen 400 wide gives
 * 400 / 1000 * 500 = 200. Noted sizes of 0 must not get here, as 0 by 0 would give NaN; `isNoted`
 * keeps them out.
 */
const heightOf = (width: number, height: number): number =>
  Math.min(constants.MESSAGE_IMAGE_MAX_HEIGHT, Math.round((screenWidth / width) * height));

/** Pictures without a noted size that have been loaded before. */
const knownHeights = new Map<string, number>();

/** The picture of a post, as wide as the screen. */
export function CardPicture({ picture, onPress }: Props) {
  const styles = useStyles();
  const { url, width = 0, height = 0 } = typeof picture === 'string' ? { url: picture } : picture;
  // Read from the map at mount only, so a caller that swaps the picture needs a new `key`.
  const [loadedHeight, setLoadedHeight] = useState(() => knownHeights.get(url));
  const [hasFailed, setHasFailed] = useState(false);
  useAgainWhenConnected(hasFailed, () => setHasFailed(false));
  const isNoted = width > 0 && height > 0;

  return (
    <Pressable
      role={onPress ? 'button' : 'img'}
      aria-label="Photo"
      disabled={!onPress}
      onPress={() => onPress?.(url)}
      style={({ pressed }) => [
        styles.frame,
        { height: isNoted ? heightOf(width, height) : (loadedHeight ?? HEIGHT_UNTIL_KNOWN) },
        pressed && styles.pressed,
      ]}
      {...qvTestID(testIds.POST_IMAGE)}
    >
      <QVCachedImage
        source={hasFailed ? images.graphics.defaultArticleImage : { uri: url }}
        placeholder={images.graphics.defaultArticleImage}
        placeholderContentFit="cover"
        contentFit="cover"
        onLoad={(size) => {
          // After a failure it is the default image that loads here, and its size must not be
          // stored under this URL.
          if (isNoted || hasFailed) return;
          knownHeights.set(url, heightOf(size.width, size.height));
          setLoadedHeight(knownHeights.get(url));
        }}
        onError={() => setHasFailed(true)}
        accessible={false}
        style={styles.picture}
      />
    </Pressable>
  );
}

const useStyles = createStyles({
  frame: { marginBottom: 10, backgroundColor: '$imageLoading' },
  pressed: { opacity: 0.9 },
  picture: { flex: 1 },
});
