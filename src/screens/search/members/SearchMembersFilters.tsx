import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Animated, Platform } from 'react-native';
import { useReducedMotion } from '@/platform/reducedMotion';
import { QVConfig } from '@/config/QVConfig';
import { Reachable } from '@/platform/browser/Reachable';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { strings } from '@/resources/strings';
import { filterIds, type FilterId } from '../filters/memberFilters';
import {
  SearchSegmentedControl,
  type FilterSegment,
  type SegmentedControlHandle,
} from '../SearchSegmentedControl';

export type FilterChip = FilterSegment & { id: FilterId | 'clear' };

export interface FilterBarHandle {
  slideUp: () => void;
  slideDown: () => void;
  /** Shows the bar without an animation, for a new list. */
  show: () => void;
}

interface Props {
  ref?: Ref<FilterBarHandle>;
  /** Ids of the active filters, in the order of their chips. These chips come before all others. */
  activeFilterIds: readonly FilterId[];
  onPressFilter: (chip: FilterChip) => void;
}

const SLIDE_DURATION_MS = 300;
const { search } = strings;

const chip = (id: FilterId): FilterChip => ({
  id,
  text: search[id],
  icon: images.icons.arrowDown,
});
const clearChip: FilterChip = {
  id: constants.SEARCH_CLEAR_FILTERS_ID as 'clear',
  text: search.clear,
  icon: images.icons.crossCloseSearch,
};

const isFilterId = (key: string): key is FilterId => (filterIds as readonly string[]).includes(key);

/** Ids of the filters that this edition enables. */
const getEnabledFilterIds = (): FilterId[] =>
  QVConfig.profileConfig.searchFilters
    .filter(({ enabled }) => enabled)
    .map(({ fieldKey }) => fieldKey)
    .filter(isFilterId);

/** Bar with filter chips, floating above the list of members. Slides out of view while the member scrolls down. */
export function SearchMembersFilters({ ref, activeFilterIds, onPressFilter }: Props) {
  const styles = useStyles();
  const isMotionReduced = useReducedMotion();
  const segmentedControl = useRef<SegmentedControlHandle>(null);
  const [offset] = useState(() => new Animated.Value(0));
  const [isReachable, setIsReachable] = useState(true);
  /**
   * `isReachable` (for taps, keys and screen readers) changes when an animation starts, and `isShown` when it has ended.
   * `shouldBeShown` changes whenever the member scrolls.
   */
  const barState = useRef({ height: 0, isSliding: false, isShown: true, shouldBeShown: true });

  const slide = (isUp: boolean) => {
    const current = barState.current;
    current.shouldBeShown = !isUp;
    // Only a shown bar can slide up, and only a hidden one down.
    if (current.isSliding || current.isShown !== isUp) return;
    current.isSliding = true;
    setIsReachable(!isUp);
    Animated.timing(offset, {
      toValue: isUp ? -current.height : 0,
      duration: isMotionReduced ? 0 : SLIDE_DURATION_MS,
      useNativeDriver: Platform.OS !== 'web',
    }).start(({ finished }) => {
      current.isSliding = false;
      current.isShown = !isUp;
      if (finished) slide(!current.shouldBeShown); // the direction may have changed meanwhile
    });
  };
  useImperativeHandle(ref, () => ({
    slideUp: () => slide(true),
    slideDown: () => slide(false),
    show() {
      offset.stopAnimation();
      offset.setValue(0);
      barState.current.isSliding = false;
      barState.current.isShown = true;
      barState.current.shouldBeShown = true;
      setIsReachable(true);
    },
  }));

  // Active filters move to the front: scroll back to them.
  const joinedActiveIds = activeFilterIds.join();
  useEffect(() => segmentedControl.current?.scrollTo({ x: 0, y: 0 }), [joinedActiveIds]);

  const inactiveFilterIds = getEnabledFilterIds().filter((id) => !activeFilterIds.includes(id));
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => {
        barState.current.height = nativeEvent.layout.height;
      }}
      style={[styles.bar, { transform: [{ translateY: offset }] }]}
    >
      <Reachable when={isReachable}>
        <SearchSegmentedControl
          ref={segmentedControl}
          values={[
            ...(activeFilterIds.length > 0 ? [clearChip] : []),
            ...[...activeFilterIds, ...inactiveFilterIds].map(chip),
          ]}
          selectedValues={activeFilterIds}
          onTabPressWithValue={onPressFilter}
          controlStyle={styles.chip}
        />
      </Reachable>
    </Animated.View>
  );
}

const useStyles = createStyles({
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 1,
    paddingVertical: 8,
    backgroundColor: '$white',
    boxShadow: '0 4px 16px rgba(35, 31, 32, 0.08)',
  },
  chip: { backgroundColor: '$grayLightBackground' },
});
