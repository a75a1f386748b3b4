import { useRef } from 'react';
import { showProfileHintForReturningUser } from '@/services/hints/hints';
import { deviceStore } from '@/platform/stores/deviceStore';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { member } from '@/services/session/appStore';
import { homeSort } from './reports';

const { FEED, HOME_FEED_VIEWED } = analyticsEvents;

/** Who has signed in by hand on this device needs no hint later. */
const considerHint = (views: number): Promise<void> =>
  member().isAutoLoggedIn
    ? showProfileHintForReturningUser(views, member())
    : deviceStore.setItem(constants.HINTS_PROFILE_BUTTON, 'true');

/** Counts how often the home tab was come to. */
export function useScreenViews() {
  const views = useRef(0);
  return {
    countView: () => {
      views.current++;
      considerHint(views.current).catch((failure: unknown) => console.warn('Hint', failure));
      QVAnalytics.event(FEED.VIEWED, { sortOrder: homeSort() });
      QVFirebaseAnalytics.trackScreenView(FEED.VIEWED);
      QVErrorTracker.leaveBreadcrumb(HOME_FEED_VIEWED);
    },
  };
}
