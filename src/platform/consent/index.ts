import { QVConfig } from '@/config/QVConfig';
import { isObject } from '@/resources/mergeDeep';
import { createRecorder } from '../collector/recorder';
import { deviceStore } from '@/platform/stores/deviceStore';
import { request } from '../request';
import { showSheet } from './sheet';
import type { ConsentCategory, ConsentInteraction, ConsentSettings, ConsentStatus } from './types';

export type * from './types';

/** Rules that the consent service returns for the member's region. */
type RegionRules = { isBannerDue: boolean; regionCode?: string };
type Choice = { status: ConsentStatus; date: string };
type Listener = (status: ConsentStatus) => void;

const category: ConsentCategory = 'C0004';
const storeKey = 'consent';
const TIMEOUT_MS = 5000;

const record = createRecorder('onetrust');
const listeners = new Set<Listener>();

let resolveRules: (regionRules: RegionRules) => void = () => {};
/** Pending until `start` has fetched the rules. Screens may already await them before. */
const regionRules = new Promise<RegionRules>((resolve) => {
  resolveRules = resolve;
});

async function fetchRules({
  cdnUrl,
  appId,
  language,
  location,
}: ConsentSettings): Promise<RegionRules> {
  const fallback = { isBannerDue: false, regionCode: location.regionCode };
  try {
    const response = await request(`${QVConfig.get('addresses.collector')}/onetrust/domain`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ cdnUrl, appId, language, location }),
      timeout: TIMEOUT_MS,
    });
    const rules: unknown = response.ok ? await response.json() : null;
    return isObject(rules) ? { ...fallback, ...rules } : fallback;
  } catch {
    return fallback; // offline, the banner isn't shown and consent stays as it was
  }
}

async function loadChoice(): Promise<Choice | null> {
  const saved: unknown = JSON.parse((await deviceStore.getItem(storeKey)) ?? 'null');
  return isObject(saved) ? (saved as Choice) : null;
}

/** The member's consent to using their data for personalized ads and for audience measurement. */
export const consent = {
  category,

  async start(settings: ConsentSettings): Promise<void> {
    resolveRules(await fetchRules(settings));
  },

  getStatus: async (): Promise<ConsentStatus> => (await loadChoice())?.status ?? -1,

  /** Calls the listener when the member gives or withdraws consent, but not when they refuse it from the start. */
  onChange(listener: Listener): () => void {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },

  async save(isGiven: boolean, interaction: ConsentInteraction): Promise<void> {
    const previousStatus = await consent.getStatus();
    const choice: Choice = { status: isGiven ? 1 : 0, date: new Date().toISOString() };
    await deviceStore.setItem(storeKey, JSON.stringify(choice));
    record('saveConsent', { category, interaction, ...choice });
    if ((previousStatus === 1) === isGiven) return;
    for (const listener of [...listeners]) listener(choice.status);
  },

  async shouldShowBanner(): Promise<boolean> {
    return (await regionRules).isBannerDue && (await consent.getStatus()) === -1;
  },
  showBanner: () => showSheet({ kind: 'banner' }),
  showPreferences: async () =>
    showSheet({ kind: 'preferences', isGiven: (await consent.getStatus()) === 1 }),

  getRegionCode: async (): Promise<string | undefined> => (await regionRules).regionCode,

  /** Returns a script that tells a web page the member's choice, in the format that the consent service's own pages read. */
  async getWebViewScript(): Promise<string> {
    const choice = await loadChoice();
    const externalConsent = {
      consentedDate: choice?.date ?? '',
      groups: `${category}:${choice?.status === 1 ? 1 : 0}`,
    };
    return `var OTExternalConsent = ${JSON.stringify(externalConsent)}`;
  },
};
