/*
 * Builds a complete app store for tests and connects it to a sandbox server started for it. The
 * server's address goes into the app's configuration, the platform functions of the core library
 * and the `api` port, so requests made through them reach that server. Tokens are read from the
 * store, and new ones are written back to it. The configuration and `ports` are shared by the
 * whole module, so only one app should run at a time. The returned helpers drive the app, prepare
 * responses and read back what was requested.
 */
import { endsSession, PlatformOrigin, setPlatform, type Platform } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { startSandbox } from '../../sandbox/server';
import { bindActions } from './hooks';
import { createAppStore } from './persistence';
import { connectServices, ports, type StorePorts } from './ports';

/** A response that a test sets for the next request to a path. */
interface MockResponse {
  status?: number;
  body?: object | null;
  /** Drops the connection instead of responding. */
  offline?: boolean;
  /** Milliseconds before the response. */
  delay?: number;
}

/** For tests: creates a store that is connected to its own sandbox back end. */
export async function startTestApp() {
  const { url, sandbox, stop } = await startSandbox();
  const { store, restored } = createAppStore();
  // The store's listener takes the first state it sees as the restored one and marks it as already
  // saved, so no other action may come earlier.
  await restored;
  const actions = bindActions(store.dispatch);

  const coreServiceUrl = `${url}/core`;
  QVConfig.config = { ...QVConfig.config, coreServiceUrl, adminServiceUrl: `${url}/admin` };
  // Contains just a part of the platform's functions, hence the cast below. Code under test that
  // needs another one requires an addition here.
  const platform: Partial<Platform> = {
    getAppVersion: () => '1.0.0',
    getAsUser: () => '',
    getPlatformOrigin: () => PlatformOrigin.NATIVE,
    getConfig: async () => ({
      corvelleCoreUrl: coreServiceUrl,
      corvelleAdminUrl: `${url}/admin`,
      streamConfig: QVConfig.get('stream'),
    }),
    // This `url` is the request's own address and hides the sandbox's `url`.
    getFetch: async () => (url, options) => fetch(url, options),
    getAdminTokenData: async () => ({}),
    // Reads the state at each call, so the tokens follow sign-ins and sign-outs.
    getCoreTokenData: async () => store.getState().user.coreTokenData,
    setCoreTokenData: (tokens) => actions.setUserCoreTokenData(tokens),
  };
  setPlatform(platform as Platform);

  const postToLegacyService = async (path: string, body?: object) => {
    const { oauthId, accessToken } = store.getState().user;
    const response = await fetch(`${url}/legacy/RIZozav/v1${path}`, {
      method: 'POST',
      headers: {
        'Content-Type': 'application/json',
        'OAUTH-USER-ID': oauthId ?? '',
        'OAUTH-ACCESS-TOKEN': accessToken,
      },
      body: JSON.stringify(body),
    });
    const data = await response.json();
    // Rejects with the parsed body instead of an `Error`, as the port demands; `handleError` reads
    // its `code`.
    if (!response.ok) throw data;
    return data;
  };
  // A group passed here replaces the old one completely, so `chat` copies the existing functions
  // first. Groups that aren't passed, such as `analytics`, keep their present functions.
  connectServices({
    api: {
      post: postToLegacyService,
      checkStatus: (response) => response,
      handleError: (failure) => {
        // Errors that don't end the session go back to the caller unchanged.
        if (!endsSession((failure as { code?: unknown }).code)) throw failure;
        return actions.logout();
      },
    },
    chat: { ...ports.chat, updateCurrentUserInfo: async () => {} },
  });

  return {
    store,
    actions,
    sandbox,
    stop,
    // Replaces single functions of a service and keeps the others. An `api` override lasts until
    // the next app starts, which sets that group anew.
    overrideService: <Name extends keyof StorePorts>(
      name: Name,
      functions: Partial<StorePorts[Name]>,
    ) => connectServices({ [name]: { ...ports[name], ...functions } }),
    /** Sets the response to the next request to this path. */
    mockResponseOnce: (path: string, response: MockResponse) =>
      fetch(`${url}/control/faults`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ path, ...response }),
      }),
    /** Resolves with the bodies of all requests to this path. */
    getRequestBodies: async (path: string): Promise<unknown[]> => {
      const calls = await fetch(`${url}/control/calls?path=${path}`);
      return ((await calls.json()) as { body: unknown }[]).map(({ body }) => body);
    },
    // Signs in the sandbox member whose `oauthId` is 'demo', without a push token.
    signIn: () =>
      actions.loginWithEmail({
        email: 'demo@example.com',
        password: 'Demo#12345',
        pushToken: null,
      }),
  };
}

export type TestApp = Awaited<ReturnType<typeof startTestApp>>;
