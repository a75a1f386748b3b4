import { FlatList, Keyboard, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { keepFocus } from '@/platform/browser/keepFocus';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import type { HitList } from '@/services/search/HitList';
import type { QuerySuggestionHit } from '@/services/search/hits';
import { marks } from '@/services/search/marks';
import { SearchRow } from './SearchRow';
import { useHits } from '../results/useHits';

interface Props {
  list: HitList<QuerySuggestionHit>;
  /** What has been typed so far. */
  query: string;
  onPressRow: (query: string) => void;
  /** The keyboard makes room, but nothing is searched for yet. */
  onDismissKeyboardWithoutSearch: () => void;
}

/** The letters that are there already stand back behind those that would be added. */
function SuggestionHighlight({ hit }: { hit: QuerySuggestionHit }) {
  const styles = useStyles();
  const marked = hit._highlightResult?.query?.value ?? hit.query;
  return (
    <QVText style={styles.text}>
      {marks.split(marked).map(({ text, isMatch }, place) => (
        // oxlint-disable-next-line react/no-array-index-key -- pieces of one text
        <QVText key={place} style={!isMatch && styles.added}>
          {text}
        </QVText>
      ))}
    </QVText>
  );
}

/** What others look for who begin like this. */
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
          if (nativeEvent.contentOffset.y <= 0) return; // new rows, and no finger
          onDismissKeyboardWithoutSearch();
          Keyboard.dismiss();
        }}
        onEndReached={() => void list.more()}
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
            <QVText style={[styles.text, styles.own]}>
              See results for <QVText style={styles.added}>{query}</QVText>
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
  added: { fontFamily: '$fontTitle' },
  own: { color: '$primary' },
});
