import { endsSession, PlatformOrigin, setPlatform, type Platform } from 'quorvane-mendra-core';
import { QVConfig } from '@/config/QVConfig';
import { startSandbox } from '../../sandbox/server';
import { bindActions } from './hooks';
import { createAppStore } from './persistence';
import { connectServices, ports, type StorePorts } from './ports';

/** What a test lets the back end answer, once. */
interface Answer {
  status?: number;
  body?: object | null;
  /** The connection is lost instead. */
  offline?: boolean;
  /** So many milliseconds late. */
  delay?: number;
}

/** For tests: a store whose creators reach a back end of their own. */
export async function startTestApp() {
  const { url, sandbox, stop } = await startSandbox();
  const { store, restored } = createAppStore();
  await restored;
  const actions = bindActions(store.dispatch);

  const coreServiceUrl = `${url}/core`;
  QVConfig.config = { ...QVConfig.config, coreServiceUrl, adminServiceUrl: `${url}/admin` };
  const platform: Partial<Platform> = {
    getAppVersion: () => '1.0.0',
    getAsUser: () => '',
    getPlatformOrigin: () => PlatformOrigin.NATIVE,
    getConfig: async () => ({
      corvelleCoreUrl: coreServiceUrl,
      corvelleAdminUrl: `${url}/admin`,
      streamConfig: QVConfig.get('stream'),
    }),
    getFetch: async () => (address, options) => fetch(address, options),
    getAdminTokenData: async () => ({}),
    getCoreTokenData: async () => store.getState().user.coreTokenData,
    setCoreTokenData: (tokens) => actions.setUserCoreTokenData(tokens),
  };
  setPlatform(platform as Platform);

  const legacy = async (path: string, body?: object) => {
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
    const answer = await response.json();
    if (!response.ok) throw answer;
    return answer;
  };
  connectServices({
    api: {
      post: legacy,
      checkStatus: (answer) => answer,
      handleError: (failure) => {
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
    connect: <Name extends keyof StorePorts>(name: Name, functions: Partial<StorePorts[Name]>) =>
      connectServices({ [name]: { ...ports[name], ...functions } }),
    /** The next request under that path is answered so. */
    answerOnce: (path: string, answer: Answer) =>
      fetch(`${url}/control/faults`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ path, ...answer }),
      }),
    /** The bodies of the requests that arrived under that path. */
    sentTo: async (path: string): Promise<unknown[]> => {
      const calls = await fetch(`${url}/control/calls?path=${path}`);
      return ((await calls.json()) as { body: unknown }[]).map(({ body }) => body);
    },
    signIn: () =>
      actions.loginWithEmail({
        email: 'demo@example.com',
        password: 'Demo#12345',
        pushToken: null,
      }),
  };
}

export type TestApp = Awaited<ReturnType<typeof startTestApp>>;
