/*
 * Shows a category as a pressable row with a round image, a name, an optional description and a
 * chevron. When there is little space for text, the image shrinks and the right padding narrows,
 * which leaves more width for the texts.
 */
import { memo } from 'react';
import { Pressable, View } from 'react-native';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { QVText } from '@/components/QVText';
import { Image } from '@/platform/Image';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { useHasLittleTextSpace } from '@/resources/device';
import { images } from '@/resources/images';
import { listRow } from '@/resources/sharedStyles';
import type { DiscoverCategory } from '@/store';

interface Props {
  category: DiscoverCategory;
  /**
   * Receives the category, so a parent can pass the same function to every row, and `memo` can
   * skip rows whose props are unchanged.
   */
  onPress: (category: DiscoverCategory) => void;
}

export const CategoryRow = memo(function CategoryRow({ category, onPress }: Props) {
  const styles = useStyles();
  const isTight = useHasLittleTextSpace();
  // `tintColor` is passed as a prop, outside `useStyles`, so its color is looked up here.
  const { $grayIcon } = useStyleVariables();
  const { text, description, marqueeCircularImage } = category;
  return (
    <Pressable
      role="button"
      onPress={() => onPress(category)}
      style={[styles.row, isTight && styles.tightRow]}
    >
      <QVCachedImage
        source={{ uri: marqueeCircularImage?.url ?? '' }}
        placeholder={images.profile.defaultProfilePic}
        contentFit="cover"
        style={[styles.image, isTight && styles.smallImage]}
      />
      <View style={styles.texts}>
        <QVText numberOfLines={2} style={styles.name}>
          {text}
        </QVText>
        {description ? <QVText style={styles.description}>{description}</QVText> : null}
      </View>
      <Image source={images.icons.chevronRight} tintColor={$grayIcon} style={styles.chevron} />
    </Pressable>
  );
});

/**
 * The regular image of 60 plus twice the padding of 12 gives the minimum height of 84. A name on
 * two lines (48), the gap (2) and one line of description (20) take 70, more than the image, so
 * the row grows. The small image keeps the radius of 30, which is over half of its 40, and stays
 * round.
 */
const useStyles = createStyles({
  row: {
    ...listRow,
    minHeight: 84,
    paddingVertical: 12,
  },
  image: { width: 60, height: 60, borderRadius: 30, backgroundColor: '$grayLightBackground' },
  tightRow: { paddingRight: 4 },
  smallImage: { width: 40, height: 40 },
  texts: { flex: 1, gap: 2 },
  name: { fontFamily: '$fontTitle', fontSize: 18, lineHeight: 24 },
  description: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  chevron: { width: 20, height: 20 },
});
