import { useEffect, useState } from 'react';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { initializeComScore } from '@/services/consent/initializeComScore';
import { QVConsent } from '@/services/consent/QVConsent';
import { navigationRef } from '@/services/navigation/goTo';
import { member } from '@/services/session/appStore';
import { useAppSelector } from '@/store';

function onConsentChange(isGiven: boolean): void {
  void QVConsent.updatePlatformConsent(isGiven);
  const { name = null, params } = navigationRef.getCurrentRoute() ?? {};
  void QVConsent.enforceConsent(name, params);
}

/** Gives the answer known so far; nothing when there is none to be had. */
async function startConsent(): Promise<boolean | undefined> {
  try {
    await QVConsent.initialize();
  } catch (failure) {
    QVErrorTracker.notify('[QVConsent] initialize failed', { failure });
    return undefined;
  }
  await QVConsent.enableListeners(onConsentChange);
  return QVConsent.getConsentStatus();
}

/** Starts the consent service, asks a member when that is due, and measures as the answer allows. */
export function Consent() {
  const [isGiven, setIsGiven] = useState<boolean>();
  const [isStarted, setIsStarted] = useState(false);
  const { isLoggedIn, oauthId, genderCode, birthDate } = useAppSelector(({ user }) => user);

  useEffect(() => {
    void startConsent().then((answer) => {
      setIsGiven(answer);
      setIsStarted(true);
    });
  }, []);

  // The answer goes with the member who gave it.
  useEffect(() => (isLoggedIn ? () => setIsGiven(false) : undefined), [isLoggedIn]);

  useEffect(() => {
    if (isStarted && isLoggedIn) void QVConsent.showBanner();
  }, [isStarted, isLoggedIn]);

  useEffect(() => {
    // On the way in the e-mail address stands where the member's id will be.
    if (isGiven !== undefined) initializeComScore(isLoggedIn ? member() : null, isGiven);
  }, [isGiven, isLoggedIn, oauthId, genderCode, birthDate]);

  return null;
}
