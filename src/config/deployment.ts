import { isObject, mergeDeep } from '@/resources/mergeDeep';
import app from '../../app.json';

// metro.config.js imports this file too, so it must not depend on React Native.

const structuredCopy = <T>(value: T): T => JSON.parse(JSON.stringify(value));

/** All settings of a deployment. Those in `common` below are the same for each. */
export type EnvironmentConfig = {
  /** Identifies this edition in requests to the back end. */
  appName: string;
  appVersion: string;
  environmentName: string;
  /** Enables test IDs on controls, debug information and shortcuts for developers. */
  devMode: boolean;
  /** Base URL of the legacy REST service. */
  api: { baseURL: string };
  adminServiceUrl: string;
  coreServiceUrl: string;
  /** The product's web site. The URL may include a path. */
  kindrelWebUrl: string;
  privacyChoicesForm: string;
  /** URL scheme of the app's deep links. */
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
  /** URLs of third-party services. If an optional one is missing, the vendor's own service is used. */
  addresses: {
    feeds?: string;
    feedsRealtime?: string;
    feedAnalytics?: string;
    search?: string;
    chat?: string;
    push?: string;
    geocode: string;
    /** Receives requests for analytics, consent, ads and error tracking. The vendor's name is appended to the URL. */
    collector: string;
  };
};

const common = {
  appName: 'vdr',
  /** The version shown in the app stores. */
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

/** Settings for the local services of `npm start`. None of their keys are secret. */
export function sandboxEnvironment(baseUrl: string): EnvironmentConfig {
  const apptentive = { apptentiveKey: 'sandbox', apptentiveSignature: 'sandbox' };
  return mergeDeep(structuredCopy(common), {
    environmentName: 'Sandbox',
    devMode: process.env.EXPO_PUBLIC_DEV_MODE === '1',
    api: { baseURL: `${baseUrl}/legacy/RIZozav/v1` },
    adminServiceUrl: `${baseUrl}/admin`,
    coreServiceUrl: `${baseUrl}/core`,
    kindrelWebUrl: `${baseUrl}/site`,
    privacyChoicesForm: `${baseUrl}/site/privacy-choices`,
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
    oneTrust: { ios: { appId: 'sandbox' }, android: { appId: 'sandbox' }, cdnUrl: baseUrl },
    addresses: {
      feeds: `${baseUrl}/feeds/api/`,
      feedsRealtime: `${baseUrl}/faye`,
      feedAnalytics: `${baseUrl}/feed-analytics/v1.0/`,
      search: `${baseUrl}/search`,
      chat: `${baseUrl}/chat`,
      push: `${baseUrl}/push`,
      geocode: `${baseUrl}/geocode`,
      collector: `${baseUrl}/collect`,
    },
  });
}

/**
 * Creates the configuration of a real deployment. `settings` is the JSON of the build settings, shaped like
 * `EnvironmentConfig`. It contains the URLs and keys, which must never be in the repository.
 */
export function createDeploymentConfig(
  environmentName: string,
  devMode: boolean,
  settings?: string,
): EnvironmentConfig {
  const deploymentSettings: unknown = settings ? JSON.parse(settings) : {};
  return mergeDeep(
    structuredCopy(common),
    { environmentName, devMode },
    deploymentSettings,
  ) as EnvironmentConfig;
}

/** Returns the key paths of all missing settings. The sandbox configuration serves as the complete example. */
export function missingSettings(config: EnvironmentConfig): string[] {
  const findMissing = (expected: unknown, actual: unknown, path: string): string[] => {
    if (actual === undefined) return [path];
    if (!isObject(expected)) return [];
    return Object.entries(expected).flatMap(([key, value]) =>
      findMissing(value, isObject(actual) ? actual[key] : undefined, path ? `${path}.${key}` : key),
    );
  };
  // These two are the only service URLs that every environment needs.
  const { geocode, collector } = sandboxEnvironment('').addresses;
  const completeConfig = { ...sandboxEnvironment(''), addresses: { geocode, collector } };
  return findMissing(completeConfig, config, '');
}
