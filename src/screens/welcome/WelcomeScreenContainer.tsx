import { useFocusEffect } from '@react-navigation/native';
import { loadAhead } from '@/platform/Image';
import { useCallback, useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';
import { openLegalPage } from '@/components/legal/openLegalPage';
import { deviceStore } from '@/platform/stores/deviceStore';
import { useAppEvent } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { appEvents } from '@/resources/appEvents';
import { constants } from '@/resources/constants';
import { isAndroid } from '@/resources/device';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVFirebaseAnalytics } from '@/services/analytics/QVFirebaseAnalytics';
import { QVConsent } from '@/services/consent/QVConsent';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { goTo } from '@/services/navigation/goTo';
import { QVNetwork } from '@/services/network/QVNetwork';
import { hasAccount } from '@/services/onboarding/hasAccount';
import { startAfresh } from '@/services/onboarding/startAfresh';
import { goToNext } from '@/services/questions/questionRun';
import { member } from '@/services/session/appStore';
import { useActions, useAppSelector } from '@/store';
import { WelcomeSlider } from './WelcomeSlider';

const { MP_ACTIONS, ONBOARDING, REAUTH_FACEBOOK, WELCOME_SCREEN } = analyticsEvents;

/** The card is the first of three that the event knows of. */
const reportChoice = (action: string) =>
  QVAnalytics.event(ONBOARDING.WELCOME_SCREEN_VIEWED, {
    action,
    screenOne: true,
    screenTwo: false,
    screenThree: false,
  });

/** The sign-up shows these later. */
function cacheOnboardingImages(): void {
  const { personalityTypeOptions, avatars = [] } = member().auth;
  const addresses = [...personalityTypeOptions, ...avatars]
    .map(({ imageUrl }) => imageUrl)
    .filter((address) => typeof address === 'string')
    .filter((address) => /^(http|file:\/\/)./.test(address));
  loadAhead(addresses).catch((failure: unknown) => QVErrorTracker.notify(failure));
}

async function followLaunchLink(): Promise<void> {
  const deeplink = await QVDeepLinks.getInitialDeepLink();
  if (deeplink) await QVDeepLinks.handleDeepLink({ deeplink });
}

function startSignUp(): void {
  reportChoice(MP_ACTIONS.SIGN_UP);
  // Somebody got half-way into an account and came back: its record is not where a new one begins.
  if (hasAccount()) startAfresh();
  goToNext({ onboardingIndex: 0 });
}

/**
 * The first screen of somebody who is not signed in. It stays below all others until they are, and opens the sign-in
 * whoever asks for it: a link, an event, or what the app noted before it logged the member out.
 */
export function WelcomeScreenContainer() {
  const { fetchBaseData, setInitialDeepLink, setOauthProvider } = useActions();
  const deeplink = useAppSelector(({ util }) => util.deeplink);

  const openSignIn = async (params?: { startFacebookLogin: boolean }) => {
    if (!(await QVNetwork.checkNetworkConnection())) return;
    reportChoice(MP_ACTIONS.SIGN_IN);
    await setOauthProvider(constants.OAUTH_PROVIDER_QUORVANE);
    goTo('SignInContainer', params);
  };

  const enrollMFAIfAsked = async () => {
    if (!(await deviceStore.getItem(constants.ENABLE_MFA))) return;
    await Promise.all([openSignIn(), deviceStore.removeItem(constants.ENABLE_MFA)]);
  };

  const start = useEffectEvent(() => {
    const report = (failure: unknown) => QVErrorTracker.notify(failure);
    fetchBaseData().then(cacheOnboardingImages).catch(report);
    followLaunchLink().catch(report);
    void QVAnalytics.trackUserProfileWithAnalytics();
    QVFirebaseAnalytics.trackScreenView(WELCOME_SCREEN);
    QVAnalytics.event(ONBOARDING.WELCOME_SCREEN_VIEWED, { action: MP_ACTIONS.VIEW });
    QVErrorTracker.leaveBreadcrumb(WELCOME_SCREEN);
    enrollMFAIfAsked().catch(report);
  });
  const onEnrollMFA = useEffectEvent(() => void openSignIn());
  useEffect(() => {
    const stopListening = QVDeepLinks.initDeepLinkListener(() => onEnrollMFA());
    start();
    return stopListening;
  }, []);

  useEffect(() => {
    if (deeplink !== appEvents.SIGN_IN) return undefined;
    const timer = setTimeout(() => {
      void setInitialDeepLink('');
      onEnrollMFA();
    }, 200);
    return () => clearTimeout(timer);
  }, [deeplink, setInitialDeepLink]);

  useAppEvent('APP_EVENT', ({ link }) => {
    const target = link?.split('/')[0];
    if (target === appEvents.SIGN_IN || target === appEvents.SIGN_IN_ANIMATED_POP) {
      goTo('WelcomeScreenContainer');
      void openSignIn();
    } else if (target === appEvents.AUTHENTICATE_FACEBOOK) {
      QVErrorTracker.leaveBreadcrumb(REAUTH_FACEBOOK);
      void openSignIn({ startFacebookLogin: true });
    }
  });

  // Nobody leaves the app from here by accident.
  useFocusEffect(
    useCallback(() => {
      if (!isAndroid) return undefined;
      const press = BackHandler.addEventListener('hardwareBackPress', () => true);
      return () => press.remove();
    }, []),
  );

  return (
    <WelcomeSlider
      onPressNext={startSignUp}
      onPressSignIn={() => void openSignIn()}
      onPressHyperlink={(url, title) => void openLegalPage(url, title)}
      onPressPrivacySettings={QVConsent.showPrivacySettings}
    />
  );
}
