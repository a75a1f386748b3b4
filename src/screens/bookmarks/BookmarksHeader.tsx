/*
 * Draws the tabs above the bookmark lists. It keeps no selection of its own: the parent passes
 * `selected` and must update it when `onPress` reports a tab. The type, the labels and the order
 * of the tabs all derive from `tabNames`.
 */
import { Pressable, View } from 'react-native';
import { headerMaxFontScale } from '@/components/buttons/buttonStyles';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { useIsNarrow } from '@/resources/device';

const tabNames = { posts: 'Posts', comments: 'Comments', articles: 'Articles' };
export type BookmarksTab = keyof typeof tabNames;
/**
 * `Object.keys` returns `string[]`, hence the cast. It follows the order of the literal: Posts,
 * Comments, Articles.
 */
const tabs = Object.keys(tabNames) as BookmarksTab[];

interface Props {
  selected: BookmarksTab;
  onPress: (tab: BookmarksTab) => void;
}

export function BookmarksHeader({ selected, onPress }: Props) {
  const styles = useStyles();
  const isNarrow = useIsNarrow();
  return (
    <View role="tablist" style={styles.row}>
      {tabs.map((tab) => (
        <Pressable
          key={tab}
          role="tab"
          aria-selected={tab === selected}
          onPress={() => onPress(tab)}
          style={({ pressed }) => [
            styles.tab,
            isNarrow && styles.narrowTab,
            pressed && styles.pressed,
          ]}
        >
          <QVText
            numberOfLines={1}
            maxFontSizeMultiplier={headerMaxFontScale}
            style={[styles.name, isNarrow && styles.smallName, tab === selected && styles.selected]}
          >
            {tabNames[tab]}
          </QVText>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * `flex: 1` gives the tabs equal widths, such as 120 each in a row of 360. In the style arrays
 * later entries win, so `narrowTab` must come after `tab`, and `selected` after `name` for its
 * colour to apply.
 */
const useStyles = createStyles({
  row: { flexDirection: 'row', borderBottomWidth: 1, borderColor: '$separator' },
  tab: {
    flex: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 8,
    paddingHorizontal: 4,
  },
  /** As wide as its name needs. */
  narrowTab: { flexGrow: 1, flexShrink: 0, flexBasis: 'auto' },
  smallName: { fontSize: 14 },
  pressed: { backgroundColor: '$grayLightBackground' },
  name: { lineHeight: 22, color: '$feedHeaderSecondaryText' },
  selected: { fontFamily: '$fontTitle', color: '$primary' },
});
