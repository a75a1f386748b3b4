import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions } from './appStore';
import { deviceId } from './deviceId';

/** Writes into the member's record what sign-in and sign-up tell of this device. Every log-out clears it. */
export function describeDevice(): void {
  void actions().setUserProfile({ deviceUuid: deviceId() });
  QVAnalytics.getMixpanelDistinctId().then(
    (mixpanelDistinctId) => actions().setUserProfile({ mixpanelDistinctId }),
    (failure: unknown) => QVErrorTracker.notify(failure),
  );
}
