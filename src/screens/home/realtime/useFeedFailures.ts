import { useEffect, useRef, type RefObject } from 'react';
import type { FlatFeedHandle } from '@/components/feeds';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { isTimeoutError, reportFeedFailure } from '@/services/feeds/feedFailures';
import { member } from '@/services/session/appStore';
import { oneOf } from './oneOf';
import type { Retries } from './useRetries';

const { errors } = strings;
const { REACTION } = analyticsEvents.STREAM;
const SILENT_RETRY = 500;
const apologies = [errors.feedNotLoading1, errors.feedNotLoading2, errors.feedNotLoading3];

function reportReaction(failure: unknown, kind: string | undefined): void {
  const about = { Type: kind, Screen: 'Feed' };
  if (isTimeoutError(failure)) {
    QVAnalytics.event(REACTION.TIMED_OUT, about);
  } else {
    QVErrorTracker.notify(failure);
    QVAnalytics.event(REACTION.NETWORK_ERROR, about);
  }
}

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
    },
    streamErrorHandler: (failure: unknown, operation: string, detail?: { kind?: string }) => {
      if (operation === 'get-feed') {
        onPageFailed(failure, () => void list.current?.refresh());
      } else if (operation === 'get-feed-next-page') {
        onPageFailed(failure, () => void list.current?.loadNextPage());
      } else if (operation === 'add-reaction') {
        reportReaction(failure, detail?.kind);
      }
    },
  };
}
