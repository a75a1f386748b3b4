import { memo, useContext, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { EmptyPage } from '@/components/states/PageNotice';
import { covered } from '@/platform/browser/covered';
import { PageInFront } from '@/platform/Modal';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { useActions, useAppSelector } from '@/store';
import { QuerySuggestionList } from './box/QuerySuggestionList';
import { RecentSearchList } from './box/RecentSearchList';
import type { MemberFilters } from './filters/memberFilters';
import { SearchMembersList } from './members/SearchMembersList';
import { SearchDiscoverList } from './results/SearchDiscoverList';
import { SearchGroupsList } from './results/SearchGroupsList';
import type { Search } from './state/Search';
import type { Content } from './state/Wanted';

const { SEARCH_DISCOVER_INDEX, SEARCH_MEMBERS_INDEX } = constants;

interface Props {
  search: Search;
  content: Content;
  segment: number;
  query: string;
  /** Something else stands in the box by now. */
  isOutdated: boolean;
  filters: MemberFilters;
  onChangeFilters: (filters: MemberFilters) => void;
  /** Takes a suggestion or an earlier search. */
  onChoose: (query: string) => void;
  onBrowse: () => void;
}

type ResultsProps = Pick<
  Props,
  'search' | 'segment' | 'isOutdated' | 'filters' | 'onChangeFilters'
>;

function Results({
  search,
  segment,
  isShown,
  isOutdated,
  filters,
  onChangeFilters,
}: ResultsProps & { isShown: boolean }) {
  switch (segment) {
    case SEARCH_MEMBERS_INDEX:
      return (
        <SearchMembersList
          list={search.members}
          scrollCount={search.membersSeen}
          filters={filters}
          onChangeFilters={onChangeFilters}
          onRetry={search.retry}
          isShown={isShown}
          isOutdated={isOutdated}
        />
      );
    case SEARCH_DISCOVER_INDEX:
      return <SearchDiscoverList list={search.discover} onRetry={search.retry} />;
    default:
      return <SearchGroupsList list={search.forums} onRetry={search.retry} />;
  }
}

/** Whoever turns to other results and back finds the former ones where they were. */
function AllResults({ content, segment, ...props }: ResultsProps & Pick<Props, 'content'>) {
  const isInFront = useContext(PageInFront);
  const [opened, setOpened] = useState<readonly number[]>([]);
  const shown = content === 'results' ? segment : undefined;
  if (shown !== undefined && !opened.includes(shown)) setOpened([...opened, shown]);
  return opened.map((one) => (
    <View
      key={one}
      aria-hidden={one !== shown}
      style={[StyleSheet.absoluteFill, one !== shown && covered]}
    >
      <PageInFront value={isInFront && one === shown}>
        <Results {...props} segment={one} isShown={one === shown} />
      </PageInFront>
    </View>
  ));
}

/** All that lies under the box. It isn't drawn again for a letter that changes nothing in it. */
export const SearchContent = memo(function SearchContent({
  query,
  onChoose,
  onBrowse,
  ...props
}: Props) {
  const styles = useStyles();
  const { clearRecentSearches } = useActions();
  const recentSearches = useAppSelector(({ user }) => user.recentSearches);
  const { search, content } = props;
  if (content === 'suggestions') {
    return (
      <QuerySuggestionList
        list={search.suggestions}
        query={query}
        onPressRow={onChoose}
        onDismissKeyboardWithoutSearch={onBrowse}
      />
    );
  }
  return (
    <View style={styles.page}>
      <AllResults {...props} />
      {content === 'recent' && (
        <RecentSearchList
          searches={recentSearches}
          onPressRow={onChoose}
          onPressClearRecentSearches={() => void clearRecentSearches()}
        />
      )}
      {content === 'hint' && (
        <ScrollView keyboardDismissMode="on-drag" style={styles.hint}>
          <EmptyPage picture={images.graphics.beginSearching} text={strings.search.emptyState} />
        </ScrollView>
      )}
    </View>
  );
});

const useStyles = createStyles({
  page: { flex: 1 },
  hint: { flex: 1, backgroundColor: '$white' },
});
