/*
 * Runs the sign-in, sign-up, token check and sign-out actions in a test app that is started anew
 * for each test. Results are read from the store, the recorded request bodies and the device's
 * storage. Where a test needs a particular answer from the back end, it sets that up for one path
 * just before the action that sends the request.
 */
import { deviceStore } from '@/platform/stores/deviceStore';
import { startTestApp, type TestApp } from '../testApp';
import { initialState } from '../user/initialState';
import { authActionCreators } from './authActionCreators';
import {
  getSavedEmailForPasskeyId,
  getSavedPasskeyHolders,
  removePasskeyFromSavedList,
  storePasskeyInSavedList,
} from './savedPasskeys';

let app: TestApp;
beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  // Cleared before the app starts, because entries such as `USER_IS_LOGGED_IN` would otherwise
  // carry over from the previous test.
  await deviceStore.clear();
  app = await startTestApp();
});
afterEach(() => app.stop());

test('signing in stores tokens, option lists and profile, and keeps the password until the member is logged in', async () => {
  const { store, actions } = app;
  // Must come before the sign-in, which reads `deviceUuid` from the store and sends it along.
  await actions.setUserProfile({ deviceUuid: 'phone' });
  await app.signIn();

  const { user } = store.getState();
  expect(user).toMatchObject({ password: 'Demo#12345', isLoggedIn: false });
  expect(user.displayName).toBeTruthy();
  expect(user.coreTokenData.refreshToken).toBeTruthy();
  expect([user.accessToken, user.streamToken, user.sendBirdAccessToken]).not.toContain('');
  expect(user.auth.diseaseTypeOptions).not.toEqual([]);
  // Comparing the whole list also proves that the request was sent just once, although
  // `loginWithEmail` may repeat it after a failure.
  expect(await app.getRequestBodies('/core/native/login')).toEqual([
    {
      loginRequest: {
        oauthProvider: 'quorvane',
        emailAddress: 'demo@example.com',
        externalId: 'demo@example.com',
        password: 'Demo#12345',
        pushToken: null,
        deviceUuid: 'phone',
        deviceType: 'android',
      },
    },
  ]);

  // Not awaited: the store must have changed by the time the call returns.
  actions.setUserLoggedIn();
  expect(store.getState().user).toMatchObject({ password: '', isLoggedIn: true });
  expect(await deviceStore.getItem('USER_IS_LOGGED_IN')).toBe('true');
});

test('keeps the stored option lists that a sign-in response does not include', async () => {
  await app.actions.fetchBaseData();
  const { auth } = app.store.getState().user;
  // If the lists were still empty here, the comparison at the end couldn't show that they survive
  // the sign-in.
  expect(auth.medicationOptions).not.toEqual([]);
  // The only list in the response. It is stored as `topicOptions`, and the others must stay as
  // they were.
  const topics = [{ code: 'new', text: 'New' }];
  const body = { _id: 'ann', userAccount: {}, userProfile: { username: 'Ann' }, topics };
  await app.mockResponseOnce('/core/native/login', { body });
  await app.signIn();
  expect(app.store.getState().user.auth).toEqual({ ...auth, topicOptions: topics });
});

test('keeps the password in memory during sign-up, and rejects a registered email address', async () => {
  await app.actions.validateEmailAndPassword('new@example.com', 'Longer#Secret1');
  expect(app.store.getState().user).toMatchObject({
    email: 'new@example.com',
    oauthId: 'new@example.com',
    password: 'Longer#Secret1',
  });
  // This account exists already: it is the one that signs in in the first test.
  const validation = app.actions.validateEmailAndPassword('demo@example.com', 'Longer#Secret1');
  await expect(validation).rejects.toThrow('There is already an account with this email address.');
});

test('stores the tokens of a verified phone code only when signing in', async () => {
  const body = {
    accessToken: 'a',
    accessTokenExpirationTime: 1,
    refreshToken: 'r',
    refreshTokenExpirationTime: 2,
    streamToken: 's',
    sendbirdToken: 'c',
  };
  const verify = (isSignIn: boolean) =>
    app.actions.verifyPhoneVerificationCode({
      isSignIn,
      passcode: '123456',
      countryDialingCode: '1',
      phoneNumber: '555',
      emailAddress: 'ann@example.com',
    });

  await app.mockResponseOnce('/core/shared/verifyPhonePasscode', { body });
  await expect(verify(false)).resolves.toEqual(body);
  // Without `isSignIn`, the caller gets the tokens, but nothing is dispatched.
  expect(app.store.getState().user).toEqual(initialState);

  await app.mockResponseOnce('/core/shared/verifyPhonePasscodeAndLogin', { body });
  await verify(true);
  // `accessToken` is stored twice, on its own and in `coreTokenData`, and `sendbirdToken` under
  // another name.
  expect(app.store.getState().user).toMatchObject({
    accessToken: 'a',
    coreTokenData: { accessToken: 'a', refreshToken: 'r' },
    streamToken: 's',
    sendBirdAccessToken: 'c',
  });
});

test('ends the session when the token is invalid, and rejects with all other errors', async () => {
  await app.signIn();
  app.actions.setUserLoggedIn();
  // The code is nested in the response, but the rejection has it at the top level as `code`.
  const errorResponse = (code: string) => ({
    status: 400,
    body: { message: 'No', exception: { code } },
  });
  // This error comes first because the session must outlast it. The invalid token below then ends
  // the session, and the promise resolves instead of rejecting.
  await app.mockResponseOnce('/core/shared/validateToken', errorResponse('MISC_ERROR'));
  await expect(app.actions.validateUserToken()).rejects.toMatchObject({ code: 'MISC_ERROR' });
  expect(app.store.getState().user.isLoggedIn).toBe(true);

  await app.mockResponseOnce('/core/shared/validateToken', errorResponse('INVALID_ACCESS_TOKEN'));
  await expect(app.actions.validateUserToken()).resolves.toBeUndefined();
  expect(app.store.getState().user).toEqual(initialState);
});

test('saves each passkey once, with the account that it belongs to', async () => {
  expect(await getSavedPasskeyHolders()).toBeUndefined();
  await storePasskeyInSavedList(' Ann@Example.com ', '1');
  // Passkey 1 already belongs to Ann, so this changes nothing. Ben is only listed once passkey 2
  // is saved. Ann's address is stored trimmed and in lower case.
  await storePasskeyInSavedList('ben@example.com', '1');
  await storePasskeyInSavedList('ben@example.com', '2');
  expect(await getSavedPasskeyHolders()).toEqual(['ann@example.com', 'ben@example.com']);
  await removePasskeyFromSavedList('1');
  // Null also shows that Ben's attempt to save passkey 1 left no second entry behind.
  expect(await getSavedEmailForPasskeyId('1')).toBeNull();
  expect(await getSavedEmailForPasskeyId('2')).toBe('ben@example.com');
});

test('reports a sign-out to analytics even if the action is not dispatched', () => {
  const logout = jest.fn();
  app.overrideService('analytics', { logout });
  // Called directly, so the returned action never reaches the store. Analytics is notified while
  // the action is being created, which is why the service is replaced first.
  authActionCreators.logout();
  expect(logout).toHaveBeenCalledTimes(1);
});
