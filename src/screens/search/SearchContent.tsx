import { memo } from 'react';
import { ScrollView } from 'react-native';
import { EmptyPage } from '@/components/states/PageNotice';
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

/** All that lies under the box. It isn't drawn again for a letter that changes nothing in it. */
export const SearchContent = memo(function SearchContent({
  search,
  content,
  segment,
  query,
  isOutdated,
  filters,
  onChangeFilters,
  onChoose,
  onBrowse,
}: Props) {
  const styles = useStyles();
  const { clearRecentSearches } = useActions();
  const recentSearches = useAppSelector(({ user }) => user.recentSearches);
  switch (content) {
    case 'suggestions':
      return (
        <QuerySuggestionList
          list={search.suggestions}
          query={query}
          onPressRow={onChoose}
          onDismissKeyboardWithoutSearch={onBrowse}
        />
      );
    case 'recent':
      return (
        <RecentSearchList
          searches={recentSearches}
          onPressRow={onChoose}
          onPressClearRecentSearches={() => void clearRecentSearches()}
        />
      );
    case 'hint':
      return (
        <ScrollView keyboardDismissMode="on-drag" style={styles.hint}>
          <EmptyPage picture={images.graphics.beginSearching} text={strings.search.emptyState} />
        </ScrollView>
      );
    default:
  }
  switch (segment) {
    case SEARCH_MEMBERS_INDEX:
      return (
        <SearchMembersList
          list={search.members}
          scrollCount={search.membersSeen}
          filters={filters}
          onChangeFilters={onChangeFilters}
          onRetry={search.retry}
          isOutdated={isOutdated}
        />
      );
    case SEARCH_DISCOVER_INDEX:
      return <SearchDiscoverList list={search.discover} onRetry={search.retry} />;
    default:
      return <SearchGroupsList list={search.forums} onRetry={search.retry} />;
  }
});

const useStyles = createStyles({ hint: { flex: 1, backgroundColor: '$white' } });
