import { useRef, useState } from 'react';
import { deviceStore } from '@/platform/deviceStore';
import { notificationEventBus, useAppEvent } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { member } from '@/services/session/appStore';
import { homeSort } from './reports';

const { FEED, HOME_FEED_VIEWED } = analyticsEvents;
const { HINTS_PROFILE_BUTTON, SHOW_HINTS_PROFILE_BUTTON } = constants;

/** Who comes back to the app is once shown, on each device, where the own profile is. Who has just signed in never is. */
async function considerHint(views: number): Promise<void> {
  if (!member().isAutoLoggedIn) {
    await deviceStore.setItem(HINTS_PROFILE_BUTTON, 'true');
  } else if (views >= 2 && !(await deviceStore.getItem(HINTS_PROFILE_BUTTON))) {
    notificationEventBus.trigger(SHOW_HINTS_PROFILE_BUTTON);
    await deviceStore.setItem(HINTS_PROFILE_BUTTON, 'true');
  }
}

/** Counts how often the home tab was come to. */
export function useScreenViews() {
  const views = useRef(0);
  const [isHintShown, setIsHintShown] = useState(false);
  useAppEvent(SHOW_HINTS_PROFILE_BUTTON, () => setIsHintShown(true));
  return {
    isHintShown,
    hideHint: () => setIsHintShown(false),
    countView: () => {
      views.current++;
      considerHint(views.current).catch((failure: unknown) => console.warn('Hint', failure));
      QVAnalytics.event(FEED.VIEWED, { sortOrder: homeSort() });
      QVFirebaseAnalytics.trackScreenView(FEED.VIEWED);
      QVErrorTracker.leaveBreadcrumb(HOME_FEED_VIEWED);
    },
  };
}
