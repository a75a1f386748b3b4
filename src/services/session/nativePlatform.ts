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

/** The older service's token has no date of its own. */
const FIVE_YEARS = 157_680_000_000;

const TIME_OUT = 30_000;
/** Slower uploads time out. A photo is base64 in the body, so a character is a byte. */
const MIN_BYTES_PER_MS = 10;

/** Every request has a timeout, also an upload: later saves of the profile wait until it is over. */
const requestInTime: PlatformFetch = (address, options = {}) => {
  const { body = '' } = options;
  const size = typeof body === 'string' ? body.length : 0; // the app sends strings only
  return request(address, { timeout: TIME_OUT + size / MIN_BYTES_PER_MS, ...options });
};

let user: UserState | undefined;
let appVersion = '';

const refuse = async (): Promise<never> => {
  throw new Error('Method not implemented.');
};

/** Through this the back-end client reaches the app. */
export const nativePlatform = {
  /** The member's record, after every change of the store. */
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
    return {
      accessToken: user.accessToken,
      accessTokenExpirationTime: Date.now() + FIVE_YEARS,
    };
  },
  setCoreTokenData: (tokenData) =>
    actions().setUserCoreTokenData({ ...tokenData, tokenOrigin: PlatformOrigin.NATIVE }),
  getStreamToken: async () => user?.streamToken,
  getAdminTokenData: async () => ({}), // its requests go out without one

  getFetch: async () => requestInTime,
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
  getAsUser: () => '',
  setAsUser: () => {},
  macrotask,

  // The app never asks for these.
  setAdminTokenData: refuse,
  getSendbirdToken: refuse,
  setSendbirdToken: refuse,
  setStreamToken: refuse,
  getUserData: refuse,
  getChatGroupData: refuse,
  setChatGroupData: refuse,
  initializePlatform: refuse,
  initializeErrorTracking: refuse,
  captureError: refuse,
  initializeMixpanel: refuse,
  setMixpanelPeopleProperties: refuse,
  mixpanelTrack: refuse,
  waitForIdle: refuse,
  showErrorMessage: refuse,
  setData: refuse,
  getData: refuse,
  getKeyPrefix: refuse,
  deleteData: refuse,
  wipeAdminTokenData: refuse,
  wipeCoreTokenData: refuse,
} satisfies Platform;
