import { QVConfig } from '@/config/QVConfig';
import { isObject } from '@/resources/mergeDeep';
import { createRecorder } from '../collector/recorder';
import { deviceStore } from '@/platform/stores/deviceStore';
import { request } from '../request';
import { showSheet } from './sheet';
import type { ConsentCategory, ConsentInteraction, ConsentSettings, ConsentStatus } from './types';

export type * from './types';

/** What the service decides by place. */
type Domain = { isBannerDue: boolean; regionCode?: string };
type Choice = { status: ConsentStatus; date: string };
type Listener = (status: ConsentStatus) => void;

const category: ConsentCategory = 'C0004';
const storeKey = 'consent';
const TIMEOUT = 5000;

const record = createRecorder('onetrust');
const listeners = new Set<Listener>();

let tellDomain: (domain: Domain) => void = () => {};
/** Screens may ask before the service has been started. */
const domain = new Promise<Domain>((resolve) => {
  tellDomain = resolve;
});

async function readDomain({ cdnUrl, appId, language, location }: ConsentSettings): Promise<Domain> {
  const local = { isBannerDue: false, regionCode: location.regionCode };
  try {
    const answer = await request(`${QVConfig.get('addresses.collector')}/onetrust/domain`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ cdnUrl, appId, language, location }),
      timeout: TIMEOUT,
    });
    const told: unknown = answer.ok ? await answer.json() : null;
    return isObject(told) ? { ...local, ...told } : local;
  } catch {
    return local; // without the service nobody is asked, and nothing is allowed that wasn't before
  }
}

async function readChoice(): Promise<Choice | null> {
  const kept: unknown = JSON.parse((await deviceStore.getItem(storeKey)) ?? 'null');
  return isObject(kept) ? (kept as Choice) : null;
}

/** The person's answer to the one question of the app: may data be used for fitting ads and for measuring? */
export const consent = {
  category,

  async start(settings: ConsentSettings): Promise<void> {
    tellDomain(await readDomain(settings));
  },

  getStatus: async (): Promise<ConsentStatus> => (await readChoice())?.status ?? -1,

  /** Tells when consent is given or withdrawn. Refusing what was never given changes nothing. */
  onChange(listener: Listener): () => void {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },

  async save(isGiven: boolean, interaction: ConsentInteraction): Promise<void> {
    const before = await consent.getStatus();
    const choice: Choice = { status: isGiven ? 1 : 0, date: new Date().toISOString() };
    await deviceStore.setItem(storeKey, JSON.stringify(choice));
    record('saveConsent', { category, interaction, ...choice });
    if ((before === 1) === isGiven) return;
    for (const listener of [...listeners]) listener(choice.status);
  },

  async shouldShowBanner(): Promise<boolean> {
    return (await domain).isBannerDue && (await consent.getStatus()) === -1;
  },
  showBanner: () => showSheet({ kind: 'banner' }),
  showPreferences: async () =>
    showSheet({ kind: 'preferences', isGiven: (await consent.getStatus()) === 1 }),

  getRegionCode: async (): Promise<string | undefined> => (await domain).regionCode,

  /** Tells a web page the answer, in the form that the service's own pages read. */
  async getWebViewScript(): Promise<string> {
    const choice = await readChoice();
    const told = {
      consentedDate: choice?.date ?? '',
      groups: `${category}:${choice?.status === 1 ? 1 : 0}`,
    };
    return `var OTExternalConsent = ${JSON.stringify(told)}`;
  },
};
