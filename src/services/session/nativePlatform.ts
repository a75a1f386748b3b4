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
/** In characters. What is longer holds a photo, and takes as long as the connection needs. */
const LONGEST_RECORD = 100_000;

/** No service that hangs keeps anybody waiting for good. */
const requestInTime: PlatformFetch = (address, options = {}) => {
  const { body = '' } = options;
  const isQuick = typeof body === 'string' && body.length <= LONGEST_RECORD;
  return request(address, { timeout: isQuick ? TIME_OUT : undefined, ...options });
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
