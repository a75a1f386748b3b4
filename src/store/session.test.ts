/*
 * Checks what happens to responses that arrive after the session or the sign-in attempt they
 * belong to has ended. Each test runs a fresh store against a sandbox back end and starts out
 * signed in. `startDelayed` holds a response back long enough for the test to sign out, sign in
 * again or cancel in the meantime. The test then awaits the late result and checks that the state,
 * or the list of sent requests, is unaffected. The last test covers the opposite case, in which a
 * late response must still be stored.
 */
import { deviceStore } from '@/platform/stores/deviceStore';
import { AttemptCancelledError, cancelSignInAttempt } from './signInAttempt';
import { startTestApp, type TestApp } from './testApp';
import { initialState } from './user/initialState';

let app: TestApp;
const user = () => app.store.getState().user;
/** Starts a request whose response is delayed. Returns its promise in an array, so that callers can await the start only. */
async function startDelayed<Result>(
  path: string,
  run: () => Result,
  response = {},
): Promise<[Result]> {
  const countRequests = async () => (await app.getRequestBodies(path)).length;
  // Requests that were sent to this path earlier, such as by the sign-in before each test, must
  // not count as the new one.
  const countBefore = await countRequests();
  await app.mockResponseOnce(path, { ...response, delay: 300 });
  const result = run();
  // Polls until the back end has recorded the request, so that whatever the caller does next
  // happens while the response is pending. `run` must send a request to `path`, or this loop
  // doesn't end.
  while ((await countRequests()) === countBefore);
  return [result];
}

beforeEach(async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  // Must precede the start of the app, which restores saved slices. With an empty device store the
  // launch also counts as a new install, so a session left by the previous test is removed.
  await deviceStore.clear();
  app = await startTestApp();
  await app.signIn();
});
afterEach(() => app.stop());

test('ignores a response that arrives after sign-out', async () => {
  const [profile] = await startDelayed('/core/native/getMyUserInfo', app.actions.fetchMyProfile);
  await app.actions.logout();
  await expect(profile).resolves.toBeUndefined();
  expect(user()).toEqual(initialState);
});

test('keeps the next member signed in when an error response for the previous one arrives', async () => {
  const body = { message: 'No', exception: { code: 'INVALID_ACCESS_TOKEN' } };
  const errorResponse = { status: 401, body };
  // The failing check was sent in the first session, so its error says nothing about the second
  // one. Both sessions use the same account, so comparing member ids couldn't tell them apart.
  const path = '/core/shared/validateToken';
  const [validation] = await startDelayed(path, app.actions.validateUserToken, errorResponse);
  await app.actions.logout();
  await app.signIn();
  await expect(validation).resolves.toBeUndefined();
  expect(user().oauthId).toBe('demo');
});

test('does not send a queued edit after sign-out', async () => {
  const path = '/core/shared/editStreamActivityText';
  const [firstEdit] = await startDelayed(path, () => app.actions.editActivityText('p', 'Tea'));
  // Not awaited, because it can't finish before the first edit to the same post.
  const queuedEdit = app.actions.editActivityText('p', 'Soup');
  await app.actions.logout();
  await expect(Promise.all([firstEdit, queuedEdit])).resolves.toEqual([undefined, undefined]);
  // Both edits have settled by now, so a late request would be counted. The one request is the
  // first edit.
  expect(await app.getRequestBodies(path)).toHaveLength(1);
});

const tokens = { accessToken: 'ann', accessTokenExpirationTime: 1, streamToken: 'ann' };
/**
 * Differs from the 'demo' member who signs in later, so a response that was stored by mistake
 * shows in the member's id.
 */
const ann = { ...tokens, _id: 'ann', userAccount: {}, userProfile: { username: 'Ann' } };
const phone = { countryDialingCode: '1', phoneNumber: '555', emailAddress: 'ann@example.com' };
const email = 'ann@example.com';

// The responses report success, so the rejection can only come from the cancellation. A mocked
// response serves one request: in the login row, the later sign-in gets the sandbox's regular
// answer.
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
])('ignores a response from %s after the sign-in was cancelled', async (path, run, body) => {
  await app.actions.logout();
  const [attempt] = await startDelayed(path, () => run(app), { body });
  // Handles the rejection right away, since it may occur while the next sign-in is still being
  // awaited.
  const outcome = attempt.catch((failure: unknown) => failure);
  // Has to come before the new sign-in, because it cancels every attempt started so far.
  cancelSignInAttempt();
  await app.signIn();
  const before = app.store.getState();
  expect(await outcome).toBeInstanceOf(AttemptCancelledError);
  // The same object, not just an equal one: no action has changed the state since the sign-in.
  expect(app.store.getState()).toBe(before);
  expect(user().oauthId).toBe('demo');
});

test('stores a response requested while signed out, even if the state was reset meanwhile', async () => {
  await app.actions.logout();
  const [baseData] = await startDelayed('/core/shared/getBaseData', app.actions.fetchBaseData);
  // No member is signed in, so `thunkMiddleware` resets the state without ending the session, and
  // the pending thunk may still dispatch.
  await app.actions.logout();
  await baseData;
  expect(user().auth.topicOptions).not.toEqual([]);
});
