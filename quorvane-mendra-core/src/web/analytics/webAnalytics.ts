import type StreamAnalytics from 'stream-analytics';
import { getPlatform } from '../../platform';
import { sleep } from '../../utils';
import { analyticsPage, isTracked, pageFacts, type GoogleTag } from './page';

export interface WebEvent {
  /** For Mixpanel. */
  name: string;
  // For Google Analytics.
  category?: string;
  action: string;
  label?: string;
  value?: number | null;
}

export type EventProperties = Record<string, unknown> | null;

export interface SendOptions {
  excludeGa?: boolean;
  excludeMixpanel?: boolean;
}

/** The event that a text of fields with "|" between them spells: name, category, action, label, value. */
export function getEventFromString(text: string): WebEvent {
  const [name = '', category, action = '', label, value] = text.split('|');
  return { name, category, action, label, value: value ? parseInt(value, 10) : null };
}

/** What Google Analytics is told of an event's properties, and under which names. */
const googleParameters = {
  advertiserId: 'advertiserId',
  campaignId: 'campaignId',
  componentType: 'componentType',
  contentType: 'contentType',
  creativeId: 'creativeId',
  feedType: 'userType',
  forum: 'forum',
  isEmpty: 'isEmpty',
  location: 'location',
  method: 'Method',
  size: 'size',
  slot: 'slot',
  target: 'target',
};

const present = (record: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value != null));

const configuration = () => getPlatform().getConfig();

/** What the host does with an event is nothing to wait for. It may also do it at once. */
const unheard = (sent: unknown): void => {
  Promise.resolve(sent).catch((error: unknown) => console.warn('An event was not sent', error));
};

/** Reports an event to each service that is on. */
export async function send(
  event: WebEvent | string,
  properties: EventProperties = null,
  { excludeGa = false, excludeMixpanel = false }: SendOptions = {},
): Promise<void> {
  const { name, category, action, label, value } =
    typeof event === 'string' ? getEventFromString(event) : event;
  const { analytics } = await configuration();
  if (analytics?.googleAnalytics?.enabled && !excludeGa && isTracked()) {
    const told = Object.entries(googleParameters).map(([parameter, from]) => [
      parameter,
      properties?.[from],
    ]);
    analyticsPage().gtag?.(
      'event',
      action,
      present({
        event_category: category,
        event_label: label,
        value,
        ...Object.fromEntries(told),
      }),
    );
  }
  if (analytics?.mixpanel?.enabled && !excludeMixpanel) {
    unheard(getPlatform().mixpanelTrack(name, properties as Record<string, unknown>));
  }
}

/** For a value that the host tells Mixpanel only once. */
export async function sendOnce(name: string, value: unknown): Promise<void> {
  const { analytics } = await configuration();
  if (analytics?.mixpanel?.enabled) getPlatform().mixpanelTrackOnce?.(name, value);
}

const campaignKeys = new Set([
  'fbclid',
  'gclid',
  ...(
    'ad adgid adid adpos adset campaign campaign_v2 cmpid content device gclid keyword medium network plcmnt ' +
    'source term'
  )
    .split(' ')
    .map((name) => `utm_${name}`),
]);

/** As they stand in the address, with their escapes. */
const campaignIn = (query: string): Record<string, string> =>
  Object.fromEntries(
    query
      .replace('?', '')
      .split('&')
      .map((piece) => piece.split('='))
      .filter(([key = '', value, ...more]) => {
        return campaignKeys.has(key) && value !== undefined && more.length === 0;
      }) as [string, string][],
  );

export async function trackPageViewMixpanel(): Promise<void> {
  const { analytics } = await configuration();
  if (!analytics?.mixpanel?.enabled) return;
  const facts = { ...campaignIn(location.search), ...pageFacts() };
  unheard(getPlatform().mixpanelTrack('Pageview', facts));
}

