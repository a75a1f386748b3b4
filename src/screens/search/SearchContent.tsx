/*
 * Decides what appears below the search box: suggestions, recent searches, a hint or results.
 * Suggestions replace the whole area, while recent searches and the hint are drawn together with
 * the result pages, which are covered meanwhile. `ResultPages` mounts a segment when it is first
 * shown and `Results` picks the list that belongs to it. A tapped suggestion or recent search goes
 * back to the parent through `onChoose`.
 */
import { memo, useContext, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { EmptyPage } from '@/components/states/PageNotice';
import { coveredStyle } from '@/platform/browser/covered';
import { PageFocusContext } from '@/platform/Modal';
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
import type { SearchResults } from './state/SearchResults';
import type { VisibleContent } from './state/SearchInput';

const { SEARCH_DISCOVER_INDEX, SEARCH_MEMBERS_INDEX } = constants;

interface Props {
  searchResults: SearchResults;
  content: VisibleContent;
  /** Index of the tab to show: posts, members, or articles and podcasts. */
  segment: number;
  query: string;
  /** Whether the search box already contains another text than the query. */
  isOutdated: boolean;
  filters: MemberFilters;
  onChangeFilters: (filters: MemberFilters) => void;
  /** Called with the suggestion or recent search that was tapped. */
  onChoose: (query: string) => void;
  onScrollSuggestions: () => void;
}

type ResultsProps = Pick<
  Props,
  'searchResults' | 'segment' | 'isOutdated' | 'filters' | 'onChangeFilters'
>;

/**
 * Maps a segment to its list. Just the member list takes filters and needs to know whether it is
 * shown or outdated.
 */
function Results({
  searchResults,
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
          list={searchResults.members}
          scrollCount={searchResults.memberScrollCount}
          filters={filters}
          onChangeFilters={onChangeFilters}
          onRetry={searchResults.retry}
          isShown={isShown}
          isOutdated={isOutdated}
        />
      );
    case SEARCH_DISCOVER_INDEX:
      return <SearchDiscoverList list={searchResults.discover} onRetry={searchResults.retry} />;
    // Any index other than the two above shows the posts, so an unexpected number still gives a
    // usable page.
    default:
      return <SearchGroupsList list={searchResults.forums} onRetry={searchResults.retry} />;
  }
}

/** Results of all segments that were opened. They stay mounted, so that they keep their scroll position. */
function ResultPages({ content, segment, ...props }: ResultsProps & Pick<Props, 'content'>) {
  // The focus of the surrounding page is combined with the segment's visibility. A covered list is
  // therefore told that it isn't focused, even though it is still mounted.
  const isPageFocused = useContext(PageFocusContext);
  const [openedSegments, setOpenedSegments] = useState<readonly number[]>([]);
  // `undefined` means that no results are visible. It must be compared explicitly, because segment
  // 0 is a valid value.
  const visibleSegment = content === 'results' ? segment : undefined;
  // Setting state while rendering makes React render again at once, before the children, so a new
  // segment appears without an empty frame. The `includes` check ends the repetition. With [0]
  // opened and segment 1 shown, the list becomes [0, 1]: both are mounted and page 0 is covered.
  // Going back to 0 adds nothing.
  if (visibleSegment !== undefined && !openedSegments.includes(visibleSegment))
    setOpenedSegments([...openedSegments, visibleSegment]);
  return openedSegments.map((openedSegment) => (
    <View
      key={openedSegment}
      aria-hidden={openedSegment !== visibleSegment}
      style={[StyleSheet.absoluteFill, openedSegment !== visibleSegment && coveredStyle]}
    >
      <PageFocusContext value={isPageFocused && openedSegment === visibleSegment}>
        <Results {...props} segment={openedSegment} isShown={openedSegment === visibleSegment} />
      </PageFocusContext>
    </View>
  ));
}

/** Everything below the search box. Memoized, because most typing doesn't change it. */
export const SearchContent = memo(function SearchContent({
  query,
  onChoose,
  onScrollSuggestions,
  ...props
}: Props) {
  const styles = useStyles();
  const { clearRecentSearches } = useActions();
  const recentSearches = useAppSelector(({ user }) => user.recentSearches);
  const { searchResults, content } = props;
  // This return must stay below the hooks. It also unmounts `ResultPages`, whose list of opened
  // segments starts empty the next time it is mounted.
  if (content === 'suggestions') {
    return (
      <QuerySuggestionList
        list={searchResults.suggestions}
        query={query}
        onPressRow={onChoose}
        onDismissKeyboardWithoutSearch={onScrollSuggestions}
      />
    );
  }
  return (
    <View style={styles.page}>
      <ResultPages {...props} />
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
