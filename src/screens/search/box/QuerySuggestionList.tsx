import { FlatList, Keyboard, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { keepFocus } from '@/platform/browser/keepFocus';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import type { HitList } from '@/services/search/HitList';
import type { QuerySuggestionHit } from '@/services/search/hits';
import { highlightMarks } from '@/services/search/marks';
import { SearchRow } from './SearchRow';
import { useHits } from '../results/useHits';

interface Props {
  list: HitList<QuerySuggestionHit>;
  /** What the member has typed. */
  query: string;
  onPressRow: (query: string) => void;
  /** Called when scrolling closes the keyboard. The blur that follows must not start a search. */
  onDismissKeyboardWithoutSearch: () => void;
}

/** Suggested query. The part that the member hasn't typed yet is bold. */
function SuggestionHighlight({ hit }: { hit: QuerySuggestionHit }) {
  const styles = useStyles();
  const markedText = hit._highlightResult?.query?.value ?? hit.query;
  return (
    <QVText style={styles.text}>
      {highlightMarks.split(markedText).map(({ text, isMatch }, index) => (
        // oxlint-disable-next-line react/no-array-index-key -- parts of one string
        <QVText key={index} style={!isMatch && styles.bold}>
          {text}
        </QVText>
      ))}
    </QVText>
  );
}

/** List of suggested queries. The last row searches for the typed text itself. */
export function QuerySuggestionList({
  list,
  query,
  onPressRow,
  onDismissKeyboardWithoutSearch,
}: Props) {
  const styles = useStyles();
  const { hits } = useHits(list);
  return (
    <View {...keepFocus} style={styles.page}>
      <FlatList
        data={hits}
        keyExtractor={({ objectID }) => objectID}
        keyboardShouldPersistTaps="always"
        onScroll={({ nativeEvent }) => {
          if (nativeEvent.contentOffset.y <= 0) return; // caused by new rows, not by the member
          onDismissKeyboardWithoutSearch();
          Keyboard.dismiss();
        }}
        onEndReached={() => void list.loadMore()}
        renderItem={({ item }) => (
          <SearchRow onPress={() => onPressRow(item.query)}>
            <SuggestionHighlight hit={item} />
          </SearchRow>
        )}
        ListFooterComponent={
          <SearchRow
            {...qvTestID(testIds.SEARCH_QUERY_SUGGESTION)}
            hasIcon={false}
            onPress={() => onPressRow(query)}
          >
            <QVText style={[styles.text, styles.typedQuery]}>
              See results for <QVText style={styles.bold}>{query}</QVText>
            </QVText>
          </SearchRow>
        }
        contentContainerStyle={styles.content}
      />
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  content: { paddingTop: 8, paddingBottom: 24 },
  text: { flex: 1, lineHeight: 22 },
  bold: { fontFamily: '$fontTitle' },
  typedQuery: { color: '$primary' },
});
