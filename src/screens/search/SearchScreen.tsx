/*
 * Lays out the search box, the segment tabs and the content, and connects them to the state from
 * `useSearch`. Box and tabs use `inputState`, which follows the member's input at once, while
 * `SearchContent` gets the values of `contentProps`, which may come later. Taps, typing and
 * submitting go to `searchInput`, and the resulting state flows back down through the props.
 */
import { useCallback, useRef } from 'react';
import { View } from 'react-native';
import { BackButton } from '@/components/header/BackButton';
import { constants } from '@/resources/constants';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { SearchBox, type SearchBoxHandle } from './box/SearchBox';
import { SearchContent } from './SearchContent';
import { SearchSegmentedControl } from './SearchSegmentedControl';
import { useSearch } from './state/useSearch';

const { SEARCH_MEMBERS_INDEX } = constants;
const { search: texts } = strings;

/** Labels of the segments (the tabs of this page). Their order must match the SEARCH_…_INDEX constants. */
export const segmentNames = [texts.groups, texts.members, texts.discover];
/**
 * In the same order as `segmentNames`, since both are looked up with the same index. An index
 * outside the list falls back to the placeholder for posts.
 */
const placeholders = [texts.placeholderGroups, texts.placeholderMembers, texts.placeholderDiscover];

interface Props {
  initialIndex: number;
  /** Posts of this group come first. */
  groupFeedId?: string;
  goBack?: () => void;
  trackSegmentChange: (segment: number) => void;
}

/** Search page for posts, members, articles and podcasts. */
export function SearchScreen({ initialIndex, groupFeedId, goBack, trackSegmentChange }: Props) {
  const styles = useStyles();
  const box = useRef<SearchBoxHandle>(null);
  const { searchResults, searchInput, inputState, contentProps, filters, setFilters } = useSearch({
    segment: initialIndex,
    groupFeedId,
  });
  // While the results re-render, these values lag behind `inputState`.
  const { content, segment: shownSegment, query, isOutdated } = contentProps;
  const isMemberSearch = inputState.segment === SEARCH_MEMBERS_INDEX;

  // Keeps its identity between renders, because a new function would defeat the memoization of
  // `SearchContent`.
  const chooseQuery = useCallback(
    (chosenQuery: string) => {
      searchInput.choose(chosenQuery);
      // Losing the focus calls `searchInput.blur`, so the choice is made first.
      box.current?.blur();
    },
    [searchInput],
  );
  // The text is trimmed for the comparison: "tea " with the shown query "tea" counts as the same
  // search and is repeated. For a different text, no retry is requested here.
  const submit = () => {
    searchInput.submit();
    // Submitting the same query again doesn't change the state, so the search must be repeated here.
    if (inputState.text.trim() === query) searchResults.retry();
  };
  // `inputState` still holds the values of the last render here, so the comparison below is with
  // the segment before the tap. Tapping the selected tab again therefore keeps the focus, but it
  // is tracked like any other tap.
  const selectSegment = (segment: number) => {
    searchInput.selectSegment(segment);
    // An empty search box keeps the focus, so that the member can type.
    if (inputState.text && segment !== inputState.segment) box.current?.blur();
    trackSegmentChange(segment);
  };

  return (
    <View style={styles.page}>
      <View style={[styles.bar, isMemberSearch ? styles.line : styles.shadow]}>
        <View style={styles.boxRow}>
          {goBack ? <BackButton onPress={goBack} /> : <View style={styles.edge} />}
          <View {...qvTestID(testIds.SEARCH_BAR)} accessible={false} style={styles.box}>
            <SearchBox
              ref={box}
              value={inputState.text}
              placeholder={placeholders[inputState.segment] ?? texts.placeholderGroups}
              onChangeText={searchInput.changeText}
              onSubmit={submit}
              onFocus={searchInput.focus}
              onBlur={searchInput.blur}
              onTabKey={() => content === 'suggestions' && searchInput.ignoreNextBlur()}
            />
          </View>
        </View>
        <SearchSegmentedControl
          values={segmentNames}
          selectedIndex={inputState.segment}
          onTabPress={selectSegment}
          contentContainerStyle={styles.segments}
        />
      </View>
      <SearchContent
        searchResults={searchResults}
        content={content}
        segment={shownSegment}
        query={query}
        isOutdated={isOutdated}
        filters={filters}
        onChangeFilters={setFilters}
        onChoose={chooseQuery}
        onScrollSuggestions={searchInput.ignoreNextBlur}
      />
    </View>
  );
}

/**
 * `bar` has a bottom padding of 4, and `line` replaces it with 3 plus a border of 1. The bar keeps
 * its height when the member switches to or from the member search. `edge` keeps the box away from
 * the side when there is no back button.
 */
const useStyles = createStyles({
  page: { flex: 1, backgroundColor: '$white' },
  bar: { zIndex: 1, paddingTop: 4, paddingBottom: 4, backgroundColor: '$white' },
  shadow: { boxShadow: '0 4px 16px rgba(35, 31, 32, 0.08)' },
  line: { borderBottomWidth: 1, borderBottomColor: '$separator', paddingBottom: 3 },
  boxRow: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingRight: 16 },
  edge: { width: 16 },
  box: { flex: 1 },
  segments: { flexGrow: 1 },
});
