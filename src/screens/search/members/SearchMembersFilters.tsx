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
  /** There at once, for a list that begins anew. */
  show: () => void;
}

interface Props {
  ref?: Ref<FilterBarHandle>;
  /** The filters in force, in the order in which they come first. */
  inForce: readonly FilterId[];
  onPressFilter: (chip: FilterChip) => void;
}

const SLIDE = 300;
const { search } = strings;

const chip = (id: FilterId): FilterChip => ({
  id,
  text: search[id],
  icon: images.icons.arrowDown,
});
const clear: FilterChip = {
  id: constants.SEARCH_CLEAR_FILTERS_ID as 'clear',
  text: search.clear,
  icon: images.icons.crossCloseSearch,
};

const isFilter = (key: string): key is FilterId => (filterIds as readonly string[]).includes(key);

/** The chips of the filters that this edition offers. */
const offeredFilters = (): FilterId[] =>
  QVConfig.profileConfig.searchFilters
    .filter(({ enabled }) => enabled)
    .map(({ fieldKey }) => fieldKey)
    .filter(isFilter);

/** Floats over the members that were found. It makes room while one reads on. */
export function SearchMembersFilters({ ref, inForce, onPressFilter }: Props) {
  const styles = useStyles();
  const isCalm = useReducedMotion();
  const chips = useRef<SegmentedControlHandle>(null);
  const [offset] = useState(() => new Animated.Value(0));
  const [isShown, setIsShown] = useState(true);
  const state = useRef({ height: 0, isSliding: false, isShown: true, isWanted: true });

  const slide = (isUp: boolean) => {
    const now = state.current;
    now.isWanted = !isUp;
    if (now.isSliding || now.isShown !== isUp) return;
    now.isSliding = true;
    setIsShown(!isUp);
    Animated.timing(offset, {
      toValue: isUp ? -now.height : 0,
      duration: isCalm ? 0 : SLIDE,
      useNativeDriver: Platform.OS !== 'web',
    }).start(({ finished }) => {
      now.isSliding = false;
      now.isShown = !isUp;
      if (finished) slide(!now.isWanted); // somebody may have turned round meanwhile
    });
  };
  useImperativeHandle(ref, () => ({
    slideUp: () => slide(true),
    slideDown: () => slide(false),
    show() {
      offset.stopAnimation();
      offset.setValue(0);
      state.current.isSliding = false;
      state.current.isShown = true;
      state.current.isWanted = true;
      setIsShown(true);
    },
  }));

  // Those in force stand in front.
  const first = inForce.join();
  useEffect(() => chips.current?.scrollTo({ x: 0, y: 0 }), [first]);

  const others = offeredFilters().filter((id) => !inForce.includes(id));
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => {
        state.current.height = nativeEvent.layout.height;
      }}
      style={[styles.bar, { transform: [{ translateY: offset }] }]}
    >
      <Reachable when={isShown}>
        <SearchSegmentedControl
          ref={chips}
          values={[...(inForce.length > 0 ? [clear] : []), ...[...inForce, ...others].map(chip)]}
          selectedValues={inForce}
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
