/*
 * Connects a list of Discover hits to ResultList and opens a pressed row through openFromSearch.
 * The hits are passed on unfiltered as rows.
 */
import { DiscoverBasicRow } from '@/components/cards/DiscoverBasicRow';
import type { HitList } from '@/services/search/HitList';
import type { DiscoverResult } from '@/services/search/hits';
import { openFromSearch } from '../openFromSearch';
import { ResultList } from './ResultList';
import { useHits } from './useHits';

/**
 * Defined outside the component, so it stays the same function between renders.
 */
const renderRow = ({ item }: { item: DiscoverResult }) => (
  <DiscoverBasicRow item={item} onPress={openFromSearch.discoverItem} />
);

interface Props {
  list: HitList<DiscoverResult>;
  onRetry: () => void;
}

/** Search results for articles and podcasts. */
export function SearchDiscoverList({ list, onRetry }: Props) {
  const results = useHits(list);
  return <ResultList {...{ list, results, onRetry }} rows={results.hits} renderItem={renderRow} />;
}
