import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useDeferredValue, useEffect, useMemo, useState } from 'react';
import { useObservable } from '@/platform/observable';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { actions } from '@/services/session/appStore';
import { useAppSelector } from '@/store';
import { noFilters, type MemberFilters } from '../filters/memberFilters';
import { Search } from './Search';
import { contentFor, Wanted } from './Wanted';

function onSettled(query: string): void {
  void actions().addRecentSearch(query);
  QVAnalytics.event(analyticsEvents.SEARCH.SEARCH_COMPLETED);
}

interface Beginning {
  segment: number;
  groupFeedId?: string;
}

/** What the member looks for, what was found, and what the page shows of it. */
export function useSearch({ segment: firstSegment, groupFeedId }: Beginning) {
  const [search] = useState(() => new Search());
  const [wanted] = useState(() => new Wanted(firstSegment, onSettled));
  const [filters, setFilters] = useState<MemberFilters>(noFilters);
  const recentSearches = useAppSelector(({ user }) => user.recentSearches);
  // The list changes with every visit to a group, its ids hardly ever.
  const groups = useAppSelector(({ community }) => community.groups.map(({ id }) => id).join());
  const groupIds = useMemo(() => groups.split(',').filter(Boolean), [groups]);

  const look = useObservable(wanted.state);
  // The box follows every letter at once, whatever there is to draw below it.
  const settled = useDeferredValue(look);
  const { segment, query } = settled;
  const content = contentFor(settled, recentSearches);
  useEffect(() => {
    search.update({ segment, query, content, filters, groupIds, groupFeedId });
  }, [search, segment, query, content, filters, groupIds, groupFeedId]);

  useEffect(
    () => () => {
      wanted.close();
      search.close();
    },
    [wanted, search],
  );
  useFocusEffect(useCallback(() => search.forget(), [search]));

  const isOutdated = settled.text.trim() !== query;
  return {
    search,
    wanted,
    look,
    shown: { content, segment, query, isOutdated },
    filters,
    setFilters,
  };
}
