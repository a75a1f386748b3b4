import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { readFeed, type ReadPage } from '@/services/feeds/readFeed';
import type { FeedActivity, FeedOptions } from '@/services/feeds/types';
import type { FeedSort } from '@/store';

interface Settings {
  /** ID of the pinned post, which comes first regardless of its date. */
  pinnedId?: string | null;
  sort: FeedSort;
}

/**
 * Whether these are the options of a first page. `id_lte` doesn't matter: a list that opens at a post has it on the first
 * page too.
 */
export const isFirstPage = ({ id_lt, id_gt, id_gte, offset }: FeedOptions): boolean =>
  !id_lt && !id_gt && !id_gte && !offset;

/** Returns the function that loads the pages of a group's list. */
export const createGroupPageReader =
  ({ pinnedId, sort }: Settings): ReadPage =>
  async (client, feedGroup, feedId, options) => {
    const loadPage = (requestOptions: FeedOptions) =>
      readFeed(client, feedGroup, feedId, requestOptions);
    /** Loads additional posts. If that fails, reports the error and returns none, so that the page appears without them. */
    const loadOptional = async (
      description: string,
      overrides: FeedOptions,
    ): Promise<FeedActivity[]> => {
      try {
        return (await loadPage({ ...options, ...overrides })).results;
      } catch (failure) {
        const message = `Error encountered loading ${description}: ${String(failure)}`;
        QVErrorTracker.notify(new Error(message));
        return [];
      }
    };
    const startId = isFirstPage(options) && options.id_lte;
    const shouldLoadPinned = isFirstPage(options) && pinnedId;
    const [page, pinnedPosts, newerPosts] = await Promise.all([
      loadPage(sort === 'popular' ? { ...options, ranking: 'popular' } : options),
      shouldLoadPinned
        ? loadOptional('pinned post', { limit: 1, id_lte: pinnedId, id_gte: pinnedId })
        : [],
      // A list that opens at a post also shows the newer ones above it.
      startId ? loadOptional('newer posts', { id_lte: undefined, id_gt: startId }) : [],
    ]);
    const otherPosts = [...newerPosts, ...page.results].filter(
      ({ id }) => id !== pinnedPosts[0]?.id,
    );
    return { ...page, results: [...pinnedPosts, ...otherPosts] };
  };
