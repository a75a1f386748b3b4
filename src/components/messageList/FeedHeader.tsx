/*
 * Renders a heading row whose right part is a button showing the current sort order. A press opens
 * an action sheet built from `sortOptions`, and the chosen entry goes to the parent through
 * `onSortChanged`. The component keeps no state of its own: the order it displays comes from
 * `selectedSortOption`, so it changes only when the parent passes a new value.
 */
import { Image } from '@/platform/Image';
import { Pressable, View } from 'react-native';
import { ucfirst } from '@/lib/texts';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import type { FeedSort } from '@/store';
import { showActionSheet } from '../menus/bottomSheet';
import { QVText } from '../QVText';

type Props = {
  selectedSortOption: FeedSort;
  /** Also called when the current order is selected again. */
  onSortChanged: (option: FeedSort) => void;
};

/**
 * The menu lists its entries in this order. Each value is what the callback receives.
 */
const sortOptions: FeedSort[] = ['new', 'popular'];

/** Heading of a list of posts, with a menu to select the sort order. */
export function FeedHeader({ selectedSortOption, onSortChanged }: Props) {
  const styles = useStyles();
  // `tintColor` is passed to the image as a prop and not through `createStyles`, so the colour is
  // needed here as a value.
  const { $feedHeaderPrimaryText } = useStyleVariables();
  const selectedLabel = ucfirst(selectedSortOption);
  // Each entry captures its own `sort` and isn't compared with the selected one, so every choice
  // reaches the parent.
  const openSortMenu = () =>
    showActionSheet(
      sortOptions.map((sort) => ({ label: ucfirst(sort), action: () => onSortChanged(sort) })),
      'SORT POSTS BY',
    );
  return (
    <View style={styles.row}>
      <QVText role="heading" style={styles.title}>
        Member posts
      </QVText>
      <Pressable
        role="button"
        aria-label={`Sort by: ${selectedLabel}`}
        onPress={openSortMenu}
        style={({ pressed }) => [styles.sort, pressed && styles.pressed]}
      >
        <QVText style={styles.label}>Sort by:</QVText>
        <QVText style={styles.selected}>{selectedLabel}</QVText>
        <Image
          source={images.icons.chevronDown}
          tintColor={$feedHeaderPrimaryText}
          style={styles.chevron}
        />
      </Pressable>
    </View>
  );
}

/**
 * The negative margin of `sort` cancels its own padding: on a second line its text starts at 16 -
 * 8 + 8 = 16, exactly where the title starts.
 */
const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: 16,
    paddingRight: 8,
    paddingVertical: 4,
    backgroundColor: '$white',
  },
  title: {
    fontFamily: '$fontPrimaryMedium',
    fontSize: 18,
    lineHeight: 24,
    color: '$feedHeaderPrimaryText',
  },
  sort: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 44,
    marginLeft: -8, // aligns it with the title when it wraps to a second line
    paddingHorizontal: 8,
    borderRadius: 8,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  label: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  selected: {
    fontFamily: '$fontPrimaryMedium',
    fontSize: 14,
    lineHeight: 20,
    textDecorationLine: 'underline',
    color: '$feedHeaderPrimaryText',
  },
  chevron: { width: 16, height: 16 },
});
