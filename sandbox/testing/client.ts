import { nativeLogin, PlatformOrigin, setPlatform } from 'quorvane-mendra-core';
import type { Platform, TokenData } from 'quorvane-mendra-core';

/** Identifies the app in requests to the back end. */
export const app = 'vdr';
export const password = 'Demo#12345';

/** Connects the back-end client to a sandbox. Tests may change `tokens`. */
export function connectClient(url: string) {
  const tokens: { core: TokenData } = { core: {} };
  const platform: Partial<Platform> = {
    getConfig: async () => ({
      corvelleCoreUrl: `${url}/core`,
      corvelleAdminUrl: `${url}/admin`,
      streamConfig: { apiKey: '', appId: '', analyticsToken: '' },
    }),
    getCoreTokenData: async () => tokens.core,
    getAdminTokenData: async () => ({}),
    getFetch: async () => fetch,
    getAsUser: () => '',
    getAppVersion: () => '12.11.5',
    getPlatformOrigin: () => PlatformOrigin.NATIVE,
  };
  setPlatform(platform as Platform);

  const logIn = (emailAddress: string) =>
    nativeLogin(
      {
        oauthProvider: 'quorvane',
        emailAddress,
        externalId: emailAddress,
        password,
        pushToken: 'push',
        deviceUuid: 'device',
        deviceType: 'android',
      },
      app,
    );

  return {
    tokens,
    logIn,
    /** Signs in as a sample member: later requests are theirs. */
    async signInAs(key: string) {
      tokens.core = await logIn(`${key}@example.com`);
    },
  };
}
