import { DiscoverBasicRow } from '@/components/cards/DiscoverBasicRow';
import { useObservable } from '@/platform/observable';
import type { HitList } from '@/services/search/HitList';
import type { DiscoverResult } from '@/services/search/hits';
import { openFromSearch } from '../openFromSearch';
import { ResultList } from './ResultList';

const drawRow = ({ item }: { item: DiscoverResult }) => (
  <DiscoverBasicRow item={item} onPress={openFromSearch.discoverItem} />
);

interface Props {
  list: HitList<DiscoverResult>;
  onRetry: () => void;
}

/** The articles and podcasts that were found. */
export function SearchDiscoverList({ list, onRetry }: Props) {
  const { hits } = useObservable(list.state);
  return <ResultList list={list} rows={hits} renderItem={drawRow} onRetry={onRetry} />;
}
