import { useEffect, useEffectEvent, useState } from 'react';
import { getAdTrackingStatus, type AdTrackingStatus } from '@/platform/adTracking';
import { isIOS } from '@/resources/device';
import { QVConsent } from '@/services/consent/QVConsent';
import { goTo } from '@/services/navigation/goTo';
import { openOnPage } from '@/services/navigation/openOnPage';
import { useActions, useAppSelector } from '@/store';

/** After a manual sign-in, the app only asks about ad tracking once the member has opened this many pages. */
const PAGES_BEFORE_TRACKING_MODAL = 5;

/**
 * Returns whether the member has consented to personalized ads. If so, iPhones also require permission for tracking: the hook then
 * opens the page that explains the system's dialog.
 */
export function useAdConsent(): boolean {
  const { setAdTrackingModalSeen } = useActions();
  const [hasConsent, setHasConsent] = useState(false);
  const [status, setStatus] = useState<AdTrackingStatus>();

  const start = useEffectEvent(async () => {
    if (!(await QVConsent.getConsentStatus())) return;
    setHasConsent(true);
    const currentStatus = await getAdTrackingStatus();
    setStatus(currentStatus);
    if (currentStatus !== 'not-determined') await setAdTrackingModalSeen();
  });
  useEffect(() => {
    start().catch((failure: unknown) => console.warn('useAdConsent', failure));
  }, []);

  const shouldOpenModal = useAppSelector(
    ({ user, util }) =>
      isIOS &&
      status === 'not-determined' &&
      !util.hasSeenAdTrackingModal &&
      (user.isAutoLoggedIn || util.adTrackingModalCounter >= PAGES_BEFORE_TRACKING_MODAL),
  );
  useEffect(() => {
    if (!shouldOpenModal) return;
    openOnPage(async () => {
      // The member may have answered in the settings meanwhile. Full-screen ads wait until the question counts as seen.
      if ((await getAdTrackingStatus()) === 'not-determined') goTo('AdTrackingModal');
      else await setAdTrackingModalSeen();
    });
  }, [shouldOpenModal, setAdTrackingModalSeen]);

  return hasConsent;
}
