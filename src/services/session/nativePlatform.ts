import {
  macrotask,
  PlatformOrigin,
  type Platform,
  type PlatformFetch,
  type TokenData,
} from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { request } from '@/platform/request';
import type { UserState } from '@/store';
import { actions } from './appStore';

/** Tokens of the legacy service don't expire, but the back-end client requires an expiration time. */
const FIVE_YEARS_MS = 157_680_000_000;

const TIMEOUT_MS = 30_000;
/** Slower uploads time out. Photos are base64 strings in the body, so a character is a byte. */
const MIN_BYTES_PER_MS = 3;

/** `fetch` with a timeout. Uploads have one too, because later updates of the profile wait until they are done. */
const fetchWithTimeout: PlatformFetch = (url, options = {}) => {
  const { body = '' } = options;
  const size = typeof body === 'string' ? body.length : 0; // the app only sends strings
  return request(url, { timeout: TIMEOUT_MS + size / MIN_BYTES_PER_MS, ...options });
};

let user: UserState | undefined;
let appVersion = '';

const notImplemented = async (): Promise<never> => {
  throw new Error('Method not implemented.');
};

/** The app's implementation of the platform interface that the back-end client requires. */
export const nativePlatform = {
  /** Called with the member's record after every change in the store. */
  async setUserData(userData) {
    user = userData as UserState;
  },
  getAppVersion: () => appVersion,
  setAppVersion(version) {
    appVersion = version;
  },

  async getCoreTokenData(): Promise<TokenData> {
    if (!user) return { accessToken: '', accessTokenExpirationTime: 0 };
    if (user.coreTokenData.accessToken) return user.coreTokenData;
    // Without a token of the core service, use the legacy service's token.
    return {
      accessToken: user.accessToken,
      accessTokenExpirationTime: Date.now() + FIVE_YEARS_MS,
    };
  },
  setCoreTokenData: (tokenData) =>
    actions().setUserCoreTokenData({ ...tokenData, tokenOrigin: PlatformOrigin.NATIVE }),
  getStreamToken: async () => user?.streamToken,
  getAdminTokenData: async () => ({}), // requests to the admin service need no token

  getFetch: async () => fetchWithTimeout,
  getAbortController: () => new AbortController(),
  async getConfig() {
    const { feeds: apiUrl, feedsRealtime: realtimeUrl } = QVConfig.get('addresses');
    return {
      streamConfig: { ...QVConfig.get('stream'), apiUrl, realtimeUrl },
      corvelleAdminUrl: QVConfig.get('adminServiceUrl'),
      corvelleCoreUrl: QVConfig.get('coreServiceUrl'),
    };
  },
  getPlatformOrigin: () => PlatformOrigin.NATIVE,
  getAsUser: () => '', // only admins on the web site can act on behalf of a member
  setAsUser: () => {},
  macrotask,

  // The interface requires these methods, but the functions of the client that this app uses never call them.
  setAdminTokenData: notImplemented,
  getSendbirdToken: notImplemented,
  setSendbirdToken: notImplemented,
  setStreamToken: notImplemented,
  getUserData: notImplemented,
  getChatGroupData: notImplemented,
  setChatGroupData: notImplemented,
  initializePlatform: notImplemented,
  initializeErrorTracking: notImplemented,
  captureError: notImplemented,
  initializeMixpanel: notImplemented,
  setMixpanelPeopleProperties: notImplemented,
  mixpanelTrack: notImplemented,
  waitForIdle: notImplemented,
  showErrorMessage: notImplemented,
  setData: notImplemented,
  getData: notImplemented,
  getKeyPrefix: notImplemented,
  deleteData: notImplemented,
  wipeAdminTokenData: notImplemented,
  wipeCoreTokenData: notImplemented,
} satisfies Platform;