export async function trackPageView(pagePath: string): Promise<void> {
  const { analytics } = await configuration();
  if (analytics?.googleAnalytics?.enabled && isTracked()) {
    analyticsPage().gtag?.('event', 'page_view', { page_path: pagePath });
  }
  unheard(trackPageViewMixpanel());
  const { COMSCORE } = analyticsPage();
  const clientId = analytics?.comScore?.clientId;
  if (!COMSCORE || !clientId) return;
  const cs_ucfr = document.cookie.includes('usprivacy=') ? '1' : '';
  COMSCORE.beacon({ c1: '2', c2: clientId, cs_ucfr });
  unheard(fetch('/pageview_candidate.html', { cache: 'no-store' }));
}

const TAG_POLL = 25;

/** Waits for the tag as long as the page lives. */
export async function getGoogleAnalyticsClient(): Promise<GoogleTag> {
  for (;;) {
    const { gtag } = analyticsPage();
    if (gtag) return gtag;
    await sleep(TAG_POLL);
  }
}

export async function getGoogleClientId(): Promise<string> {
  const gtag = await getGoogleAnalyticsClient();
  const { analytics } = await configuration();
  return new Promise((resolve, reject) => {
    gtag('get', analytics?.googleAnalytics?.propertyId, 'client_id', (id?: string) => {
      if (id) resolve(id);
      else reject(new Error('No Google client ID found for activation'));
    });
  });
}

let streamAnalytics: Promise<StreamAnalytics> | undefined;

async function createStreamAnalytics(): Promise<StreamAnalytics> {
  const { streamConfig } = await configuration();
  const { default: Client } = await import('stream-analytics');
  return new Client({ apiKey: streamConfig.apiKey, token: streamConfig.analyticsToken });
}

/** One client serves the whole page. */
export function getStreamAnalytics(): Promise<StreamAnalytics> {
  streamAnalytics ??= createStreamAnalytics().catch((error: unknown) => {
    streamAnalytics = undefined;
    throw error;
  });
  return streamAnalytics;
}

/** It reports under the name of the last member. */
export function clearStreamAnalytics(): void {
  streamAnalytics = undefined;
}

/** Nothing is sent for a visitor. */
export async function trackStreamEngagement(
  label: string,
  foreignId: string,
  feedId?: string,
  place?: string,
  position?: number,
  score = 0,
): Promise<void> {
  const client = await getStreamAnalytics();
  const userId = (await getPlatform().getUserData())?.userId;
  if (!userId) return;
  await client.trackEngagement({
    label,
    content: { foreign_id: foreignId },
    feed_id: feedId,
    location: place,
    position,
    score,
    user_data: { id: userId },
  });
}

export async function trackStreamImpressions(
  contentList: string[] | null | undefined,
  feedId?: string,
  place?: string,
): Promise<void> {
  if (!contentList?.length) {
    console.warn('StreamAnalytics::trackStreamImpressions invalid content list');
    return;
  }
  const client = await getStreamAnalytics();
  const { userId, userProfile } = (await getPlatform().getUserData()) ?? {};
  const alias = userProfile?.username;
  if (userId && alias) client.setUser({ id: userId, alias });
  try {
    await client.trackImpression({ content_list: contentList, feed_id: feedId, location: place });
  } catch (error) {
    console.error('An impression was not tracked', error);
  }
}

export const mixpanelAlias = async (id: string): Promise<void> => getPlatform().mixpanelAlias?.(id);

export const mixpanelIdentify = async (id: string): Promise<void> =>
  getPlatform().mixpanelIdentify?.(id);

/** Without arguments it is nobody any more. */
export const setMixpanelProperties = async (
  userId?: string,
  emailAddress?: string,
  properties?: Record<string, unknown>,
): Promise<void> =>
  getPlatform().setMixpanelPeopleProperties(
    userId as string,
    emailAddress as string,
    properties as Record<string, unknown>,
  );
