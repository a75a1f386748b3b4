import type { Page } from '@playwright/test';
import { toLoginData } from '../src/store/user/loginData';
import type { LoginData } from '../src/store/user/types';

/** Signs a sample member in without the sign-in screens: the page finds the session as if it had been left open. */
export async function signIn(page: Page, email = 'demo@example.com'): Promise<void> {
  const loginRequest = { emailAddress: email, password: 'Demo#12345' };
  const answer = await page.request.post('/core/native/login', { data: { loginRequest } });
  const reply = await answer.json();
  const { _id, accessToken, accessTokenExpirationTime } = reply;
  const auth = toLoginData({ msTypeOptions: [] as LoginData['msTypeOptions'] } as LoginData, reply);
  const records = {
    USER_IS_LOGGED_IN: true,
    PUSH_OPT_IN_SHOWN: true, // the question would lie over what the journey looks at
    'store.user': { auth },
    'store.user.isLoggedIn': true,
    'store.user.oauthProvider': 'quorvane',
    'store.user.oauthId': _id,
    'store.user.accessToken': accessToken,
    'store.user.streamToken': reply.streamToken,
    'store.user.sendBirdAccessToken': reply.sendbirdToken,
    'store.user.coreTokenData': { accessToken, accessTokenExpirationTime },
  };
  await page.goto('/control/messages'); // of the same origin, without the app
  await page.evaluate((entries) => {
    for (const [key, record] of entries) localStorage.setItem(key, JSON.stringify(record));
  }, Object.entries(records));
  await page.goto('/');
}
