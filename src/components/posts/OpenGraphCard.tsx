/*
 * Shows a linked page as a touchable card with an image, a title and the host name. The image and
 * the link are worked out separately: the image URL is parsed and passed through `toSecureUrl`,
 * while the link goes to `onPress` as it is in the data. If the image is missing or fails to load,
 * the default image takes its place. `fullWidthLayout` changes the order as well as the sizes,
 * since the host then stands above the title.
 */
import { useState } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { QVText } from '@/components/QVText';
import { toSecureUrl } from '@/lib/siteUrls';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { images } from '@/resources/images';
import type { OpenGraph } from '@/services/feeds/types';

/** Open Graph data of a linked page. Some previews have their image URLs in `url` instead of `image`. */
export type OpenGraphData = Omit<OpenGraph, 'images'> & {
  images?: readonly { image?: string; url?: string }[];
};

interface Props {
  og: OpenGraphData;
  onPress?: (url: string) => void;
  onLongPress?: () => void;
  /** Style of the touch target. */
  style?: StyleProp<ViewStyle>;
  /** Style of the frame. */
  containerStyle?: StyleProp<ViewStyle>;
  /** Large layout for posts. */
  fullWidthLayout?: boolean;
}

/**
 * Gives null for a missing, empty or malformed URL. The `URL` constructor throws on text without a
 * scheme, such as `news.test/a`, and that must not break the rendering of the card.
 */
function parseUrl(url: string | undefined): URL | null {
  try {
    return url ? new URL(url) : null;
  } catch {
    return null;
  }
}

/** Preview card of a linked page. */
export function OpenGraphCard({
  og,
  onPress,
  onLongPress,
  style,
  containerStyle,
  fullWidthLayout = false,
}: Props) {
  const styles = useStyles();
  // Holds the URL that failed rather than a flag, so a card that gets another preview tries the
  // new image.
  const [failedSource, setFailedSource] = useState<string>();
  const [firstImage] = og.images ?? [];
  // With `||`, an empty `image` falls through to `url` too.
  const source = toSecureUrl(parseUrl(firstImage?.image || firstImage?.url)?.href ?? '');
  // The host is taken from the same URL that a tap opens. If `original_url` is on other.test and
  // `url` on news.test, the card shows other.test.
  const url = og.original_url || og.url;
  const host = parseUrl(url)?.hostname;

  const hostLabel = host ? (
    <QVText style={[styles.host, fullWidthLayout && styles.largeHost]}>{host}</QVText>
  ) : null;
  return (
    <Pressable
      role="link"
      // Title and host are read out in the order in which they are shown.
      aria-label={(fullWidthLayout ? [host, og.title] : [og.title, host])
        .filter(Boolean)
        .join(', ')}
      disabled={!onPress && !onLongPress}
      onPress={() => url && onPress?.(url)}
      onLongPress={onLongPress}
      delayLongPress={1000}
      style={style}
    >
      {({ pressed }) => (
        <View style={[styles.frame, containerStyle]}>
          <QVCachedImage
            key={source}
            source={
              source && source !== failedSource
                ? { uri: source }
                : images.graphics.defaultArticleImage
            }
            placeholder={images.graphics.defaultArticleImage}
            placeholderContentFit="cover"
            contentFit="cover"
            onError={() => setFailedSource(source)}
            accessible={false}
            style={[styles.image, fullWidthLayout && styles.largeImage]}
          />
          <View
            style={[styles.texts, fullWidthLayout && styles.largeTexts, pressed && styles.pressed]}
          >
            {fullWidthLayout && hostLabel}
            <QVText numberOfLines={fullWidthLayout ? undefined : 2} style={styles.title}>
              {og.title}
            </QVText>
            {!fullWidthLayout && hostLabel}
          </View>
        </View>
      )}
    </Pressable>
  );
}

/**
 * The large image has the ratio 16:9: a screen 400 wide gives a height of 400 * 9 / 16 = 225.
 */
const useStyles = createStyles({
  frame: {
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: '$openGraphBorder',
    borderRadius: 6,
  },
  image: { width: '100%', height: 120, backgroundColor: '$imageLoading' },
  largeImage: { height: Math.round((screenWidth * 9) / 16) },
  texts: { gap: 3, paddingVertical: 8, paddingHorizontal: 10, backgroundColor: '$white' },
  largeTexts: { paddingHorizontal: 16, backgroundColor: '$openGraphTextBackground' },
  pressed: { backgroundColor: '$extraLightBlueGray' },
  host: { fontSize: 12, lineHeight: 16, color: '$feedHeaderSecondaryText' },
  largeHost: { color: '$defaultText' }, // grey has too little contrast on this background
  title: { fontFamily: '$fontPrimarySemiBold', fontSize: 16, lineHeight: 22 },
});
