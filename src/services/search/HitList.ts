import { observable } from '@/platform/observable';
import { createPageReader } from '@/services/paging/pageReader';
import type { SearchHit } from './hits';
import type { IndexQuery, SearchPage } from './searchService';

export interface HitListState<Hit> {
  /** `idle`: nothing was searched. With hits, `failed` means that the next page couldn't be loaded. */
  status: 'idle' | 'searching' | 'ready' | 'failed';
  hits: readonly Hit[];
  /** Number of hits on all pages. */
  total: number;
  hasMore: boolean;
  /** Whether the hits belong to the previous query, because the response is pending. */
  isOutdated: boolean;
  /** Incremented with the first response to each query, so that the list scrolls to the top. */
  resultId: number;
}

interface Source<Hit> {
  fetchPage: (query: IndexQuery, page: number) => Promise<SearchPage<Hit>>;
  /** Whether the member may see a hit. If a page has no visible hits, the next one is loaded. */
  isVisible?: (hit: Hit) => boolean;
}

const emptyResult = { hits: [], total: 0, hasMore: false, isOutdated: false };

/**
 * The hits of one index, loaded page by page. Old hits stay until the response to a new query. Responses to earlier queries are
 * ignored.
 */
export class HitList<Hit extends SearchHit> {
  readonly state = observable<HitListState<Hit>>({ status: 'idle', ...emptyResult, resultId: 0 });
  private query: IndexQuery | undefined;
  /** Index of the next page. While it is 0, the hits belong to the previous query. */
  private nextPage = 0;

  constructor(private readonly source: Source<Hit>) {}

  private readonly reader = createPageReader<'next'>({
    countRows: () =>
      this.nextPage === 0 ? 0 : this.state.get().hits.filter(this.isVisible).length,
    hasMore: () => this.nextPage === 0 || this.state.get().hasMore,
    read: async () => {
      const { query, nextPage } = this;
      if (!query) return () => {};
      const response = await this.source.fetchPage(query, nextPage);
      return () => this.addPage(response);
    },
    onFailure: () => this.set({ status: 'failed', ...(this.nextPage === 0 && emptyResult) }),
  });

  private readonly isVisible = (hit: Hit): boolean => this.source.isVisible?.(hit) ?? true;

  private set(change: Partial<HitListState<Hit>>): void {
    this.state.set({ ...this.state.get(), ...change });
  }

  private addPage({ hits, nbHits, nbPages }: SearchPage<Hit>): void {
    const { resultId, hits: currentHits } = this.state.get();
    const previousHits = this.nextPage === 0 ? [] : currentHits;
    // Records that were added since the previous request may have moved hits from the previous page to this one.
    const knownIds = new Set(previousHits.map(({ objectID }) => objectID));
    const newHits = hits.filter((hit) => !knownIds.has(hit.objectID));
    this.nextPage++;
    const hasMore = this.nextPage < nbPages;
    this.set({
      hits: [...previousHits, ...newHits],
      total: nbHits,
      hasMore,
      isOutdated: false,
      resultId: this.nextPage === 1 ? resultId + 1 : resultId,
      status: newHits.some(this.isVisible) || !hasMore ? 'ready' : 'searching',
    });
  }

  /** Loads the next page with visible hits. */
  readonly loadMore = async (): Promise<void> => {
    const { query } = this;
    if (!query || (this.nextPage > 0 && !this.state.get().hasMore)) return;
    this.set({ status: 'searching', isOutdated: this.nextPage === 0 });
    await this.reader.load('next');
    // The reader stops after several pages without visible hits. Continue, unless there is a new query.
    if (query === this.query && this.state.get().status === 'searching') await this.loadMore();
  };

  /** Starts a new search, unless the query is the same. */
  search(query: IndexQuery): void {
    if (JSON.stringify(query) === JSON.stringify(this.query)) return;
    this.query = query;
    this.nextPage = 0;
    this.reader.restart();
    void this.loadMore();
  }

  retry(): void {
    if (this.state.get().status === 'failed') void this.loadMore();
  }

  /** Removes the query and its hits. */
  clear(): void {
    this.query = undefined;
    this.reader.restart();
    if (this.state.get().status !== 'idle') this.set({ status: 'idle', ...emptyResult });
  }
}
