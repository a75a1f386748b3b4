import { useNavigation } from '@react-navigation/native';
import { useEffect, useMemo, useRef, useState } from 'react';
import {
  Keyboard,
  View,
  type FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import type { HitList } from '@/services/search/HitList';
import { isMemberShown, type MemberResult } from '@/services/search/hits';
import { useAppSelector } from '@/store';
import { FilterSheet } from '../filters/FilterSheet';
import { trackFilterApplied, trackFilterTapped } from '../filters/filterAnalytics';
import {
  getActiveFilterIds,
  noFilters,
  type FilterId,
  type MemberFilters,
} from '../filters/memberFilters';
import { openFromSearch } from '../openFromSearch';
import { ResultList } from '../results/ResultList';
import type { ScrollCount } from './scrollCount';
import {
  SearchMembersFilters,
  type FilterBarHandle,
  type FilterChip,
} from './SearchMembersFilters';
import { SearchProfileItem } from './SearchProfileItem';
import { useHits } from '../results/useHits';

interface Props {
  list: HitList<MemberResult>;
  scrollCount: ScrollCount;
  filters: MemberFilters;
  onChangeFilters: (filters: MemberFilters) => void;
  onRetry: () => void;
  /** False while another segment covers this one. */
  isShown: boolean;
  isOutdated: boolean;
}

/** Space above the first row, for the floating filter bar. */
const BAR_HEIGHT = 70;
const VIEWABILITY = { ...constants.VIEWABILITY_CONFIG, waitForInteraction: true };

const renderRow = ({ item }: { item: MemberResult }) => (
  <SearchProfileItem user={item} openUserProfile={openFromSearch.member} />
);

/** Whether to hide the filter bar: while scrolling down and near the end of the list, but never near its top. */
function shouldHideFilterBar(
  { contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent,
  previousOffset: number,
) {
  const isDown = contentOffset.y > previousOffset;
  const distanceToEnd = contentSize.height - contentOffset.y - Math.trunc(layoutMeasurement.height);
  return contentOffset.y >= 80 && (isDown || distanceToEnd <= 100);
}

/** Search results for members, with a filter bar. */
export function SearchMembersList({
  list,
  scrollCount,
  filters,
  onChangeFilters,
  onRetry,
  isShown,
  isOutdated,
}: Props) {
  const styles = useStyles();
  const navigation = useNavigation();
  const user = useAppSelector((state) => state.user);
  const results = useHits(list);
  const { hits, resultId } = results;
  const { blockedUserIds, blockedByUserIds, permissions } = user;
  const rows = useMemo(
    () =>
      hits.filter((hit) => isMemberShown(hit, { blockedUserIds, blockedByUserIds, permissions })),
    [hits, blockedUserIds, blockedByUserIds, permissions],
  );

  const listRef = useRef<FlatList<MemberResult>>(null);
  const filterBar = useRef<FilterBarHandle>(null);
  const isEmpty = rows.length === 0;
  useEffect(() => filterBar.current?.show(), [resultId, isEmpty]);

  const trackAndResetScrolling = () => {
    if (scrollCount.sendEvent()) listRef.current?.scrollToOffset({ offset: 0, animated: false });
  };
  // Sends the event when another page opens. Doesn't scroll to the top, so that the member returns to the same row.
  useEffect(
    () =>
      isShown ? navigation.addListener('blur', () => void scrollCount.sendEvent()) : undefined,
    [navigation, scrollCount, isShown],
  );

  const lastOffset = useRef(Infinity); // so that the first event doesn't count as scrolling down
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { y } = nativeEvent.contentOffset;
    if (y === lastOffset.current) return; // browsers repeat the last event when scrolling ends
    if (shouldHideFilterBar(nativeEvent, lastOffset.current)) filterBar.current?.slideUp();
    else filterBar.current?.slideDown();
    lastOffset.current = y;
    // FlatList only treats touches as interaction, not the mouse wheel or keys.
    if (y > 0) listRef.current?.recordInteraction();
  };

  /** Each opening gets a new key, so that the sheet starts with fresh state. It stays mounted during the closing animation. */
  const [sheet, setSheet] = useState<{ id: FilterId; key: number; isOpen: boolean }>();
  const close = () => setSheet((current) => current && { ...current, isOpen: false });

  const applyFilters = (newFilters: MemberFilters, appliedId?: FilterId) => {
    close();
    onChangeFilters(newFilters);
    if (appliedId) trackFilterApplied(appliedId, newFilters, user);
    trackAndResetScrolling();
  };
  const pressFilter = ({ id }: FilterChip) => {
    if (id === 'clear') {
      applyFilters(noFilters);
      return;
    }
    Keyboard.dismiss();
    setSheet((previous) => ({ id, key: (previous?.key ?? 0) + 1, isOpen: true }));
    trackFilterTapped(id);
  };

  return (
    <View style={styles.page}>
      <SearchMembersFilters
        ref={filterBar}
        activeFilterIds={getActiveFilterIds(filters, user)}
        onPressFilter={pressFilter}
      />
      <ResultList
        ref={listRef}
        list={list}
        results={results}
        rows={rows}
        renderItem={renderRow}
        headerHeight={BAR_HEIGHT}
        onScroll={onScroll}
        onViewableItemsChanged={scrollCount.onViewableItemsChanged}
        viewabilityConfig={VIEWABILITY}
        onRetry={onRetry}
        isOutdated={isOutdated}
      />
      {sheet && (
        <FilterSheet
          key={sheet.key}
          id={sheet.id}
          isVisible={sheet.isOpen}
          filters={filters}
          user={user}
          onPressDismiss={close}
          onApply={(change) => applyFilters({ ...filters, ...change }, sheet.id)}
          onClearLocation={() => applyFilters({ ...filters, location: undefined })}
        />
      )}
    </View>
  );
}

const useStyles = createStyles({ page: { flex: 1, overflow: 'hidden' } });
