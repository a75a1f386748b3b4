/** How many pages that bring nothing to see are read on end: those of members who are blocked, say. */
const MOST_EMPTY_PAGES = 10;

export interface PageSource<Way extends string> {
  /** Whether there is a page that way. */
  hasMore: (way: Way) => boolean;
  /** Reads the next page and gives what puts it into the list. An answer that comes too late is never put in. */
  read: (way: Way) => Promise<() => void>;
  /** How many rows the list shows. A page that adds none is followed by the next. */
  rows: () => number;
  onLoading?: (way: Way) => void;
  onFailure: (way: Way, failure: unknown) => void;
}

export interface PageReader<Way extends string> {
  /** Ends when there is something new to see, or nothing more to read. Who asks while it runs gets the same answer. */
  load: (way: Way, onFailure?: PageSource<Way>['onFailure']) => Promise<void>;
  /** The list begins anew, or is left: what was asked for before changes nothing any more. */
  restart: () => void;
}

/** Loads a list page after page: one request at a time in each direction. */
export function pageReader<Way extends string>(source: PageSource<Way>): PageReader<Way> {
  let running = new Map<Way, Promise<void>>();

  async function readOn(way: Way, onFailure: PageSource<Way>['onFailure']): Promise<void> {
    const turn = running;
    const rows = source.rows();
    for (let tries = 0; tries < MOST_EMPTY_PAGES && source.hasMore(way); tries++) {
      source.onLoading?.(way);
      try {
        const show = await source.read(way);
        if (turn !== running) return;
        show();
      } catch (failure) {
        if (turn === running) onFailure(way, failure);
        return;
      }
      if (source.rows() === rows) continue;
      turn.delete(way); // a list that is still near its end asks for more as soon as it draws these
      return;
    }
  }

  return {
    load(way, onFailure = source.onFailure) {
      const known = running.get(way);
      if (known) return known;
      const turn = running;
      const load = readOn(way, onFailure).finally(() => {
        if (turn.get(way) === load) turn.delete(way);
      });
      turn.set(way, load);
      return load;
    },
    restart() {
      running = new Map();
    },
  };
}
