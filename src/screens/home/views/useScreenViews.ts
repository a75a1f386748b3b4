import { useRef } from 'react';
import { showProfileHintForReturningUser } from '@/services/hints/hints';
import { deviceStore } from '@/platform/stores/deviceStore';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { member } from '@/services/session/appStore';
import { getHomeFeedSort } from './homeAnalytics';

const { FEED, HOME_FEED_VIEWED } = analyticsEvents;

/**
 * Members whose session was restored may see a hint about their profile. Signing in manually marks the hint as already shown, so it
 * never appears on this device.
 */
const updateProfileHint = (views: number): Promise<void> =>
  member().isAutoLoggedIn
    ? showProfileHintForReturningUser(views, member())
    : deviceStore.setItem(constants.HINTS_PROFILE_BUTTON, 'true');

/** Counts and tracks the views of the home tab. May show the hint about the profile. */
export function useScreenViews() {
  const views = useRef(0);
  return {
    countView: () => {
      views.current++;
      updateProfileHint(views.current).catch((failure: unknown) => console.warn('Hint', failure));
      QVAnalytics.event(FEED.VIEWED, { sortOrder: getHomeFeedSort() });
      QVFirebaseAnalytics.trackScreenView(FEED.VIEWED);
      QVErrorTracker.leaveBreadcrumb(HOME_FEED_VIEWED);
    },
  };
}
