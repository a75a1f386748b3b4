/*
 * Opens the web pages that the settings link to, with addresses from `appLinks` or, for the
 * privacy choices, from `QVConfig`. Each goes through `openPage` together with its name for
 * analytics, and the two social pages send an event first. The feedback page filters repeated taps
 * by a time kept in this module.
 */
import { appLinks } from '@/config/appLinks';
import { QVConfig } from '@/config/QVConfig';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { QVConsent } from '@/services/consent/QVConsent';
import { openPage, trackSocial } from './openPage';

const { feedback, legal, social } = appLinks;
const { SETTINGS } = analyticsEvents;

export function openFacebook(): void {
  trackSocial(SETTINGS.TYPE.FACEBOOK);
  openPage(social.facebook.url, social.facebook.title, analyticsEvents.FOLLOW_ON_FACEBOOK);
}

export function openTwitter(): void {
  trackSocial(SETTINGS.TYPE.TWITTER);
  openPage(social.twitter.url, social.twitter.title, analyticsEvents.FOLLOW_ON_TWITTER);
}

let lastPressTime = -Infinity;

/** Ignores further taps within a second. */
export function openFeedback(): void {
  // An ignored tap also restarts the second: of taps at 0, 800 and 1600 ms, the third comes 800 ms
  // after the second and is ignored too. The very first tap passes, as subtracting -Infinity gives
  // Infinity.
  const isFirst = Date.now() - lastPressTime >= 1000;
  lastPressTime = Date.now();
  const { url, title } = feedback.tellUsWhatYouThink;
  if (isFirst) openPage(url, title, analyticsEvents.FEEDBACK);
}

export const openPrivacyNotice = (): void =>
  openPage(
    legal.privacyPolicy.url,
    legal.privacyPolicy.title,
    analyticsEvents.PRIVACY_POLICY_SCREEN,
  );

export const openHealthDataNotice = (): void =>
  openPage(
    legal.consumerHealthData.url,
    legal.consumerHealthData.title,
    analyticsEvents.CONSUMER_HEALTH_DATA_PRIVACY_SCREEN,
  );

/** Opens an external form. The app doesn't receive what the member enters there: opening it already counts as withdrawing consent. */
export function openPrivacyChoices(): void {
  openPage(QVConfig.get('privacyChoicesForm'), '', analyticsEvents.PRIVACY_CHOICES_SCREEN);
  // Not awaited, so the form doesn't wait for it. A failure goes to the error tracker instead of
  // becoming an unhandled rejection.
  QVConsent.rejectAll().catch((failure: unknown) => QVErrorTracker.notify(failure));
}

export const openTermsOfUse = (): void =>
  openPage(
    legal.termsOfService.url,
    legal.termsOfService.title,
    analyticsEvents.TERMS_OF_USE_SCREEN,
  );
