import { useFocusEffect } from '@react-navigation/native';
import { prefetchImages } from '@/platform/Image';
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
import { resetOnboarding } from '@/services/onboarding/resetOnboarding';
import { goToNext } from '@/services/questions/questionnaire';
import { member } from '@/services/session/appStore';
import { useActions, useAppSelector } from '@/store';
import { WelcomeSlider } from './WelcomeSlider';

const { MP_ACTIONS, ONBOARDING, REAUTH_FACEBOOK, WELCOME_SCREEN } = analyticsEvents;

/** The event has a flag for each of three welcome screens. This app only has the first one. */
const trackAction = (action: string) =>
  QVAnalytics.event(ONBOARDING.WELCOME_SCREEN_VIEWED, {
    action,
    screenOne: true,
    screenTwo: false,
    screenThree: false,
  });

/** Prefetches images that the sign-up shows later. */
function cacheOnboardingImages(): void {
  const { personalityTypeOptions, avatars = [] } = member().auth;
  const urls = [...personalityTypeOptions, ...avatars]
    .map(({ imageUrl }) => imageUrl)
    .filter((url) => typeof url === 'string')
    .filter((url) => /^(http|file:\/\/)./.test(url));
  prefetchImages(urls).catch((failure: unknown) => QVErrorTracker.notify(failure));
}

async function followLaunchLink(): Promise<void> {
  const deeplink = await QVDeepLinks.getInitialDeepLink();
  if (deeplink) await QVDeepLinks.handleDeepLink({ deeplink });
}

function startSignUp(): void {
  trackAction(MP_ACTIONS.SIGN_UP);
  // After an unfinished sign-in, the store still contains that account's data. A new sign-up must not use it.
  if (hasAccount()) resetOnboarding();
  goToNext({ onboardingIndex: 0 });
}

/**
 * First screen for users who aren't signed in. It stays at the bottom of the stack until they sign in. It also opens the
 * sign-in page for links and events, and when a member was logged out to set up a second factor.
 */
export function WelcomeScreenContainer() {
  const { fetchBaseData, setInitialDeepLink, setOauthProvider } = useActions();
  const deeplink = useAppSelector(({ util }) => util.deeplink);

  const openSignIn = async (params?: { startFacebookLogin: boolean }) => {
    if (!(await QVNetwork.checkNetworkConnection())) return;
    trackAction(MP_ACTIONS.SIGN_IN);
    await setOauthProvider(constants.OAUTH_PROVIDER_QUORVANE);
    goTo('SignInContainer', params);
  };

  /** Opens the sign-in if `logOutToEnrollMFA` has logged the member out. They set up their second factor while signing in. */
  const enrollMfaIfRequested = async () => {
    if (!(await deviceStore.getItem(constants.ENABLE_MFA))) return;
    await Promise.all([openSignIn(), deviceStore.removeItem(constants.ENABLE_MFA)]);
  };

  const onMount = useEffectEvent(() => {
    const logFailure = (failure: unknown) => QVErrorTracker.notify(failure);
    fetchBaseData().then(cacheOnboardingImages).catch(logFailure);
    followLaunchLink().catch(logFailure);
    void QVAnalytics.trackUserProfileWithAnalytics();
    QVFirebaseAnalytics.trackScreenView(WELCOME_SCREEN);
    QVAnalytics.event(ONBOARDING.WELCOME_SCREEN_VIEWED, { action: MP_ACTIONS.VIEW });
    QVErrorTracker.leaveBreadcrumb(WELCOME_SCREEN);
    enrollMfaIfRequested().catch(logFailure);
  });
  const onSignInRequested = useEffectEvent(() => void openSignIn());
  useEffect(() => {
    const stopListening = QVDeepLinks.initDeepLinkListener(() => onSignInRequested());
    onMount();
    return stopListening;
  }, []);

  // `util.deeplink` can also request the sign-in. Clear it, so that this happens only once.
  useEffect(() => {
    if (deeplink !== appEvents.SIGN_IN) return undefined;
    const timer = setTimeout(() => {
      void setInitialDeepLink('');
      onSignInRequested();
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

  // The Back button must not close the app here.
  useFocusEffect(
    useCallback(() => {
      if (!isAndroid) return undefined;
      const subscription = BackHandler.addEventListener('hardwareBackPress', () => true);
      return () => subscription.remove();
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
