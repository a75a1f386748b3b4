import type { Page } from '@playwright/test';
import { toLoginData } from '../src/store/user/loginData';
import type { LoginData } from '../src/store/user/types';

/** Signs in a sample member without the sign-in screens, by storing a session before the app starts. */
export async function signIn(page: Page, email = 'demo@example.com'): Promise<void> {
  const loginRequest = { emailAddress: email, password: 'Demo#12345' };
  const response = await page.request.post('/core/native/login', { data: { loginRequest } });
  const body = await response.json();
  const { _id, accessToken, accessTokenExpirationTime } = body;
  const auth = toLoginData({ msTypeOptions: [] as LoginData['msTypeOptions'] } as LoginData, body);
  const records = {
    USER_IS_LOGGED_IN: true,
    PUSH_OPT_IN_SHOWN: true, // skips the notification prompt, which would cover the page
    'store.user': { auth },
    'store.user.isLoggedIn': true,
    'store.user.oauthProvider': 'quorvane',
    'store.user.oauthId': _id,
    'store.user.accessToken': accessToken,
    'store.user.streamToken': body.streamToken,
    'store.user.sendBirdAccessToken': body.sendbirdToken,
    'store.user.coreTokenData': { accessToken, accessTokenExpirationTime },
  };
  await page.goto('/control/messages'); // same origin, but doesn't start the app
  await page.evaluate((entries) => {
    for (const [key, record] of entries) localStorage.setItem(key, JSON.stringify(record));
  }, Object.entries(records));
  await page.goto('/');
}
