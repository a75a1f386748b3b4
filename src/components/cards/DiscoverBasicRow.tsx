import { Image } from '@/platform/Image';
import { memo } from 'react';
import { Pressable, View, type StyleProp, type ViewStyle } from 'react-native';
import type { DiscoverItem } from '@/lib/discoverItems';
import { constants } from '@/resources/constants';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { useIsTight } from '@/resources/device';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { QVCachedImage } from '../images/QVCachedImage';
import { ProgressBar, TimeLeft } from '../podcasts/Progress';
import { SmartPlayButton } from '../podcasts/SmartPlayButton';
import { QVText } from '../QVText';
import { DiscoverPicture } from './DiscoverPicture';

interface Props {
  item: DiscoverItem;
  onPress?: (item: DiscoverItem, autoPlay: boolean) => void;
  roundImage?: boolean;
  // For podcasts only.
  showRightPlayButton?: boolean;
  showProgressBar?: boolean;
  showRemainingTime?: boolean;
  /** Of all that can be pressed. */
  containerStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/** One article or podcast of a list, its picture at the left. */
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
  const isTight = useIsTight();
  const { $feedHeaderSecondaryText } = useStyleVariables();
  const { type, title, image, authorName, sourceText = strings.discover.defaultSource } = item;
  const isPodcast = type === constants.PODCAST_TYPE;
  return (
    <View style={[styles.whole, containerStyle]}>
      <Pressable
        role="button"
        onPress={() => onPress?.(item, false)}
        style={[
          styles.row,
          roundImage && styles.middle,
          isTight && !roundImage && styles.stacked,
          showRightPlayButton && styles.beforeButton,
          style,
        ]}
      >
        {image && !roundImage ? (
          <DiscoverPicture
            key={image}
            address={image}
            isPodcast={isPodcast}
            signSize={40}
            style={styles.picture}
          />
        ) : null}
        {image && roundImage ? (
          <QVCachedImage
            source={{ uri: image }}
            placeholder={images.graphics.defaultArticleImage}
            placeholderContentFit="cover"
            contentFit="cover"
            style={[styles.round, isTight && styles.smallRound]}
          />
        ) : null}
        <View style={styles.texts}>
          <QVText numberOfLines={isTight ? undefined : 2} style={styles.detail}>
            {isPodcast ? authorName : sourceText}
          </QVText>
          <QVText numberOfLines={isTight ? undefined : 3} style={styles.title}>
            {title}
          </QVText>
          {isPodcast && (
            <View style={styles.length}>
              <Image
                source={images.discover.icons.audio}
                tintColor={$feedHeaderSecondaryText}
                style={styles.audio}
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

const useStyles = createStyles({
  whole: { flexDirection: 'row', alignItems: 'center' },
  row: { flex: 1, flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 12 },
  middle: { alignItems: 'center' },
  /** The text below the picture. */
  stacked: { flexDirection: 'column' },
  beforeButton: { paddingRight: 0 },
  round: { width: 70, height: 70, borderRadius: 35, backgroundColor: '$grayLightBackground' },
  smallRound: { width: 40, height: 40 },
  picture: { width: 140, height: 105 },
  texts: { flex: 1, gap: 4 },
  detail: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  title: { fontFamily: '$fontTitle', fontSize: 16, lineHeight: 22 },
  length: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  audio: { width: 16, height: 16 },
  time: { flexShrink: 1 },
});
