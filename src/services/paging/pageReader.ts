/** Stops after this many pages without visible rows, such as pages with only posts of blocked members. */
const MAX_EMPTY_PAGES = 10;

export interface PageSource<Direction extends string> {
  /** Whether there is another page in that direction. */
  hasMore: (direction: Direction) => boolean;
  /** Fetches the next page. Resolves with a function that adds the page to the list. It isn't called after a `restart`. */
  read: (direction: Direction) => Promise<() => void>;
  /** The number of visible rows. If a page adds none, the next one is loaded. */
  countRows: () => number;
  onLoading?: (direction: Direction) => void;
  onFailure: (direction: Direction, failure: unknown) => void;
}

export interface PageReader<Direction extends string> {
  /**
   * Resolves after adding visible rows. Also resolves without new rows: at the end of the list, after an error, and after
   * `MAX_EMPTY_PAGES`. Calls while loading return the same promise. If `onFailure` is given, it is called instead of the
   * source's.
   */
  load: (direction: Direction, onFailure?: PageSource<Direction>['onFailure']) => Promise<void>;
  /** Ignores pending responses. For a list that reloads from the start, or unmounts. */
  restart: () => void;
}

/** Loads a list page by page, with one request at a time in each direction. */
export function createPageReader<Direction extends string>(
  source: PageSource<Direction>,
): PageReader<Direction> {
  /** Replaced by `restart`: a load that started with an earlier map is outdated. */
  let pendingLoads = new Map<Direction, Promise<void>>();

  async function loadNextRows(
    direction: Direction,
    onFailure: PageSource<Direction>['onFailure'],
  ): Promise<void> {
    const loadsAtStart = pendingLoads;
    const rowCountBefore = source.countRows();
    for (let pageCount = 0; pageCount < MAX_EMPTY_PAGES && source.hasMore(direction); pageCount++) {
      source.onLoading?.(direction);
      try {
        const addToList = await source.read(direction);
        if (loadsAtStart !== pendingLoads) return;
        addToList();
      } catch (failure) {
        if (loadsAtStart === pendingLoads) onFailure(direction, failure);
        return;
      }
      if (source.countRows() === rowCountBefore) continue;
      loadsAtStart.delete(direction); // before the promise settles, because rendering the new rows may request the next page
      return;
    }
  }

  return {
    load(direction, onFailure = source.onFailure) {
      const pending = pendingLoads.get(direction);
      if (pending) return pending;
      const loadsAtStart = pendingLoads;
      const load = loadNextRows(direction, onFailure).finally(() => {
        if (loadsAtStart.get(direction) === load) loadsAtStart.delete(direction);
      });
      loadsAtStart.set(direction, load);
      return load;
    },
    restart() {
      pendingLoads = new Map();
    },
  };
}
