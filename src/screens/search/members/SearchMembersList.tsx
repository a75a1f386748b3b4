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
import { reportApplied, reportTapped } from '../filters/filterReports';
import {
  filtersInForce,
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
  /** False while other results are in front. */
  isShown: boolean;
  isOutdated: boolean;
}

/** The list's head, which the filters float over. */
const BAR_HEIGHT = 70;
const VIEWABILITY = { ...constants.VIEWABILITY_CONFIG, waitForInteraction: true };

const drawRow = ({ item }: { item: MemberResult }) => (
  <SearchProfileItem user={item} openUserProfile={openFromSearch.member} />
);

/** The filters make room while one reads on, but not near the top nor for whoever scrolls back. */
function hidesFilters(
  { contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent,
  y: number,
) {
  const isDown = contentOffset.y > y;
  const below = contentSize.height - contentOffset.y - Math.trunc(layoutMeasurement.height);
  return contentOffset.y >= 80 && (isDown || below <= 100);
}

/** The members that were found, and the filters to find others. */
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
  const found = useHits(list);
  const { hits, turn } = found;
  const { blockedUserIds, blockedByUserIds, permissions } = user;
  const rows = useMemo(
    () =>
      hits.filter((hit) => isMemberShown(hit, { blockedUserIds, blockedByUserIds, permissions })),
    [hits, blockedUserIds, blockedByUserIds, permissions],
  );

  const rowsRef = useRef<FlatList<MemberResult>>(null);
  const bar = useRef<FilterBarHandle>(null);
  const isEmpty = rows.length === 0;
  useEffect(() => bar.current?.show(), [turn, isEmpty]);

  const reportScrolling = () => {
    if (scrollCount.report()) rowsRef.current?.scrollToOffset({ offset: 0, animated: false });
  };
  // Whoever looks at a profile comes back to where they were.
  useEffect(
    () => (isShown ? navigation.addListener('blur', () => void scrollCount.report()) : undefined),
    [navigation, scrollCount, isShown],
  );

  const lastOffset = useRef(Infinity);
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { y } = nativeEvent.contentOffset;
    if (y === lastOffset.current) return; // browsers tell once more where a scroll has ended
    if (hidesFilters(nativeEvent, lastOffset.current)) bar.current?.slideUp();
    else bar.current?.slideDown();
    lastOffset.current = y;
    // To the list only a finger is somebody who scrolls, not a wheel or a key.
    if (y > 0) rowsRef.current?.recordInteraction();
  };

  /** Each opening draws the sheet anew; it stays until it has left the screen. */
  const [sheet, setSheet] = useState<{ id: FilterId; opening: number; isOpen: boolean }>();
  const close = () => setSheet((open) => open && { ...open, isOpen: false });

  const change = (next: MemberFilters, id?: FilterId) => {
    close();
    onChangeFilters(next);
    if (id) reportApplied(id, next, user);
    reportScrolling();
  };
  const pressFilter = ({ id }: FilterChip) => {
    if (id === 'clear') {
      change(noFilters);
      return;
    }
    Keyboard.dismiss();
    setSheet((former) => ({ id, opening: (former?.opening ?? 0) + 1, isOpen: true }));
    reportTapped(id);
  };

  return (
    <View style={styles.page}>
      <SearchMembersFilters
        ref={bar}
        inForce={filtersInForce(filters, user)}
        onPressFilter={pressFilter}
      />
      <ResultList
        ref={rowsRef}
        list={list}
        found={found}
        rows={rows}
        renderItem={drawRow}
        headerHeight={BAR_HEIGHT}
        onScroll={onScroll}
        onViewableItemsChanged={scrollCount.onViewableItemsChanged}
        viewabilityConfig={VIEWABILITY}
        onRetry={onRetry}
        isOutdated={isOutdated}
      />
      {sheet && (
        <FilterSheet
          key={sheet.opening}
          id={sheet.id}
          isVisible={sheet.isOpen}
          filters={filters}
          user={user}
          onPressDismiss={close}
          onApply={(applied) => change({ ...filters, ...applied }, sheet.id)}
          onClearLocation={() => change({ ...filters, location: undefined })}
        />
      )}
    </View>
  );
}

const useStyles = createStyles({ page: { flex: 1, overflow: 'hidden' } });
