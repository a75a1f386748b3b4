import { DiscoverBasicRow } from '@/components/cards/DiscoverBasicRow';
import type { HitList } from '@/services/search/HitList';
import type { DiscoverResult } from '@/services/search/hits';
import { openFromSearch } from '../openFromSearch';
import { ResultList } from './ResultList';
import { useHits } from './useHits';

const drawRow = ({ item }: { item: DiscoverResult }) => (
  <DiscoverBasicRow item={item} onPress={openFromSearch.discoverItem} />
);

interface Props {
  list: HitList<DiscoverResult>;
  onRetry: () => void;
}

/** The articles and podcasts that were found. */
export function SearchDiscoverList({ list, onRetry }: Props) {
  const found = useHits(list);
  return <ResultList {...{ list, found, onRetry }} rows={found.hits} renderItem={drawRow} />;
}
