import { useEffect, useState } from 'react';
import { SettingsSwitchRow } from '@/components/forms/choices/SettingsSwitchRow';
import { getAdTrackingStatus, type AdTrackingStatus } from '@/platform/adTracking';
import { useAppEvent } from '@/platform/eventBus';
import { isIOS } from '@/resources/device';
import { qvTestID } from '@/resources/qvTestID';
import { strings } from '@/resources/strings';
import { testIds } from '@/resources/testIds';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { SettingsSection } from '../widgets/SettingsSectionHeader';

const report = (failure: unknown) => QVErrorTracker.notify(failure);

/** The permission is the phone's to change, so this leads there, and is gone once it is given. */
export function AdTrackingSettings() {
  const [status, setStatus] = useState<AdTrackingStatus>();
  const readStatus = () => void getAdTrackingStatus().then(setStatus, report);
  useEffect(readStatus, []);
  useAppEvent('APP_MOVED_TO_FOREGROUND', readStatus);
  if (!isIOS || status === 'authorized') return null;

  const { adTracking, adTrackingSubtext } = strings.settings;
  return (
    <SettingsSection title={adTracking.toUpperCase()}>
      <SettingsSwitchRow
        isLastItem
        on={false}
        onChange={() => void PushNotificationService.openSettings().catch(report)}
        {...qvTestID(testIds.SETTINGS_AD_TRACKING_SWITCH)}
      >
        {adTrackingSubtext}
      </SettingsSwitchRow>
    </SettingsSection>
  );
}
