import { QVConfig } from '@/config/QVConfig';
import { ComScoreModule } from '@/platform/collector/comScore';
import { consent, type ConsentLocation } from '@/platform/consent';
import { deviceStore } from '@/platform/stores/deviceStore';
import { restartApp } from '@/platform/restart';
import { constants } from '@/resources/constants';
import { isAndroid } from '@/resources/device';
import { QVErrorTracker } from '../analytics/QVErrorTracker';

const RESTART_DELAY = 500;
/** What the service's script begins with: a variable that the page couldn't see from outside the script. */
const DECLARATION = 'var OTExternalConsent'.length;

let stopListening: (() => void) | undefined;

/** Only "given" counts: no answer is no consent. */
const parseConsent = (status: number): boolean => status === 1;

/** The member's consent to fitting ads and to measuring the audience. */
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

  /** The makers may choose a state to be in. */
  async setLocation(): Promise<ConsentLocation> {
    const regionCode =
      QVConfig.get('devMode') && (await deviceStore.getItem(constants.ADMIN_MOCK_LOCATION));
    return regionCode ? { countryCode: 'us', regionCode } : {};
  },

  getDomainRegion: async (): Promise<string | undefined> =>
    (await consent.getRegionCode())?.toLowerCase(),

  /** Nothing when it can't be read. */
  async getConsentStatus(): Promise<boolean | undefined> {
    try {
      return parseConsent(await consent.getStatus());
    } catch (failure) {
      QVErrorTracker.notify('QVConsent getConsentStatus error', { failure });
      return undefined;
    }
  },

  async enableListeners(listener: (isGiven: boolean) => void): Promise<void> {
    QVConsent.disableListeners();
    stopListening = consent.onChange((status) => listener(parseConsent(status)));
  },
  disableListeners(): void {
    stopListening?.();
    stopListening = undefined;
  },

  /**
   * Starts the app anew, since ads and measuring are set up as it starts. It comes back to the route, with what its
   * address says: whole records may be live.
   */
  async enforceConsent(screen: string | null, shown: object = {}): Promise<void> {
    const plain = Object.entries(shown).filter(([, value]) => typeof value !== 'object');
    const params = { ...Object.fromEntries(plain), onboardingIndex: 1, from: 'consent_flow' };
    try {
      await deviceStore.setItem(
        'consentNavigationState',
        JSON.stringify({ screen, params, timestamp: Date.now() }),
      );
    } catch (failure) {
      QVErrorTracker.notify('[QVConsent] Error storing consent navigation state', { failure });
      return;
    }
    setTimeout(() => void restartApp(), RESTART_DELAY);
  },

  showPrivacySettings: (): void => void consent.showPreferences(),

  /** The service may be late: then `isWanted` says whether the one who was to be asked can still be interrupted. */
  async showBanner(isWanted = () => true): Promise<void> {
    if ((await consent.shouldShowBanner()) && isWanted()) consent.showBanner();
  },

  /** Tells a page in the in-app browser the member's answer. */
  getConsentScript: async (): Promise<string> =>
    `window.OTExternalConsent${(await consent.getWebViewScript()).slice(DECLARATION)}`,

  rejectAll: (): Promise<void> => consent.save(false, 'preferenceCenterRejectAll'),

  async updatePlatformConsent(isGiven: boolean): Promise<void> {
    try {
      ComScoreModule.updateComscoreConsent(isGiven ? '1' : '0');
    } catch (failure) {
      console.warn('updatePlatformConsent', failure);
    }
  },
};
