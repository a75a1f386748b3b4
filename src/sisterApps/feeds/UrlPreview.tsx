import { Pressable, View } from 'react-native';
import { cutText } from '@/components/feeds/cards/cutText';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import { QVText } from '@/components/QVText';
import { Image } from '@/platform/Image';
import { images } from '@/resources/images';
import type { OpenGraph } from '@/services/feeds/types';

const LIMIT = 75;

interface Props {
  og: OpenGraph;
  onPressDismiss?: (url?: string) => void;
  styles?: StyleOverrides;
}

/** A linked page in one line, while a post is being written. */
export function UrlPreview({ og, onPressDismiss, styles }: Props) {
  const sheet = buildStylesheet('urlPreview', styles);
  const [first] = og.images ?? [];
  return (
    <View style={sheet.wrapper}>
      <View style={sheet.leftColumn}>
        {first ? (
          <Image
            source={first.image ? { uri: first.image } : images.feed.openGraphDefaultImage}
            accessible={false}
            style={sheet.image}
          />
        ) : null}
      </View>
      <View style={sheet.rightColumn}>
        <QVText style={sheet.textStyle}>{cutText(og.title, LIMIT)}</QVText>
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
