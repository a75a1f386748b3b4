/*
 * Converts search hits to rows inside a titled section, whose button switches the search to the
 * discover segment. Without hits the section is left out altogether, heading and button included.
 */
import { DiscoverBasicRow } from '@/components/cards/DiscoverBasicRow';
import type { DiscoverItem } from '@/lib/discoverItems';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { toDiscoverResult, type DiscoverSearchHit } from '@/services/search/hits';
import type { UserState } from '@/store';
import { ResultsSection } from './ResultsSection';

interface Props {
  /**
   * Each hit becomes a row, so the caller decides how many are shown.
   */
  hits: readonly DiscoverSearchHit[];
  /**
   * Needed to convert a hit into the item that a row displays.
   */
  user: UserState;
  /**
   * Passed to the row as it is, so the row supplies both arguments.
   */
  onPressDiscover?: (item: DiscoverItem, autoPlay: boolean) => void;
  /** Switches to another segment of the search. */
  handleIndexChange: (segment: number) => void;
}

/** The first articles and podcasts of the search results. */
export function AllResultsDiscoverList({ hits, user, onPressDiscover, handleIndexChange }: Props) {
  if (hits.length === 0) return null;
  return (
    <ResultsSection
      title={strings.search.discover}
      segment={strings.search.discover}
      onPressAll={() => handleIndexChange(constants.SEARCH_DISCOVER_INDEX)}
    >
      {hits.map((hit) => (
        <DiscoverBasicRow
          key={hit.objectID}
          item={toDiscoverResult(hit, user)}
          onPress={onPressDiscover}
        />
      ))}
    </ResultsSection>
  );
}
