import { observable } from '@/platform/observable';
import { pageReader } from '@/services/paging/pageReader';
import type { SearchHit } from './hits';
import type { IndexQuery, SearchPage } from './searchService';

export interface HitListState<Hit> {
  /** `idle`: nothing was asked for. With hits, `failed` means that the next page couldn't be had. */
  status: 'idle' | 'searching' | 'ready' | 'failed';
  hits: readonly Hit[];
  /** Of all pages, as the service counts them. */
  total: number;
  hasMore: boolean;
  /** The hits answer an earlier question, until the answer to this one comes. */
  isOutdated: boolean;
  /** Another one with every question that was answered. */
  turn: number;
}

interface Source<Hit> {
  ask: (query: IndexQuery, page: number) => Promise<SearchPage<Hit>>;
  /** What nobody gets to see is no row: when a page holds nothing else, the next one is read. */
  isRow?: (hit: Hit) => boolean;
}

const nothing = { hits: [], total: 0, hasMore: false, isOutdated: false };

/**
 * What one index holds for the query and the filters in force. What was found before stays until the answer comes, and the
 * answer to an earlier question changes nothing.
 */
export class HitList<Hit extends SearchHit> {
  readonly state = observable<HitListState<Hit>>({ status: 'idle', ...nothing, turn: 0 });
  private query: IndexQuery | undefined;
  /** The one to be read next. Until the first is there, the hits answer an earlier question. */
  private page = 0;

  constructor(private readonly source: Source<Hit>) {}

  private readonly reader = pageReader<'next'>({
    rows: () => (this.page === 0 ? 0 : this.state.get().hits.filter(this.isRow).length),
    hasMore: () => this.page === 0 || this.state.get().hasMore,
    read: async () => {
      const { query, page } = this;
      if (!query) return () => {};
      const answer = await this.source.ask(query, page);
      return () => this.add(answer);
    },
    onFailure: () => this.set({ status: 'failed', ...(this.page === 0 && nothing) }),
  });

  private readonly isRow = (hit: Hit): boolean => this.source.isRow?.(hit) ?? true;

  private set(change: Partial<HitListState<Hit>>): void {
    this.state.set({ ...this.state.get(), ...change });
  }

  private add({ hits, nbHits, nbPages }: SearchPage<Hit>): void {
    const { turn, hits: shown } = this.state.get();
    const former = this.page === 0 ? [] : shown;
    // Somebody may have written meanwhile, which moves everything on by one.
    const known = new Set(former.map(({ objectID }) => objectID));
    const found = hits.filter((hit) => !known.has(hit.objectID));
    this.page++;
    const hasMore = this.page < nbPages;
    this.set({
      hits: [...former, ...found],
      total: nbHits,
      hasMore,
      isOutdated: false,
      turn: this.page === 1 ? turn + 1 : turn,
      status: found.some(this.isRow) || !hasMore ? 'ready' : 'searching',
    });
  }

  /** Reads the next page that has something to show. */
  readonly more = async (): Promise<void> => {
    const { query } = this;
    if (!query || (this.page > 0 && !this.state.get().hasMore)) return;
    this.set({ status: 'searching', isOutdated: this.page === 0 });
    await this.reader.load('next');
    if (query === this.query && this.state.get().status === 'searching') await this.more();
  };

  /** Begins anew, unless the question is the same. */
  search(query: IndexQuery): void {
    if (JSON.stringify(query) === JSON.stringify(this.query)) return;
    this.query = query;
    this.page = 0;
    this.reader.restart();
    void this.more();
  }

  retry(): void {
    if (this.state.get().status === 'failed') void this.more();
  }

  /** Back to where nothing was asked for. */
  clear(): void {
    this.query = undefined;
    this.reader.restart();
    if (this.state.get().status !== 'idle') this.set({ status: 'idle', ...nothing });
  }
}
