import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { readFeed, type ReadPage } from '@/services/feeds/readFeed';
import type { FeedActivity, FeedOptions } from '@/services/feeds/types';
import type { FeedSort } from '@/store';

interface Settings {
  /** The post that stands first, wherever it was written. */
  pinnedId?: string | null;
  sort: FeedSort;
}

export const isFirstPage = ({ id_lt, id_gt, id_gte, offset }: FeedOptions): boolean =>
  !id_lt && !id_gt && !id_gte && !offset;

/** How a group's list gets its pages. */
export const readGroupPage =
  ({ pinnedId, sort }: Settings): ReadPage =>
  async (client, feedGroup, feedId, options) => {
    const read = (wanted: FeedOptions) => readFeed(client, feedGroup, feedId, wanted);
    /** The page can do without these. */
    const tryToRead = async (what: string, wanted: FeedOptions): Promise<FeedActivity[]> => {
      try {
        return (await read({ ...options, ...wanted })).results;
      } catch (failure) {
        const text = `Error encountered loading ${what}: ${String(failure)}`;
        QVErrorTracker.notify(new Error(text));
        return [];
      }
    };
    const start = isFirstPage(options) && options.id_lte;
    const isPinnedDue = isFirstPage(options) && pinnedId;
    const [page, pinned, newer] = await Promise.all([
      read(sort === 'popular' ? { ...options, ranking: 'popular' } : options),
      isPinnedDue ? tryToRead('pinned post', { limit: 1, id_lte: pinnedId, id_gte: pinnedId }) : [],
      // A list that opens at a post can be read on in both directions.
      start ? tryToRead('newer posts', { id_lte: undefined, id_gt: start }) : [],
    ]);
    const others = [...newer, ...page.results].filter(({ id }) => id !== pinned[0]?.id);
    return { ...page, results: [...pinned, ...others] };
  };
