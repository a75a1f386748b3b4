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

/** In the order in which they stand in the bar. */
export const segments = [texts.groups, texts.members, texts.discover];
const placeholders = [texts.placeholderGroups, texts.placeholderMembers, texts.placeholderDiscover];

interface Props {
  initialIndex: number;
  groupFeedId?: string;
  goBack?: () => void;
  trackSegmentChange: (segment: number) => void;
}

/** One box for everything: posts, members, articles and podcasts. */
export function SearchScreen({ initialIndex, groupFeedId, goBack, trackSegmentChange }: Props) {
  const styles = useStyles();
  const box = useRef<SearchBoxHandle>(null);
  const { search, wanted, look, shown, filters, setFilters } = useSearch({
    segment: initialIndex,
    groupFeedId,
  });
  const { content, segment: shownSegment, query, isOutdated } = shown;
  const isMembers = look.segment === SEARCH_MEMBERS_INDEX;

  const choose = useCallback(
    (chosen: string) => {
      wanted.choose(chosen);
      box.current?.blur();
    },
    [wanted],
  );
  const submit = () => {
    wanted.submit();
    if (look.text.trim() === query) search.retry();
  };
  const select = (segment: number) => {
    wanted.select(segment);
    // Without a text there is still one to be written.
    if (look.text && segment !== look.segment) box.current?.blur();
    trackSegmentChange(segment);
  };

  return (
    <View style={styles.page}>
      <View style={[styles.bar, isMembers ? styles.line : styles.shadow]}>
        <View style={styles.boxRow}>
          {goBack ? <BackButton onPress={goBack} /> : <View style={styles.edge} />}
          <View {...qvTestID(testIds.SEARCH_BAR)} accessible={false} style={styles.box}>
            <SearchBox
              ref={box}
              value={look.text}
              placeholder={placeholders[look.segment] ?? texts.placeholderGroups}
              onChangeText={wanted.type}
              onSubmit={submit}
              onFocus={wanted.focus}
              onBlur={wanted.blur}
            />
          </View>
        </View>
        <SearchSegmentedControl
          values={segments}
          selectedIndex={look.segment}
          onTabPress={select}
          contentContainerStyle={styles.segments}
        />
      </View>
      <SearchContent
        search={search}
        content={content}
        segment={shownSegment}
        query={query}
        isOutdated={isOutdated}
        filters={filters}
        onChangeFilters={setFilters}
        onChoose={choose}
        onBrowse={wanted.browse}
      />
    </View>
  );
}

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
