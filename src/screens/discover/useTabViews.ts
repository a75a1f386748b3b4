import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { showProfileHintForReturningUser } from '@/services/hints/hints';
import { useAppEvent } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { member } from '@/services/session/appStore';

/**
 * Tracks a view of the tab when it is selected, and may then show the hint about the profile. Returning from a page that was
 * opened on top of the tab doesn't count.
 */
export function useTabViews(): void {
  const isSelected = useRef(false);
  const viewCount = useRef(0);
  useFocusEffect(
    useCallback(() => {
      if (isSelected.current) return;
      isSelected.current = true;
      viewCount.current++;
      QVAnalytics.event(analyticsEvents.DISCOVER.VIEWED);
      QVFirebaseAnalytics.trackScreenView(analyticsEvents.DISCOVER_SCREEN);
      QVErrorTracker.leaveBreadcrumb(analyticsEvents.DISCOVER_SCREEN);
      showProfileHintForReturningUser(viewCount.current, member()).catch((failure: unknown) =>
        console.warn('The profile hint couldn’t be shown', failure),
      );
    }, []),
  );
  useAppEvent('APP_EVENT', ({ link, payload }) => {
    if (link === appEvents.BOTTOM_TAB_SELECTED && payload !== appEvents.DISCOVER_TAB_SELECTED) {
      isSelected.current = false;
    }
  });
}
