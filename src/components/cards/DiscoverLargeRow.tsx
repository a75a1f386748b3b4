/*
 * Shows a feed item as a wide picture with a source line and a title below it, all inside one
 * pressable that opens the item without autoplay. The type decides the middle line: author, audio
 * icon and time for a podcast, the source for anything else. Callers adjust the margins through
 * the style, which is applied last.
 */
import { Image } from '@/platform/Image';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { screenWidth, useHasLittleTextSpace } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';
import { DiscoverPicture } from './DiscoverPicture';
import type { FeedArticle, OnLongPressArticle, OnPressArticle } from './feedArticle';

type Props = {
  item: FeedArticle;
  onPress?: OnPressArticle;
  /**
   * Called after a press of one second, and the normal press is then skipped. Without this
   * handler, a long press counts as a normal one.
   */
  onLongPress?: OnLongPressArticle;
  style?: StyleProp<ViewStyle>;
};

/** Article or podcast with a wide image. */
export function DiscoverLargeRow({ item, onPress, onLongPress, style }: Props) {
  const styles = useStyles();
  const hasLittleTextSpace = useHasLittleTextSpace();
  const { $feedHeaderSecondaryText } = useStyleVariables();
  // Empty strings count as missing in the fallbacks below: authorName gives way to author, and
  // sourceText to the default source.
  const { image, title, sourceText, authorName, author, time } = item;
  const isPodcast = item.type === constants.PODCAST_TYPE;
  // The picture is rendered even without an image, so its grey frame keeps the layout the same.
  // Its key resets the loaded state when the image changes.
  return (
    <Pressable
      role="button"
      onPress={() => onPress?.(item, false)}
      onLongPress={onLongPress && (() => onLongPress(item))}
      delayLongPress={1000}
      style={[styles.row, style]}
    >
      <DiscoverPicture
        key={image}
        url={image}
        isPodcast={isPodcast}
        playIconSize={75}
        style={styles.image}
      />
      {isPodcast ? (
        <View style={styles.source}>
          <QVText
            numberOfLines={hasLittleTextSpace ? undefined : 1}
            style={[styles.sourceText, styles.author]}
          >
            {authorName || author}
          </QVText>
          <Image
            source={images.discover.icons.audio}
            tintColor={$feedHeaderSecondaryText}
            style={styles.audioIcon}
          />
          <QVText style={styles.sourceText}>{time}</QVText>
        </View>
      ) : (
        <QVText
          numberOfLines={hasLittleTextSpace ? undefined : 1}
          style={[styles.source, styles.sourceText]}
        >
          {sourceText || strings.discover.defaultSource}
        </QVText>
      )}
      <QVText numberOfLines={hasLittleTextSpace ? undefined : 2} style={styles.title}>
        {title}
      </QVText>
    </Pressable>
  );
}

/**
 * The image height follows the window and not the row, so it doesn't depend on the caller's
 * margins: a window of 390 points gives 219. The author can shrink, which keeps the audio icon and
 * the time visible next to a long name.
 */
const useStyles = createStyles({
  row: { marginHorizontal: 18 },
  image: { height: Math.round((screenWidth * 9) / 16) },
  source: { flexDirection: 'row', alignItems: 'center', marginTop: 12 },
  sourceText: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  author: { flexShrink: 1 },
  audioIcon: { width: 16, height: 13, marginLeft: 12, marginRight: 4 },
  title: { marginTop: 4, fontFamily: '$fontPrimaryMedium', fontSize: 18, lineHeight: 24 },
});
