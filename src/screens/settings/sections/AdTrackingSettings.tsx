/*
 * Reads the tracking permission on mount, after each return to the foreground and after a change
 * through the switch. The switch is drawn as off in every case, because once the permission is
 * granted the whole section disappears.
 */
import { useEffect, useState } from 'react';
import { SettingsSwitchRow } from '@/components/forms/choices/SettingsSwitchRow';
import {
  changeAdTracking,
  getAdTrackingStatus,
  type AdTrackingStatus,
} from '@/platform/adTracking';
import { useAppEvent } from '@/platform/eventBus';
import { isIOS } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { SettingsSection } from '../widgets/SettingsSectionHeader';

const logFailure = (failure: unknown) => QVErrorTracker.notify(failure);

/** Switch that asks for the tracking permission of iOS. Hidden when the permission is granted. */
export function AdTrackingSettings() {
  // Undefined until the first answer arrives, which counts as not authorized, so on iOS the
  // section shows during that time.
  const [status, setStatus] = useState<AdTrackingStatus>();
  const readStatus = () => void getAdTrackingStatus().then(setStatus, logFailure);
  useEffect(readStatus, []);
  // The permission can also be changed in the system settings while the app is in the background.
  useAppEvent('APP_MOVED_TO_FOREGROUND', readStatus);
  // This return must stay below the hooks, which React needs to run in the same order on every
  // render.
  if (!isIOS || status === 'authorized') return null;

  const { adTracking, adTrackingSubtext } = strings.settings;
  return (
    <SettingsSection title={adTracking.toUpperCase()}>
      <SettingsSwitchRow
        isLastItem
        on={false}
        onChange={() => void changeAdTracking().then(readStatus, logFailure)}
        {...qvTestID(testIds.SETTINGS_AD_TRACKING_SWITCH)}
      >
        {adTrackingSubtext}
      </SettingsSwitchRow>
    </SettingsSection>
  );
}
