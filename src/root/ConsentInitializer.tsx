import { useEffect, useState } from 'react';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { initializeComScore } from '@/services/consent/initializeComScore';
import { QVConsent } from '@/services/consent/QVConsent';
import { navigationRef } from '@/services/navigation/goTo';
import { openOnPage } from '@/services/navigation/openOnPage';
import { member } from '@/services/session/appStore';
import { useAppSelector } from '@/store';

function onConsentChange(isGiven: boolean): void {
  void QVConsent.updatePlatformConsent(isGiven);
  const { name = null, params } = navigationRef.getCurrentRoute() ?? {};
  void QVConsent.enforceConsent(name, params); // restarts the app, which then reopens this screen
}

/** Starts the consent SDK. Returns whether consent has been given, or undefined if the SDK fails. */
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

/** Starts the consent SDK, shows its banner to members when needed, and passes their choice on to audience measurement. */
export function ConsentInitializer() {
  const [isGiven, setIsGiven] = useState<boolean>();
  const [isStarted, setIsStarted] = useState(false);
  const { isLoggedIn, oauthId, genderCode, birthDate } = useAppSelector(({ user }) => user);

  useEffect(() => {
    void startConsent().then((consent) => {
      setIsGiven(consent);
      setIsStarted(true);
    });
  }, []);

  // Reset on sign-out: the consent belongs to the member who gave it.
  useEffect(() => (isLoggedIn ? () => setIsGiven(false) : undefined), [isLoggedIn]);

  useEffect(() => {
    if (isStarted && isLoggedIn) openOnPage(() => QVConsent.showBanner());
  }, [isStarted, isLoggedIn]);

  useEffect(() => {
    // During sign-up, `oauthId` still contains the email address: pass the member only once they are logged in.
    if (isGiven !== undefined) initializeComScore(isLoggedIn ? member() : null, isGiven);
  }, [isGiven, isLoggedIn, oauthId, genderCode, birthDate]);

  return null;
}
