import { useDeferredValue } from 'react';
import { useObservable } from '@/platform/observable';
import type { HitList, HitListState } from '@/services/search/HitList';

/** What a list has found. Many rows are drawn bit by bit, so that nobody has to wait who is still typing. */
export const useHits = <Row extends { objectID: string }>(list: HitList<Row>): HitListState<Row> =>
  useDeferredValue(useObservable(list.state));
