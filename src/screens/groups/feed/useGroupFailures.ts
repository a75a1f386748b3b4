import { useRef, type RefObject } from 'react';
import type { FlatFeedHandle } from '@/components/feeds/FlatFeed';
import { strings } from '@/resources/strings';
import {
  realtimeApology,
  reportFeedFailure,
  reportReactionFailure,
} from '@/services/feeds/feedFailures';
import type { FeedErrorHandler } from '@/services/feeds/state/FeedStore';
import type { Retries } from '@/services/network/useRetries';
import type { KnownGroup } from '@/services/navigation/routeParams';

interface Group {
  group: KnownGroup;
  feed: RefObject<FlatFeedHandle | null>;
  retries: Retries;
  /** There is nothing to see and the member doesn't want to try again. */
  leave: () => void;
}

/** Asks the member whether to try again when posts don't load. */
export function useGroupFailures({ group, feed, retries, leave }: Group) {
  const hasPosts = useRef(false);
  const streamErrorHandler: FeedErrorHandler = (failure, operation, detail) => {
    if (operation === 'add-reaction') {
      reportReactionFailure(failure, detail?.kind, 'Group');
    } else if (operation === 'get-feed' || operation === 'get-feed-next-page') {
      const isFirst = !hasPosts.current;
      retries.offer(
        'page',
        () => void (isFirst ? feed.current?.refresh() : feed.current?.loadNextPage()),
        strings.errors.wereBummedToo,
        realtimeApology(),
        isFirst ? leave : undefined,
      );
      reportFeedFailure(failure, { Type: `Group: ${group.name}`, ID: group.id });
    }
  };
  return {
    streamErrorHandler,
    onFirstPage: () => {
      hasPosts.current = true;
    },
  };
}
