/*
 * Lays out the top row of a sheet, with the close button at its end, and adapts it to the space:
 * narrow screens lose the image, and the texts lose their line limits where there is little room
 * for them.
 */
import { View } from 'react-native';
import { CloseButton } from '@/components/buttons/CloseButton';
import { QVCachedImage } from '@/components/images/QVCachedImage';
import { QVText } from '@/components/QVText';
import type { DiscoverItem } from '@/lib/discoverItems';
import { createStyles } from '@/resources/createStyles';
import { useIsNarrow, useHasLittleTextSpace } from '@/resources/device';

/** Image, title and author of the current episode. */
export function SheetHeader({ item, onClose }: { item: DiscoverItem; onClose: () => void }) {
  const styles = useStyles();
  // Without much space for text, a limit of one or two lines would cut off most of a title.
  // `undefined` removes the limit, and the header grows instead.
  const isTight = useHasLittleTextSpace();
  const isNarrow = useIsNarrow();
  const image = item.image ? (
    <QVCachedImage source={{ uri: item.image }} contentFit="cover" style={styles.image} />
  ) : (
    <View style={styles.image} />
  );
  return (
    <View style={styles.header}>
      {!isNarrow && image}
      <View style={styles.texts}>
        <QVText role="heading" numberOfLines={isTight ? undefined : 2} style={styles.title}>
          {item.title}
        </QVText>
        <QVText numberOfLines={isTight ? undefined : 1} style={styles.author}>
          {item.authorName}
        </QVText>
      </View>
      <CloseButton onPress={onClose} />
    </View>
  );
}

/**
 * `texts` takes the width that the image and the close button leave, so long titles wrap instead
 * of pushing the button out of the row.
 */
const useStyles = createStyles({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 16,
    paddingLeft: 16,
    paddingRight: 8,
    borderBottomWidth: 1,
    borderBottomColor: '$grayBorder',
  },
  image: { width: 53, height: 53, borderRadius: 27, backgroundColor: '$grayLightBackground' },
  texts: { flex: 1 },
  title: { fontFamily: '$fontTitle', lineHeight: 22 },
  author: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
});
