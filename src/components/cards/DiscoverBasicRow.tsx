/*
 * Renders a compact list row: a pressable area with an image and texts and, for podcasts, an
 * optional play button and progress bar. The last two are siblings of the pressable area, so the
 * play button isn't nested in another button. Both the row and the play button report to the same
 * onPress callback. The component is memoized, so a caller that passes a new callback or style
 * object on each render loses that benefit.
 */
import { Image } from '@/platform/Image';
import { memo } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import type { DiscoverItem } from '@/lib/discoverItems';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { useHasLittleTextSpace } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVCachedImage } from '../images/QVCachedImage';
import { ProgressBar, TimeLeft } from '../podcasts/Progress';
import { SmartPlayButton } from '../podcasts/SmartPlayButton';
import { QVText } from '../QVText';
import { DiscoverPicture } from './DiscoverPicture';

interface Props {
  item: DiscoverItem;
  /**
   * The second argument tells the two press targets apart: false for the row itself, true for the
   * play button.
   */
  onPress?: (item: DiscoverItem, autoPlay: boolean) => void;
  /**
   * Shows a circle of 70 points, or 40 with little text space, instead of the 140 by 105 picture.
   * The row then stays horizontal even with little text space, and podcasts get no play icon on
   * the image.
   */
  roundImage?: boolean;
  // The next three props only affect podcasts.
  showRightPlayButton?: boolean;
  showProgressBar?: boolean;
  /**
   * Shows TimeLeft in place of the fixed item.time.
   */
  showRemainingTime?: boolean;
  /** Style of the whole row, including the play button. */
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * Style of the pressable area only. It comes last, so it overrides the layout variants chosen
   * below.
   */
  style?: StyleProp<ViewStyle>;
}

/** List row for an article or a podcast, with the image on the left. */
export const DiscoverBasicRow = memo(function DiscoverBasicRow({
  item,
  onPress,
  roundImage = false,
  showRightPlayButton = false,
  showProgressBar = false,
  showRemainingTime = false,
  containerStyle,
  style,
}: Props) {
  const styles = useStyles();
  // With little text space, the line limits are lifted so that long texts wrap instead of being
  // cut off.
  const hasLittleTextSpace = useHasLittleTextSpace();
  const { $feedHeaderSecondaryText } = useStyleVariables();
  // The default source only replaces an undefined sourceText. An empty string is kept.
  const { type, title, image, authorName, sourceText = strings.discover.defaultSource } = item;
  // An item of another type, or without one, is treated as an article: it shows its source instead
  // of an author, and no duration.
  const isPodcast = type === constants.PODCAST_TYPE;
  // The picture is keyed by its URL because DiscoverPicture remembers that it has loaded. Without
  // the key, a row that gets another item would show the play icon before the new image appears.
  // An item without an image gets no empty frame, so its texts start at the left.
  return (
    <View style={[styles.container, containerStyle]}>
      <Pressable
        role="button"
        onPress={() => onPress?.(item, false)}
        style={[
          styles.row,
          roundImage && styles.centered,
          hasLittleTextSpace && !roundImage && styles.stacked,
          showRightPlayButton && styles.withPlayButton,
          style,
        ]}
      >
        {image && !roundImage ? (
          <DiscoverPicture
            key={image}
            url={image}
            isPodcast={isPodcast}
            playIconSize={40}
            style={styles.image}
          />
        ) : null}
        {image && roundImage ? (
          <QVCachedImage
            source={{ uri: image }}
            placeholder={images.graphics.defaultArticleImage}
            placeholderContentFit="cover"
            contentFit="cover"
            style={[styles.roundImage, hasLittleTextSpace && styles.smallRoundImage]}
          />
        ) : null}
        <View style={styles.texts}>
          <QVText numberOfLines={hasLittleTextSpace ? undefined : 2} style={styles.detail}>
            {isPodcast ? authorName : sourceText}
          </QVText>
          <QVText numberOfLines={hasLittleTextSpace ? undefined : 3} style={styles.title}>
            {title}
          </QVText>
          {isPodcast && (
            <View style={styles.duration}>
              <Image
                source={images.discover.icons.audio}
                tintColor={$feedHeaderSecondaryText}
                style={styles.audioIcon}
              />
              <QVText style={[styles.detail, styles.time]}>
                {showRemainingTime ? <TimeLeft item={item} /> : item.time}
              </QVText>
            </View>
          )}
        </View>
      </Pressable>
      {showRightPlayButton && isPodcast && (
        <SmartPlayButton item={item} onPress={() => onPress?.(item, true)} />
      )}
      {showProgressBar && isPodcast && <ProgressBar item={item} />}
    </View>
  );
});

/**
 * The flex of the row leaves the play button its own width at the right edge, and the flex of the
 * texts fills what the image leaves free.
 */
const useStyles = createStyles({
  container: { flexDirection: 'row', alignItems: 'center' },
  row: { flex: 1, flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 12 },
  centered: { alignItems: 'center' },
  /** Puts the text below the image. */
  stacked: { flexDirection: 'column' },
  withPlayButton: { paddingRight: 0 },
  roundImage: { width: 70, height: 70, borderRadius: 35, backgroundColor: '$grayLightBackground' },
  smallRoundImage: { width: 40, height: 40 },
  image: { width: 140, height: 105 },
  texts: { flex: 1, gap: 4 },
  detail: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  title: { fontFamily: '$fontTitle', fontSize: 16, lineHeight: 22 },
  duration: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  audioIcon: { width: 16, height: 16 },
  time: { flexShrink: 1 },
});
