import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useDeferredValue, useEffect, useMemo, useState } from 'react';
import { useObservable } from '@/platform/observable';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { actions } from '@/services/session/appStore';
import { useAppSelector } from '@/store';
import { noFilters, type MemberFilters } from '../filters/memberFilters';
import { SearchResults } from './SearchResults';
import { getVisibleContent, SearchInput } from './SearchInput';

function onCommit(query: string): void {
  void actions().addRecentSearch(query);
  QVAnalytics.event(analyticsEvents.SEARCH.SEARCH_COMPLETED);
}

interface Options {
  segment: number;
  groupFeedId?: string;
}

/** State of the search page: the search box, the results, and what is shown of them. */
export function useSearch({ segment: initialSegment, groupFeedId }: Options) {
  const [searchResults] = useState(() => new SearchResults());
  const [searchInput] = useState(() => new SearchInput(initialSegment, onCommit));
  const [filters, setFilters] = useState<MemberFilters>(noFilters);
  const recentSearches = useAppSelector(({ user }) => user.recentSearches);
  // Joined to a string: the group objects change with every visit to a group, their ids rarely.
  const joinedGroupIds = useAppSelector(({ community }) =>
    community.groups.map(({ id }) => id).join(),
  );
  const groupIds = useMemo(() => joinedGroupIds.split(',').filter(Boolean), [joinedGroupIds]);

  const inputState = useObservable(searchInput.state);
  // Keeps typing responsive while the results re-render.
  const deferredInput = useDeferredValue(inputState);
  const { segment, query } = deferredInput;
  const content = getVisibleContent(deferredInput, recentSearches);
  useEffect(() => {
    searchResults.update({ segment, query, content, filters, groupIds, groupFeedId });
  }, [searchResults, segment, query, content, filters, groupIds, groupFeedId]);

  useEffect(
    () => () => {
      searchInput.cancelTimers();
      searchResults.clear();
    },
    [searchInput, searchResults],
  );
  // The results may have changed while another page was open.
  useFocusEffect(useCallback(() => searchResults.clearCache(), [searchResults]));

  const isOutdated = deferredInput.text.trim() !== query;
  return {
    searchResults,
    searchInput,
    inputState,
    contentProps: { content, segment, query, isOutdated },
    filters,
    setFilters,
  };
}
