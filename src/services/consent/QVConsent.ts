import { QVConfig } from '@/config/QVConfig';
import { ComScoreModule } from '@/platform/collector/comScore';
import { consent, type ConsentLocation } from '@/platform/consent';
import { deviceStore } from '@/platform/stores/deviceStore';
import { restartApp } from '@/platform/restart';
import { constants } from '@/resources/constants';
import { isAndroid } from '@/resources/device';
import { QVErrorTracker } from '../analytics/QVErrorTracker';
import { delayQuestions } from '../navigation/openOnPage';

const RESTART_DELAY_MS = 500;
/** Length of the declaration at the start of the consent script, which `getConsentScript` replaces. */
const DECLARATION_LENGTH = 'var OTExternalConsent'.length;

let stopListening: (() => void) | undefined;

/** 1 means that the member has agreed. A missing answer counts as no consent. */
const parseConsent = (status: number): boolean => status === 1;

/** The member's consent to personalized ads and audience measurement. */
export const QVConsent = {
  parseConsent,

  async initialize(): Promise<void> {
    const system = isAndroid ? 'android' : 'ios';
    await consent.start({
      cdnUrl: QVConfig.get('oneTrust.cdnUrl'),
      appId: QVConfig.get(`oneTrust[${system}].appId`),
      language: 'en',
      location: await QVConsent.setLocation(),
    });
  },

  /**
   * Returns the location for the consent SDK, without setting it: empty, so that the SDK determines it, or a simulated US state
   * in developer mode.
   */
  async setLocation(): Promise<ConsentLocation> {
    const regionCode =
      QVConfig.get('devMode') && (await deviceStore.getItem(constants.ADMIN_MOCK_LOCATION));
    return regionCode ? { countryCode: 'us', regionCode } : {};
  },

  /** Returns the member's region according to the consent service, in lower case. */
  getDomainRegion: async (): Promise<string | undefined> =>
    (await consent.getRegionCode())?.toLowerCase(),

  /** Returns undefined if the status can't be read. */
  async getConsentStatus(): Promise<boolean | undefined> {
    try {
      return parseConsent(await consent.getStatus());
    } catch (failure) {
      QVErrorTracker.notify('QVConsent getConsentStatus error', { failure });
      return undefined;
    }
  },

  /** Calls the listener when the member changes their choice. Replaces an earlier listener. */
  async enableListeners(listener: (isGiven: boolean) => void): Promise<void> {
    QVConsent.disableListeners();
    stopListening = consent.onChange((status) => listener(parseConsent(status)));
  },
  disableListeners(): void {
    stopListening?.();
    stopListening = undefined;
  },

  /**
   * Restarts the app, since ads and audience measurement are only configured at start-up. Stores the current screen and its
   * parameters, to return there after the restart. Leaves out object parameters, which may contain functions or whole records.
   */
  async enforceConsent(screen: string | null, currentParams: object = {}): Promise<void> {
    const primitiveParams = Object.entries(currentParams).filter(
      ([, value]) => typeof value !== 'object',
    );
    const params = {
      ...Object.fromEntries(primitiveParams),
      onboardingIndex: 1, // for `SignUpContainer`, the only sign-up step that the app can reopen
      from: 'consent_flow',
    };
    try {
      await deviceStore.setItem(
        'consentNavigationState',
        JSON.stringify({ screen, params, timestamp: Date.now() }),
      );
    } catch (failure) {
      QVErrorTracker.notify('[QVConsent] Error storing consent navigation state', { failure });
      return;
    }
    void delayQuestions(new Promise(() => {})); // the restart would close them unanswered
    setTimeout(() => void restartApp(), RESTART_DELAY_MS);
  },

  showPrivacySettings: (): void => void consent.showPreferences(),

  /** Shows the banner if it is due. `isWanted` is checked after the consent SDK has responded, which may take a while. */
  async showBanner(isWanted = () => true): Promise<void> {
    if ((await consent.shouldShowBanner()) && isWanted()) consent.showBanner();
  },

  /** Returns a script that sets the member's choice as a global variable for web pages in the in-app browser. */
  getConsentScript: async (): Promise<string> =>
    `window.OTExternalConsent${(await consent.getWebViewScript()).slice(DECLARATION_LENGTH)}`,

  rejectAll: (): Promise<void> => consent.save(false, 'preferenceCenterRejectAll'),

  /** Passes the member's choice on to comScore. */
  async updatePlatformConsent(isGiven: boolean): Promise<void> {
    try {
      ComScoreModule.updateComscoreConsent(isGiven ? '1' : '0');
    } catch (failure) {
      console.warn('updatePlatformConsent', failure);
    }
  },
};
