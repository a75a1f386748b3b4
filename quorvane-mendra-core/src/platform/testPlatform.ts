/*
 * Installs a stub as the global platform, so that code calling `getPlatform` runs without an app
 * and its requests can be inspected.
 */
import { setPlatform } from './currentPlatform';
import type { FetchOptions, Platform } from './Platform';

export interface SentRequest extends FetchOptions {
  url: string;
}

/** For tests: installs a platform like the phone app's. Returns a list that collects the sent requests. */
export function installTestPlatform(
  respond: (request: SentRequest) => Response | Promise<Response> = () => new Response('{}'),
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
    getFetch: async () => async (url, options) => {
      const request = { url, ...options };
      // Recorded before `respond` runs, so a request is in the list even if its response fails.
      sent.push(request);
      return respond(request);
    },
    getAsUser: () => '',
    getAppVersion: () => '12.11.5',
    getPlatformOrigin: () => 'NATIVE',
    // Makes unexpected error reports visible. Tests that expect one must override this.
    captureError: () => {
      throw new Error('Method not implemented.');
    },
    ...overrides,
  };
  // The cast hides missing functions: calling one that is neither stubbed here nor in `overrides`
  // throws a TypeError.
  setPlatform(platform as Platform);
  return sent;
}
