import { useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { BackButton } from '@/components/header/BackButton';
import { EmptyPage } from '@/components/states/PageNotice';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { useActions } from '@/store';
import { QuerySuggestionList } from './box/QuerySuggestionList';
import { RecentSearchList } from './box/RecentSearchList';
import { SearchBox, type SearchBoxHandle } from './box/SearchBox';
import { SearchMembersList } from './members/SearchMembersList';
import { SearchDiscoverList } from './results/SearchDiscoverList';
import { SearchGroupsList } from './results/SearchGroupsList';
import { SearchSegmentedControl } from './SearchSegmentedControl';
import { useSearch } from './state/useSearch';

const { SEARCH_DISCOVER_INDEX, SEARCH_MEMBERS_INDEX } = constants;
const { search: texts } = strings;

/** In the order in which they stand in the bar. */
export const segments = [texts.groups, texts.members, texts.discover];
const placeholders = [texts.placeholderGroups, texts.placeholderMembers, texts.placeholderDiscover];

interface Props {
  initialIndex: number;
  groupFeedId?: string;
  goBack?: () => void;
  trackSegmentChange: (segment: number) => void;
}

/** One box for everything: posts, members, articles and podcasts. */
export function SearchScreen({ initialIndex, groupFeedId, goBack, trackSegmentChange }: Props) {
  const styles = useStyles();
  const { clearRecentSearches } = useActions();
  const box = useRef<SearchBoxHandle>(null);
  const { search, wanted, look, content, recentSearches, filters, setFilters } = useSearch({
    segment: initialIndex,
    groupFeedId,
  });
  const isMembers = look.segment === SEARCH_MEMBERS_INDEX;

  const choose = (query: string) => {
    wanted.choose(query);
    box.current?.blur();
  };
  const select = (segment: number) => {
    wanted.select(segment);
    // Without a text there is still one to be written.
    if (look.text && segment !== look.segment) box.current?.blur();
    trackSegmentChange(segment);
  };

  const results = () => {
    if (isMembers) {
      return (
        <SearchMembersList
          list={search.members}
          scrollCount={search.membersSeen}
          filters={filters}
          onChangeFilters={setFilters}
          onRetry={search.retry}
        />
      );
    }
    return look.segment === SEARCH_DISCOVER_INDEX ? (
      <SearchDiscoverList list={search.discover} onRetry={search.retry} />
    ) : (
      <SearchGroupsList list={search.forums} onRetry={search.retry} />
    );
  };

  return (
    <View style={styles.page}>
      <View style={[styles.bar, isMembers ? styles.line : styles.shadow]}>
        <View style={styles.boxRow}>
          {goBack ? <BackButton onPress={goBack} /> : <View style={styles.edge} />}
          <View {...qvTestID(testIds.SEARCH_BAR)} accessible={false} style={styles.box}>
            <SearchBox
              ref={box}
              value={look.text}
              placeholder={placeholders[look.segment] ?? texts.placeholderGroups}
              onChangeText={wanted.type}
              onSubmit={wanted.submit}
              onFocus={wanted.focus}
              onBlur={wanted.blur}
            />
          </View>
        </View>
        <SearchSegmentedControl
          values={segments}
          selectedIndex={look.segment}
          onTabPress={select}
          contentContainerStyle={styles.segments}
        />
      </View>
      {content === 'suggestions' && (
        <QuerySuggestionList
          list={search.suggestions}
          query={look.query}
          onPressRow={choose}
          onDismissKeyboardWithoutSearch={wanted.browse}
        />
      )}
      {content === 'recent' && (
        <RecentSearchList
          searches={recentSearches}
          onPressRow={choose}
          onPressClearRecentSearches={() => void clearRecentSearches()}
        />
      )}
      {content === 'hint' && (
        <ScrollView keyboardDismissMode="on-drag" style={styles.hint}>
          <EmptyPage picture={images.graphics.beginSearching} text={texts.emptyState} />
        </ScrollView>
      )}
      {content === 'results' && results()}
    </View>
  );
}

const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  bar: { zIndex: 1, paddingTop: 4, paddingBottom: 4, backgroundColor: '$white' },
  shadow: { boxShadow: '0 4px 16px rgba(35, 31, 32, 0.08)' },
  line: { borderBottomWidth: 1, borderBottomColor: '$separator', paddingBottom: 3 },
  boxRow: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingRight: 16 },
  edge: { width: 16 },
  box: { flex: 1 },
  segments: { flexGrow: 1 },
  hint: { flex: 1, backgroundColor: '$white' },
});
