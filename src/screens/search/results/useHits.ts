import { useDeferredValue } from 'react';
import { useObservable } from '@/platform/observable';
import type { HitList, HitListState } from '@/services/search/HitList';

/** Returns the state of a list. Deferred, so that rendering many rows doesn't block typing. */
export const useHits = <Row extends { objectID: string }>(list: HitList<Row>): HitListState<Row> =>
  useDeferredValue(useObservable(list.state));
