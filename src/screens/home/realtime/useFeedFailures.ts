import { useEffect, useRef, type RefObject } from 'react';
import type { FlatFeedHandle } from '@/components/feeds/FlatFeed';
import { oneOf } from '@/lib/texts';
import { strings } from '@/resources/strings';
import {
  isTimeoutError,
  reportFeedFailure,
  reportReactionFailure,
} from '@/services/feeds/feedFailures';
import type { Retries } from '@/services/network/useRetries';
import { member } from '@/services/session/appStore';

const { errors } = strings;
const SILENT_RETRY = 500;
const apologies = [errors.feedNotLoading1, errors.feedNotLoading2, errors.feedNotLoading3];

/** A page that doesn't load is asked for once more before the member hears of it. */
export function useFeedFailures(list: RefObject<FlatFeedHandle | null>, retries: Retries) {
  const isTriedAgain = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function onPageFailed(failure: unknown, retry: () => void) {
    isTriedAgain.current = !isTriedAgain.current;
    if (isTriedAgain.current) {
      timer.current = setTimeout(retry, SILENT_RETRY);
      return;
    }
    reportFeedFailure(failure, { Type: 'Home Feed', ID: member().oauthId });
    if (isTimeoutError(failure)) {
      retries.offer('page', retry, errors.wereBummedToo, oneOf(apologies));
    } else {
      retries.offer('page', retry, errors.sorryAboutThat, errors.technicalDifficulties);
    }
  }

  return {
    onFeedLoaded: () => {
      isTriedAgain.current = false;
      retries.forget('page'); // or it would pull the member back to the top some time later
    },
    streamErrorHandler: (failure: unknown, operation: string, detail?: { kind?: string }) => {
      if (operation === 'get-feed') {
        onPageFailed(failure, () => void list.current?.refresh());
      } else if (operation === 'get-feed-next-page') {
        onPageFailed(failure, () => void list.current?.loadNextPage());
      } else if (operation === 'add-reaction') {
        reportReactionFailure(failure, detail?.kind, 'Feed');
      }
    },
  };
}
