import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { readFeed, type ReadPage } from '@/services/feeds/readFeed';
import type { FeedActivity, FeedOptions } from '@/services/feeds/types';
import { isBlocked } from '@/services/members/isBlocked';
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
    async function readPinned(id: string): Promise<FeedActivity[]> {
      const only = { ...options, ranking: undefined, limit: 1, id_lte: id, id_gte: id };
      try {
        return (await readFeed(client, feedGroup, feedId, only)).results;
      } catch (failure) {
        const text = `Error encountered loading pinned post: ${String(failure)}`;
        QVErrorTracker.notify(new Error(text));
        return [];
      }
    }
    const ranking = sort === 'popular' ? 'popular' : undefined;
    const [page, pinned] = await Promise.all([
      readFeed(client, feedGroup, feedId, ranking ? { ...options, ranking } : options),
      pinnedId && isFirstPage(options) ? readPinned(pinnedId) : [],
    ]);
    const others = page.results.filter(({ id }) => id !== pinned[0]?.id);
    return {
      ...page,
      results: [...pinned, ...others].filter(({ actor }) => !isBlocked(actor?.id)),
    };
  };
