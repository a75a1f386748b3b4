/*
 * Renders past search texts as rows under a header with a clear button. The component keeps no
 * state: the texts come in as props, and a tap on a row or on the button only calls back, so the
 * list changes when the parent passes other `searches`. The header is part of the list, so it
 * scrolls along with the rows and also shows when the array is empty.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { SearchRow } from './SearchRow';

/**
 * Each text doubles as the key of its row, so `searches` must not contain duplicates: two equal
 * texts would give two rows the same React key.
 */
interface Props {
  /** Newest first. */
  searches: readonly string[];
  /**
   * Gets the text of the tapped row, not its position.
   */
  onPressRow: (search: string) => void;
  onPressClearRecentSearches: () => void;
}

/** List of recent searches, with a button that clears it. */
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
          <IconButton
            label={`${strings.search.clear}: ${strings.search.recentSearches}`}
            icon={images.icons.crossCloseGray}
            size={20}
            onPress={onPressClearRecentSearches}
          />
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
  text: { flex: 1, lineHeight: 22 },
});
