import { setPlatform } from './currentPlatform';
import type { FetchOptions, Platform } from './Platform';

export interface SentRequest extends FetchOptions {
  address: string;
}

/** For tests: installs a host with the phone app's ways, and answers the requests it is asked to send. */
export function installTestPlatform(
  answer: (request: SentRequest) => Response | Promise<Response> = () => new Response('{}'),
  overrides: Partial<Platform> = {},
): SentRequest[] {
  const sent: SentRequest[] = [];
  const platform: Partial<Platform> = {
    getConfig: async () => ({
      corvelleCoreUrl: 'https://core',
      corvelleAdminUrl: 'https://admin',
      streamConfig: { apiKey: '', appId: '', analyticsToken: '' },
    }),
    getCoreTokenData: async () => ({}),
    getAdminTokenData: async () => ({}),
    getFetch: async () => async (address, options) => {
      const request = { address, ...options };
      sent.push(request);
      return answer(request);
    },
    getAsUser: () => '',
    getAppVersion: () => '12.11.5',
    getPlatformOrigin: () => 'NATIVE',
    captureError: () => {
      throw new Error('Method not implemented.');
    },
    ...overrides,
  };
  setPlatform(platform as Platform);
  return sent;
}
