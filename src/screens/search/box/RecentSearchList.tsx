import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { Image } from '@/platform/Image';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { SearchRow } from './SearchRow';

interface Props {
  /** The newest first. */
  searches: readonly string[];
  onPressRow: (search: string) => void;
  onPressClearRecentSearches: () => void;
}

/** What the member looked for lately, to be looked for again. */
export function RecentSearchList({ searches, onPressRow, onPressClearRecentSearches }: Props) {
  const styles = useStyles();
  return (
    <FlatList
      data={searches}
      keyExtractor={(search) => search}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      ListHeaderComponent={
        <View style={styles.header}>
          <QVText role="heading" style={styles.title}>
            {strings.search.recentSearches}
          </QVText>
          <Pressable
            role="button"
            aria-label={`${strings.search.clear}: ${strings.search.recentSearches}`}
            onPress={onPressClearRecentSearches}
            style={({ pressed }) => [styles.clear, pressed && styles.pressed]}
          >
            <Image source={images.icons.crossCloseGray} style={styles.cross} />
          </Pressable>
        </View>
      }
      renderItem={({ item }) => (
        <SearchRow onPress={() => onPressRow(item)}>
          <QVText style={styles.text}>{item}</QVText>
        </SearchRow>
      )}
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

const useStyles = createStyles({
  list: { flex: 1, backgroundColor: '$white' },
  content: { paddingBottom: 24 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: 16,
    paddingRight: 4,
    paddingVertical: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: '$separator',
  },
  title: { flexShrink: 1, fontFamily: '$fontTitle', fontSize: 18, lineHeight: 24 },
  clear: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  cross: { width: 20, height: 20 },
  text: { flex: 1, lineHeight: 22 },
});
