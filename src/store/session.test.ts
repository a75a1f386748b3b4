import { deviceStore } from '@/platform/stores/deviceStore';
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

test('what somebody signed out has asked for outlasts another reset', async () => {
  await app.actions.logout();
  const [lists] = await startLate('/core/shared/getBaseData', app.actions.fetchBaseData);
  await app.actions.logout();
  await lists;
  expect(user().auth.topicOptions).not.toEqual([]);
});
