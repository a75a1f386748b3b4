import { useState } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { QVText } from '@/components/QVText';
import { secured } from '@/lib/siteAddress';
import { createStyles } from '@/resources/createStyles';
import { screenWidth } from '@/resources/device';
import { images } from '@/resources/images';
import type { OpenGraph } from '@/services/feeds/types';

/** What a linked page says about itself. Some previews name their pictures in another way. */
export type OpenGraphData = Omit<OpenGraph, 'images'> & {
  images?: readonly { image?: string; url?: string }[];
};

interface Props {
  og: OpenGraphData;
  onPress?: (address: string) => void;
  onLongPress?: () => void;
  /** Of the area to press. */
  style?: StyleProp<ViewStyle>;
  /** Of the frame. */
  containerStyle?: StyleProp<ViewStyle>;
  /** The large form, for posts. */
  fullWidthLayout?: boolean;
}

function parsed(address: string | undefined): URL | null {
  try {
    return address ? new URL(address) : null;
  } catch {
    return null;
  }
}

/** The page that a post links to. */
export function OpenGraphCard({
  og,
  onPress,
  onLongPress,
  style,
  containerStyle,
  fullWidthLayout = false,
}: Props) {
  const styles = useStyles();
  const [failed, setFailed] = useState<string>();
  const [picture] = og.images ?? [];
  const source = secured(parsed(picture?.image || picture?.url)?.href ?? '');
  const address = og.original_url || og.url;
  const host = parsed(address)?.hostname; // of the page that a press opens

  const site = host ? (
    <QVText style={[styles.host, fullWidthLayout && styles.largeHost]}>{host}</QVText>
  ) : null;
  return (
    <Pressable
      role="link"
      // As it stands there.
      aria-label={(fullWidthLayout ? [host, og.title] : [og.title, host])
        .filter(Boolean)
        .join(', ')}
      disabled={!onPress && !onLongPress}
      onPress={() => address && onPress?.(address)}
      onLongPress={onLongPress}
      delayLongPress={1000}
      style={style}
    >
      {({ pressed }) => (
        <View style={[styles.frame, containerStyle]}>
          <QVCachedImage
            key={source}
            source={
              source && source !== failed ? { uri: source } : images.graphics.defaultArticleImage
            }
            placeholder={images.graphics.defaultArticleImage}
            placeholderContentFit="cover"
            contentFit="cover"
            onError={() => setFailed(source)}
            accessible={false}
            style={[styles.picture, fullWidthLayout && styles.largePicture]}
          />
          <View
            style={[styles.texts, fullWidthLayout && styles.largeTexts, pressed && styles.pressed]}
          >
            {fullWidthLayout && site}
            <QVText numberOfLines={fullWidthLayout ? undefined : 2} style={styles.title}>
              {og.title}
            </QVText>
            {!fullWidthLayout && site}
          </View>
        </View>
      )}
    </Pressable>
  );
}

const useStyles = createStyles({
  frame: {
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: '$openGraphBorder',
    borderRadius: 6,
  },
  picture: { width: '100%', height: 120, backgroundColor: '$imageLoading' },
  largePicture: { height: Math.round((screenWidth * 9) / 16) },
  texts: { gap: 3, paddingVertical: 8, paddingHorizontal: 10, backgroundColor: '$white' },
  largeTexts: { paddingHorizontal: 16, backgroundColor: '$openGraphTextBackground' },
  pressed: { backgroundColor: '$extraLightBlueGray' },
  host: { fontSize: 12, lineHeight: 16, color: '$feedHeaderSecondaryText' },
  largeHost: { color: '$defaultText' }, // grey can't be read on that ground
  title: { fontFamily: '$fontPrimarySemiBold', fontSize: 16, lineHeight: 22 },
});
