import { isObject, mergeDeep } from '@/resources/mergeDeep';
import app from '../../app.json';

// Plain data: the build reads it as well.

const structuredCopy = <T>(value: T): T => JSON.parse(JSON.stringify(value));

/** Everything that differs between deployments. */
export type EnvironmentConfig = {
  appName: string;
  appVersion: string;
  environmentName: string;
  /** Test identifiers on controls, debug information and shortcuts for the makers. */
  devMode: boolean;
  /** Base address of the older REST service. */
  api: { baseURL: string };
  adminServiceUrl: string;
  coreServiceUrl: string;
  /** The product web site. Its address may have a path. */
  kindrelWebUrl: string;
  privacyChoicesForm: string;
  /** The scheme of the app's own links. */
  deeplinkPrefix: string;
  enableSupportModeration: boolean;
  algolia: {
    appId: string;
    apiKey: string;
    discoverIndex: string;
    groupsIndex: string;
    membersIndex: string;
    querySuggestionsIndex: string;
  };
  apptentive: Record<'ios' | 'android', { apptentiveKey: string; apptentiveSignature: string }>;
  google: { mapsAPI: string; analytics: { defaultCategory: string } };
  iterableApiKey: string;
  mixpanelApiKey: string;
  gcmSenderID: string;
  sendBirdAppId: string;
  images: { maxWidth: number; maxHeight: number };
  adUnitID: string;
  nativeAdUnitID: string;
  stream: {
    apiKey: string;
    appId: string;
    analyticsToken: string;
    homeFeed: string;
    features: { includesNewSortOrder: boolean };
  };
  datadog: { rum: { clientToken: string; appId: string } };
  oneTrust: { ios: { appId: string }; android: { appId: string }; cdnUrl: string };
  /** Where the vendors' services are reached. What is left out is at the vendor's own address. */
  addresses: {
    feeds?: string;
    feedsRealtime?: string;
    feedAnalytics?: string;
    search?: string;
    chat?: string;
    push?: string;
    geocode: string;
    /** Takes what goes to analytics, consent, ads and error tracking: the vendor's name follows. */
    collector: string;
  };
};

const common = {
  appName: 'vdr',
  /** The one that the stores show. */
  appVersion: app.expo.version,
  devMode: false,
  deeplinkPrefix: 'dadovazuze://',
  enableSupportModeration: true,
  algolia: {
    discoverIndex: 'vdr_discover',
    groupsIndex: 'vdr_social',
    membersIndex: 'vdr_users',
    querySuggestionsIndex: 'vdr_queries',
  },
  google: { analytics: { defaultCategory: 'Corvelle BC' } },
  images: { maxWidth: 1100, maxHeight: 800 },
  nativeAdUnitID: '',
  stream: { homeFeed: 'quorvane_feed', features: { includesNewSortOrder: true } },
};

/** The services of `npm start` on this machine: no key of theirs is a secret. */
export function sandboxEnvironment(address: string): EnvironmentConfig {
  const apptentive = { apptentiveKey: 'sandbox', apptentiveSignature: 'sandbox' };
  return mergeDeep(structuredCopy(common), {
    environmentName: 'Sandbox',
    devMode: process.env.EXPO_PUBLIC_DEV_MODE === '1',
    api: { baseURL: `${address}/legacy/RIZozav/v1` },
    adminServiceUrl: `${address}/admin`,
    coreServiceUrl: `${address}/core`,
    kindrelWebUrl: `${address}/site`,
    privacyChoicesForm: `${address}/site/privacy-choices`,
    algolia: { appId: 'SANDBOX', apiKey: 'sandbox' },
    apptentive: { ios: apptentive, android: apptentive },
    google: { mapsAPI: 'sandbox' },
    iterableApiKey: 'sandbox',
    mixpanelApiKey: 'sandbox',
    gcmSenderID: 'sandbox',
    sendBirdAppId: 'SANDBOX',
    adUnitID: '/sandbox/vdr',
    stream: { apiKey: 'sandbox', appId: '1', analyticsToken: 'sandbox' },
    datadog: { rum: { clientToken: 'sandbox', appId: 'sandbox' } },
    oneTrust: { ios: { appId: 'sandbox' }, android: { appId: 'sandbox' }, cdnUrl: address },
    addresses: {
      feeds: `${address}/feeds/api/`,
      feedsRealtime: `${address}/faye`,
      feedAnalytics: `${address}/feed-analytics/v1.0/`,
      search: `${address}/search`,
      chat: `${address}/chat`,
      push: `${address}/push`,
      geocode: `${address}/geocode`,
      collector: `${address}/collect`,
    },
  });
}

/**
 * The record of a real deployment. Its addresses and keys come as one JSON text of the build
 * settings, shaped like `EnvironmentConfig`; the repository holds none of them.
 */
export function deployed(
  environmentName: string,
  devMode: boolean,
  settings?: string,
): EnvironmentConfig {
  const given: unknown = settings ? JSON.parse(settings) : {};
  return mergeDeep(
    structuredCopy(common),
    { environmentName, devMode },
    given,
  ) as EnvironmentConfig;
}

/** The settings that a record lacks, as key paths, measured against the complete sandbox record. */
export function missingSettings(config: EnvironmentConfig): string[] {
  const missing = (wanted: unknown, got: unknown, path: string): string[] => {
    if (got === undefined) return [path];
    if (!isObject(wanted)) return [];
    return Object.entries(wanted).flatMap(([key, value]) =>
      missing(value, isObject(got) ? got[key] : undefined, path ? `${path}.${key}` : key),
    );
  };
  const { geocode, collector } = sandboxEnvironment('').addresses;
  const wanted = { ...sandboxEnvironment(''), addresses: { geocode, collector } };
  return missing(wanted, config, '');
}
