/*
 * Draws a row with the page's picture on the left, and its shortened title and a dismiss button on
 * the right. It keeps no state: a press passes the page's URL to the parent, which has to remove
 * the preview itself.
 */
import { Pressable, View } from 'react-native';
import { truncateText } from '@/components/feeds/cards/truncateText';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import { QVText } from '@/components/QVText';
import { Image } from '@/platform/Image';
import { images } from '@/resources/images';
import type { OpenGraph } from '@/services/feeds/types';

const MAX_TITLE_LENGTH = 75;

interface Props {
  og: OpenGraph;
  /**
   * Optional: without it the button still shows, but a press does nothing.
   */
  onPressDismiss?: (url?: string) => void;
  styles?: StyleOverrides;
}

/** One-line preview of a linked page, shown while a post is being written. */
export function UrlPreview({ og, onPressDismiss, styles }: Props) {
  const sheet = buildStylesheet('urlPreview', styles);
  // Without any images the left column stays empty. If the first entry exists but has no `image`
  // address, the default picture takes its place.
  const [firstImage] = og.images ?? [];
  return (
    <View style={sheet.wrapper}>
      <View style={sheet.leftColumn}>
        {firstImage ? (
          <Image
            source={
              firstImage.image ? { uri: firstImage.image } : images.feed.openGraphDefaultImage
            }
            accessible={false}
            style={sheet.image}
          />
        ) : null}
      </View>
      <View style={sheet.rightColumn}>
        <QVText style={sheet.textStyle}>{truncateText(og.title, MAX_TITLE_LENGTH)}</QVText>
        <Pressable
          role="button"
          aria-label="Remove the preview"
          hitSlop={12}
          onPress={() => onPressDismiss?.(og.url)}
        >
          <Image source={images.icons.crossClose} style={sheet.closeButton} />
        </Pressable>
      </View>
    </View>
  );
}
