import type StreamAnalytics from 'stream-analytics';
import { getPlatform } from '../../platform';
import { sleep } from '../../utils';
import { getAnalyticsGlobals, isTrackingEnabled, getPageProperties, type GoogleTag } from './page';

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

/** Parses an event from a string of the form "name|category|action|label|value". */
export function getEventFromString(text: string): WebEvent {
  const [name = '', category, action = '', label, value] = text.split('|');
  return { name, category, action, label, value: value ? parseInt(value, 10) : null };
}

/** Parameters for Google Analytics, with the event properties that contain their values. */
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

const omitNullish = (record: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value != null));

const getConfig = () => getPlatform().getConfig();

/** Logs errors of a tracking call without waiting for it. Some implementations of `mixpanelTrack` return no promise. */
const logErrors = (result: unknown): void => {
  Promise.resolve(result).catch((error: unknown) => console.warn('An event was not sent', error));
};

/** Sends an event to each analytics service that is enabled. */
export async function send(
  event: WebEvent | string,
  properties: EventProperties = null,
  { excludeGa = false, excludeMixpanel = false }: SendOptions = {},
): Promise<void> {
  const { name, category, action, label, value } =
    typeof event === 'string' ? getEventFromString(event) : event;
  const { analytics } = await getConfig();
  if (analytics?.googleAnalytics?.enabled && !excludeGa && isTrackingEnabled()) {
    const customParameters = Object.entries(googleParameters).map(([parameter, property]) => [
      parameter,
      properties?.[property],
    ]);
    getAnalyticsGlobals().gtag?.(
      'event',
      action,
      omitNullish({
        event_category: category,
        event_label: label,
        value,
        ...Object.fromEntries(customParameters),
      }),
    );
  }
  if (analytics?.mixpanel?.enabled && !excludeMixpanel) {
    logErrors(getPlatform().mixpanelTrack(name, properties as Record<string, unknown>));
  }
}

/** Passes a value to the platform's `mixpanelTrackOnce`, which makes sure that it is sent only once. */
export async function sendOnce(name: string, value: unknown): Promise<void> {
  const { analytics } = await getConfig();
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

/** Returns the campaign parameters of a query string, still URL-encoded. */
const getCampaignParameters = (query: string): Record<string, string> =>
  Object.fromEntries(
    query
      .replace('?', '')
      .split('&')
      .map((piece) => piece.split('='))
      .filter(([key = '', value, ...rest]) => {
        return campaignKeys.has(key) && value !== undefined && rest.length === 0;
      }) as [string, string][],
  );

export async function trackPageViewMixpanel(): Promise<void> {
  const { analytics } = await getConfig();
  if (!analytics?.mixpanel?.enabled) return;
  const properties = { ...getCampaignParameters(location.search), ...getPageProperties() };
  logErrors(getPlatform().mixpanelTrack('Pageview', properties));
}

export async function trackPageView(pagePath: string): Promise<void> {
  const { analytics } = await getConfig();
  if (analytics?.googleAnalytics?.enabled && isTrackingEnabled()) {
    getAnalyticsGlobals().gtag?.('event', 'page_view', { page_path: pagePath });
  }
  logErrors(trackPageViewMixpanel());
  const { COMSCORE } = getAnalyticsGlobals();
  const clientId = analytics?.comScore?.clientId;
  if (!COMSCORE || !clientId) return;
  // comScore's flag for the visitor's consent.
  const cs_ucfr = document.cookie.includes('usprivacy=') ? '1' : '';
  COMSCORE.beacon({ c1: '2', c2: clientId, cs_ucfr });
  // comScore also needs this request to count a page view.
  logErrors(fetch('/pageview_candidate.html', { cache: 'no-store' }));
}

const TAG_POLL_INTERVAL_MS = 25;

/** Waits until the Google tag is loaded, without a timeout. */
export async function getGoogleAnalyticsClient(): Promise<GoogleTag> {
  for (;;) {
    const { gtag } = getAnalyticsGlobals();
    if (gtag) return gtag;
    await sleep(TAG_POLL_INTERVAL_MS);
  }
}

export async function getGoogleClientId(): Promise<string> {
  const gtag = await getGoogleAnalyticsClient();
  const { analytics } = await getConfig();
  return new Promise((resolve, reject) => {
    gtag('get', analytics?.googleAnalytics?.propertyId, 'client_id', (id?: string) => {
      if (id) resolve(id);
      else reject(new Error('No Google client ID found for activation'));
    });
  });
}

let streamAnalytics: Promise<StreamAnalytics> | undefined;

async function createStreamAnalytics(): Promise<StreamAnalytics> {
  const { streamConfig } = await getConfig();
  const { default: Client } = await import('stream-analytics');
  return new Client({ apiKey: streamConfig.apiKey, token: streamConfig.analyticsToken });
}

/** Returns the client that the whole page shares. */
export function getStreamAnalytics(): Promise<StreamAnalytics> {
  streamAnalytics ??= createStreamAnalytics().catch((error: unknown) => {
    streamAnalytics = undefined;
    throw error;
  });
  return streamAnalytics;
}

/** Must be called when a session ends. Otherwise, the client would keep sending the previous member's name. */
export function clearStreamAnalytics(): void {
  streamAnalytics = undefined;
}

/** Tracks that the signed-in member used some content, such as an article. Sends nothing for visitors. */
export async function trackStreamEngagement(
  label: string,
  foreignId: string,
  feedId?: string,
  pageLocation?: string,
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
    location: pageLocation,
    position,
    score,
    user_data: { id: userId },
  });
}

export async function trackStreamImpressions(
  contentList: string[] | null | undefined,
  feedId?: string,
  pageLocation?: string,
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
    await client.trackImpression({
      content_list: contentList,
      feed_id: feedId,
      location: pageLocation,
    });
  } catch (error) {
    console.error('An impression was not tracked', error);
  }
}

export const mixpanelAlias = async (id: string): Promise<void> => getPlatform().mixpanelAlias?.(id);

export const mixpanelIdentify = async (id: string): Promise<void> =>
  getPlatform().mixpanelIdentify?.(id);

/** Sets the member's properties in Mixpanel. Without arguments, makes later events anonymous. */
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
