import { deviceStore } from '@/platform/deviceStore';
import { startTestApp, type TestApp } from './testApp';
import { initialState } from './user/initialState';

let app: TestApp;
const user = () => app.store.getState().user;
/** The answer to the next request under that path comes after what the test does meanwhile. */
const LATE = 100;

beforeEach(async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await deviceStore.clear();
  app = await startTestApp();
  await app.signIn();
});
afterEach(() => app.stop());

test('what is answered after a log-out is nobody’s', async () => {
  await app.answerOnce('/core/native/getMyUserInfo', { delay: LATE });
  const profile = app.actions.fetchMyProfile();
  await app.actions.logout();
  await expect(profile).resolves.toBeUndefined();
  expect(user()).toEqual(initialState);
});

test('a refusal that was meant for the former member leaves the next one alone', async () => {
  const body = { message: 'No', exception: { code: 'INVALID_ACCESS_TOKEN' } };
  await app.answerOnce('/core/shared/validateToken', { delay: LATE, status: 401, body });
  const check = app.actions.validateUserToken();
  await app.actions.logout();
  await app.signIn();
  await expect(check).resolves.toBeUndefined();
  expect(user().oauthId).toBe('demo');
});

test('what somebody signed out has asked for outlasts another reset', async () => {
  await app.actions.logout();
  await app.answerOnce('/core/shared/getBaseData', { delay: LATE });
  const lists = app.actions.fetchBaseData();
  await app.actions.logout();
  await lists;
  expect(user().auth.topicOptions).not.toEqual([]);
});
