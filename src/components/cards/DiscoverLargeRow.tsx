import { Image } from '@/platform/Image';
import { useState } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { screenWidth, useIsTight } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVCachedImage } from '../images/QVCachedImage';
import { QVText } from '../QVText';
import type { FeedArticle, LongPressArticle, PressArticle } from './feedArticle';

type Props = {
  item: FeedArticle;
  onPress?: PressArticle;
  onLongPress?: LongPressArticle;
  style?: StyleProp<ViewStyle>;
};

/** One article or podcast with a wide picture. */
export function DiscoverLargeRow({ item, onPress, onLongPress, style }: Props) {
  const styles = useStyles();
  const isTight = useIsTight();
  const { $feedHeaderSecondaryText } = useStyleVariables();
  const [hasLoaded, setHasLoaded] = useState(false);
  const { image, title, sourceText, authorName, author, time } = item;
  const isPodcast = item.type === constants.PODCAST_TYPE;
  return (
    <Pressable
      role="button"
      onPress={() => onPress?.(item, false)}
      onLongPress={onLongPress && (() => onLongPress(item))}
      delayLongPress={1000}
      style={[styles.row, style]}
    >
      <View style={styles.picture}>
        {image ? (
          <QVCachedImage
            source={{ uri: image }}
            placeholder={images.graphics.defaultArticleImage}
            placeholderContentFit="cover"
            contentFit="cover"
            onLoad={() => setHasLoaded(true)}
            style={styles.fill}
          />
        ) : null}
        {isPodcast && hasLoaded && (
          <View style={[styles.fill, styles.shade]}>
            <Image source={images.discover.icons.play} style={styles.play} />
          </View>
        )}
      </View>
      {isPodcast ? (
        <View style={styles.source}>
          <QVText
            numberOfLines={isTight ? undefined : 1}
            style={[styles.sourceText, styles.author]}
          >
            {authorName || author}
          </QVText>
          <Image
            source={images.discover.icons.audio}
            tintColor={$feedHeaderSecondaryText}
            style={styles.audio}
          />
          <QVText style={styles.sourceText}>{time}</QVText>
        </View>
      ) : (
        <QVText numberOfLines={isTight ? undefined : 1} style={[styles.source, styles.sourceText]}>
          {sourceText || strings.discover.defaultSource}
        </QVText>
      )}
      <QVText numberOfLines={isTight ? undefined : 2} style={styles.title}>
        {title}
      </QVText>
    </Pressable>
  );
}

const useStyles = createStyles({
  row: { marginHorizontal: 18 },
  picture: {
    height: Math.round((screenWidth * 9) / 16),
    borderRadius: 2,
    overflow: 'hidden',
    backgroundColor: '$grayLightBackground',
  },
  fill: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  shade: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  play: { width: 75, height: 75 },
  source: { flexDirection: 'row', alignItems: 'center', marginTop: 12 },
  sourceText: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  author: { flexShrink: 1 },
  audio: { width: 16, height: 13, marginLeft: 12, marginRight: 4 },
  title: { marginTop: 4, fontFamily: '$fontPrimaryMedium', fontSize: 18, lineHeight: 24 },
});
