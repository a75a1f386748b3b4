/*
 * Exercises today's match and the open conversation through a test app's store. Each test starts
 * with a cleared device store and a freshly started, signed-in app, so no stored data passes
 * between tests. One match response feeds the `chat`, `user` and `community` slices, which is why
 * the assertions read all three; tests that need an exact body mock the next response first.
 */
import { deviceStore } from '@/platform/stores/deviceStore';
import { startTestApp, type TestApp } from '../testApp';

let app: TestApp;
beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  await deviceStore.clear();
  app = await startTestApp();
  await app.signIn();
});
afterEach(() => app.stop());

const fetchMatch = (withOnlineUsers?: boolean) =>
  app.actions.fetchTodaysMatch('', app.store.getState().user.auth, withOnlineUsers);
const coreUser = (id: string) => ({ _id: id, userAccount: {}, userProfile: { username: id } });

test("stores today's match, the match history and the members online", async () => {
  const match = await fetchMatch();
  const { chat, community, user } = app.store.getState();
  expect(match?.oauthId).toBeTruthy();
  expect(chat.todaysMatch).toEqual(match);
  expect(user.matchHistory.map(({ oauthId }) => oauthId)).toContain(match?.oauthId);
  expect(community.onlineUsers.users.length).toBeGreaterThan(0);
});

test('a match without a history entry has no date', async () => {
  // Without `history`, the match has no date to count from, so 0 days remain. The count of 3 must
  // not reach the store, because `false` skips the members online.
  const body = { todays_match: [coreUser('ben')], items: [], onlineUsers: { count: 3 } };
  await app.mockResponseOnce('/core/native/todaysMatch', { body });
  await expect(fetchMatch(false)).resolves.toMatchObject({ oauthId: 'ben', matchDaysRemaining: 0 });
  expect(app.store.getState().community.onlineUsers.count).toBe(0);
});

test('stores the match history even without a match today', async () => {
  const history = [{ matchData: { dateMatched: Date.now() }, userInfo: coreUser('ben') }];
  // Without `todays_match`, null is stored but the caller gets `{}`, while the history is still
  // saved.
  await app.mockResponseOnce('/core/native/todaysMatch', { body: { history } });
  await expect(fetchMatch()).resolves.toEqual({});
  expect(app.store.getState().chat.todaysMatch).toBeNull();
  expect(app.store.getState().user.matchHistory).toMatchObject([{ oauthId: 'ben' }]);
});

test('stores only the first message of the open conversation', async () => {
  const message = (messageId: number) =>
    ({ messageId, messageType: 'user', createdAt: 0, channelUrl: 'a' }) as const;
  await app.actions.setCurrentChatChannel({ url: 'a' });
  // Message 1 belongs to a conversation that isn't open, message 2 fills the empty one, and
  // message 3 finds it filled.
  app.actions.setLastMessageForChannel({ url: 'b' }, message(1));
  app.actions.setLastMessageForChannel({ url: 'a' }, message(2));
  app.actions.setLastMessageForChannel({ url: 'a' }, message(3));
  expect(app.store.getState().chat.currentChannel).toEqual({
    url: 'a',
    lastMessage: message(2),
  });
});
