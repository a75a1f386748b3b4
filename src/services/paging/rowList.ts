import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { observable, useObservable } from '@/platform/observable';
import { countDeleted, onPostsChanged } from '@/services/posts/postCache';
import { createPageReader } from './pageReader';

interface State<Row> {
  rows: Row[];
  status: 'loading' | 'failed' | 'ready';
  hasMore: boolean;
}
type MergedRows<Row> = Pick<State<Row>, 'rows' | 'hasMore'>;

interface RowSource<Row> {
  /**
   * Fetches the next page. Resolves with a function that merges it into the current rows. `visibleCount` is the number of rendered
   * rows, for services whose pages start at an offset.
   */
  read: (visibleCount: number) => Promise<(rows: Row[]) => MergedRows<Row>>;
  /** Whether to render a row. The other rows stay in the list. */
  isShown: (row: Row) => boolean;
  onFailure: (failure: unknown) => void;
}

/** State of a paginated list that belongs to a single screen. Further pages load as the member scrolls. */
export function createRowList<Row>({ read, isShown, onFailure }: RowSource<Row>) {
  const state = observable<State<Row>>({ rows: [], status: 'loading', hasMore: true });
  const set = (change: Partial<State<Row>>) => state.set({ ...state.get(), ...change });
  const countShown = () => state.get().rows.filter(isShown).length;
  const pageReader = createPageReader<'older'>({
    hasMore: () => state.get().hasMore,
    countRows: countShown,
    onLoading: () => set({ status: 'loading' }),
    async read() {
      const merge = await read(countShown());
      return () => set(merge(state.get().rows));
    },
    onFailure: (_direction, failure) => {
      onFailure(failure);
      set({ status: 'failed' });
    },
  });
  return {
    state,
    isShown,
    countShown,
    updateRows: (update: (rows: Row[]) => Row[]) => set({ rows: update(state.get().rows) }),
    ignorePendingResponses: pageReader.restart,
    async load() {
      await pageReader.load('older');
      if (state.get().status === 'loading') set({ status: 'ready' });
    },
  };
}

export type RowList<Row> = ReturnType<typeof createRowList<Row>>;

/** Loads the first page, and another one when all visible rows have been removed. */
export function useRowList<Row>(list: RowList<Row>) {
  const { rows: allRows, status, hasMore } = useObservable(list.state);
  useSyncExternalStore(onPostsChanged, countDeleted); // re-renders after deletions, since `isShown` may depend on them
  const rows = allRows.filter(list.isShown);
  useEffect(() => {
    void list.load();
    return list.ignorePendingResponses;
  }, [list]);

  const isOutOfRows = rows.length === 0 && status === 'ready' && hasMore;
  const loadMore = useEffectEvent(() => void list.load());
  useEffect(() => {
    if (isOutOfRows) loadMore();
  }, [isOutOfRows]);

  return { rows, status: isOutOfRows ? 'loading' : status, hasMore, load: () => void list.load() };
}

export type RowListProps<Row> = ReturnType<typeof useRowList<Row>>;
