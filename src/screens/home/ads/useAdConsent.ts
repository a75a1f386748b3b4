import { useEffect, useEffectEvent, useState } from 'react';
import { getAdTrackingStatus, type AdTrackingStatus } from '@/platform/adTracking';
import { isIOS } from '@/resources/device';
import { QVConsent } from '@/services/consent/QVConsent';
import { goTo } from '@/services/navigation/goTo';
import { useActions, useAppSelector } from '@/store';

/** So many pages a member who has just signed in sees before the question about ad tracking. */
const PAGES_BEFORE_QUESTION = 5;

/**
 * Whether the member lets ads be chosen for them. With that settled, iPhones have a question of their own, which the app
 * explains first.
 */
export function useAdConsent(): boolean {
  const { setAdTrackingModalSeen } = useActions();
  const [isGiven, setIsGiven] = useState(false);
  const [status, setStatus] = useState<AdTrackingStatus>();

  const start = useEffectEvent(async () => {
    if (!(await QVConsent.getConsentStatus())) return;
    setIsGiven(true);
    const known = await getAdTrackingStatus();
    setStatus(known);
    if (known === 'authorized' || known === 'unavailable') await setAdTrackingModalSeen();
  });
  useEffect(() => {
    start().catch((failure: unknown) => console.warn('useAdConsent', failure));
  }, []);

  const isQuestionDue = useAppSelector(
    ({ user, util }) =>
      isIOS &&
      status === 'not-determined' &&
      !util.hasSeenAdTrackingModal &&
      (user.isAutoLoggedIn || util.adTrackingModalCounter >= PAGES_BEFORE_QUESTION),
  );
  useEffect(() => {
    if (isQuestionDue) goTo('AdTrackingModal');
  }, [isQuestionDue]);

  return isGiven;
}
