import { deviceStore } from '@/platform/stores/deviceStore';
import { AttemptOver, endAttempt } from './attempt';
import { startTestApp, type TestApp } from './testApp';
import { initialState } from './user/initialState';

let app: TestApp;
const user = () => app.store.getState().user;
/** Starts a request whose answer comes after what the test does meanwhile. In a list, or it would be waited for. */
async function startLate<Answer>(path: string, run: () => Answer, answer = {}): Promise<[Answer]> {
  await app.answerOnce(path, { ...answer, delay: 300 });
  const late = run();
  while ((await app.sentTo(path)).length === 0);
  return [late];
}

beforeEach(async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await deviceStore.clear();
  app = await startTestApp();
  await app.signIn();
});
afterEach(() => app.stop());

test('what is answered after a log-out is nobody’s', async () => {
  const [profile] = await startLate('/core/native/getMyUserInfo', app.actions.fetchMyProfile);
  await app.actions.logout();
  await expect(profile).resolves.toBeUndefined();
  expect(user()).toEqual(initialState);
});

test('a refusal that was meant for the former member leaves the next one alone', async () => {
  const body = { message: 'No', exception: { code: 'INVALID_ACCESS_TOKEN' } };
  const refusal = { status: 401, body };
  const path = '/core/shared/validateToken';
  const [check] = await startLate(path, app.actions.validateUserToken, refusal);
  await app.actions.logout();
  await app.signIn();
  await expect(check).resolves.toBeUndefined();
  expect(user().oauthId).toBe('demo');
});

test('an edit that waits for an older one of the same post isn’t sent once its member has left', async () => {
  const path = '/core/shared/editStreamActivityText';
  const [older] = await startLate(path, () => app.actions.editActivityText('p', 'Tea'));
  const newer = app.actions.editActivityText('p', 'Soup');
  await app.actions.logout();
  await expect(Promise.all([older, newer])).resolves.toEqual([undefined, undefined]);
  expect(await app.sentTo(path)).toHaveLength(1);
});

const tokens = { accessToken: 'ann', accessTokenExpirationTime: 1, streamToken: 'ann' };
const ann = { ...tokens, _id: 'ann', userAccount: {}, userProfile: { username: 'Ann' } };
const phone = { countryDialingCode: '1', phoneNumber: '555', emailAddress: 'ann@example.com' };
const email = 'ann@example.com';

test.each<[string, (app: TestApp) => Promise<unknown>, object]>([
  [
    '/core/native/login',
    ({ actions }) => actions.loginWithEmail({ email, password: 'x', pushToken: null }),
    ann,
  ],
  [
    '/core/shared/passkeySignInFinish',
    ({ actions }) => actions.logInWithPasskey({ optionsId: '1', email, response: {} }),
    ann,
  ],
  [
    '/core/shared/passkeyRegisterFinishAndLogin',
    ({ actions }) => actions.registerPasskeyAndSignIn({ email, response: {} }),
    ann,
  ],
  [
    '/core/shared/verifyPhonePasscodeAndLogin',
    ({ actions }) =>
      actions.verifyPhoneVerificationCode({ isSignIn: true, passcode: '1', ...phone }),
    tokens,
  ],
  [
    '/core/native/validateRegistrationInfo',
    ({ actions }) => actions.validateEmailAndPassword(email, 'x'),
    {},
  ],
  [
    '/core/native/createUserProfile',
    ({ actions }) => actions.createUserProfile({}),
    { data: { user: { ...tokens, oauthId: 'ann' } } },
  ],
])('an answer from %s that nobody waits for changes nothing', async (path, run, body) => {
  await app.actions.logout();
  const [attempt] = await startLate(path, () => run(app), { body });
  const outcome = attempt.catch((failure: unknown) => failure);
  endAttempt();
  await app.signIn();
  const before = app.store.getState();
  expect(await outcome).toBeInstanceOf(AttemptOver);
  expect(app.store.getState()).toBe(before);
  expect(user().oauthId).toBe('demo');
});

test('what somebody signed out has asked for outlasts another reset', async () => {
  await app.actions.logout();
  const [lists] = await startLate('/core/shared/getBaseData', app.actions.fetchBaseData);
  await app.actions.logout();
  await lists;
  expect(user().auth.topicOptions).not.toEqual([]);
});
