import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { actions } from './appStore';
import { deviceId } from './deviceId';

/**
 * Stores the ids of this device in the member's record, for sign-in and sign-up. Must run again after each log-out, because that
 * resets the record.
 */
export function storeDeviceIds(): void {
  void actions().setUserProfile({ deviceUuid: deviceId() });
  QVAnalytics.getMixpanelDistinctId().then(
    (mixpanelDistinctId) => actions().setUserProfile({ mixpanelDistinctId }),
    (failure: unknown) => QVErrorTracker.notify(failure),
  );
}
