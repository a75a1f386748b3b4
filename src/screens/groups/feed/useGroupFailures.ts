/*
 * Sorts feed errors by operation: failed page loads are reported and offer a retry, and the others
 * are handled as failed reactions. The first loaded page changes what declining a retry does.
 */
import { useRef, type RefObject } from 'react';
import type { FlatFeedHandle } from '@/components/feeds/FlatFeed';
import { strings } from '@/resources/strings';
import {
  getRealtimeErrorMessage,
  handleReactionFailure,
  reportFeedFailure,
} from '@/services/feeds/feedFailures';
import type { FeedErrorHandler } from '@/services/feeds/state/FeedStore';
import type { Retries } from '@/services/network/useRetries';
import type { PartialGroup } from '@/services/navigation/routeParams';

interface Options {
  group: PartialGroup;
  feed: RefObject<FlatFeedHandle | null>;
  retries: Retries;
  /** Called if the first posts can't be loaded and the member doesn't want to retry. */
  goBack: () => void;
}

/** Error handling for a group's feed. Offers a retry if posts can't be loaded. */
export function useGroupFailures({ group, feed, retries, goBack }: Options) {
  // Until the first page arrives, declining a retry leaves the screen, which has nothing to show.
  // Afterwards the member stays with the loaded posts. A ref is enough because nothing rendered
  // depends on it.
  const hasPosts = useRef(false);
  const streamErrorHandler: FeedErrorHandler = (failure, operation, detail) => {
    if (operation === 'get-feed' || operation === 'get-feed-next-page') {
      // Both operations share the name 'page', so `onFirstPage` can remove either one's retry. The
      // ref is read when the retry runs.
      retries.addWithAlert(
        'page',
        () =>
          void (operation === 'get-feed' ? feed.current?.refresh() : feed.current?.loadNextPage()),
        strings.errors.wereBummedToo,
        getRealtimeErrorMessage(),
        hasPosts.current ? undefined : goBack,
      );
      reportFeedFailure(failure, { Type: `Group: ${group.name}`, ID: group.id });
    } else {
      handleReactionFailure(failure, operation, detail?.kind, 'Group');
    }
  };
  return {
    streamErrorHandler,
    onFirstPage: () => {
      hasPosts.current = true;
      retries.remove('page');
    },
  };
}
