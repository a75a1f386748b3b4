import { useEffect, useRef, type RefObject } from 'react';
import type { FlatFeedHandle } from '@/components/feeds/FlatFeed';
import { pickRandom } from '@/lib/texts';
import { strings } from '@/resources/strings';
import {
  handleReactionFailure,
  isTimeoutError,
  reportFeedFailure,
} from '@/services/feeds/feedFailures';
import type { Retries } from '@/services/network/useRetries';
import { member } from '@/services/session/appStore';

const { errors } = strings;
const SILENT_RETRY_DELAY_MS = 500;
const timeoutMessages = [errors.feedNotLoading1, errors.feedNotLoading2, errors.feedNotLoading3];

/** Error handling for the home feed. A failed page is retried once before the member sees an alert. */
export function useFeedFailures(list: RefObject<FlatFeedHandle | null>, retries: Retries) {
  const hasRetried = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function onPageFailed(failure: unknown, retry: () => void) {
    // Alternates between a silent retry and an alert. `onFeedLoaded` resets this.
    hasRetried.current = !hasRetried.current;
    if (hasRetried.current) {
      timer.current = setTimeout(retry, SILENT_RETRY_DELAY_MS);
      return;
    }
    reportFeedFailure(failure, { Type: 'Home Feed', ID: member().oauthId });
    if (isTimeoutError(failure)) {
      retries.addWithAlert('page', retry, errors.wereBummedToo, pickRandom(timeoutMessages));
    } else {
      retries.addWithAlert('page', retry, errors.sorryAboutThat, errors.technicalDifficulties);
    }
  }

  return {
    onFeedLoaded: () => {
      hasRetried.current = false;
      retries.remove('page'); // a later retry would reload the feed and scroll to the top
    },
    streamErrorHandler: (failure: unknown, operation: string, detail?: { kind?: string }) => {
      if (operation === 'get-feed') {
        onPageFailed(failure, () => void list.current?.refresh());
      } else if (operation === 'get-feed-next-page') {
        onPageFailed(failure, () => void list.current?.loadNextPage());
      } else {
        handleReactionFailure(failure, operation, detail?.kind, 'Feed');
      }
    },
  };
}
