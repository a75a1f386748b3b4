/*
 * Tests what the store saves on the device and what it brings back. A test changes one store,
 * saves it, and then either reads the raw device and secure stores or creates a second store over
 * the same contents, which stands for a restart of the app. Failures are simulated by cutting
 * saved values in half, clearing the device store or making one write fail.
 */
import type { GroupChannel } from './chat/types';
import { createAppStore } from './persistence';
import type { DeviceKey } from '@/platform/stores/deviceKeys';
import { deviceStore } from '@/platform/stores/deviceStore';
import { secureStore } from '@/platform/stores/secureStore';

const tokens = {
  accessToken: 'legacy',
  coreTokenData: { accessToken: 'core', refreshToken: 'refresh', accessTokenExpirationTime: 1 },
  sendBirdAccessToken: 'chat',
  streamToken: 'feeds',
};

/**
 * Waits until the saved slices are restored, so that tests don't dispatch into a store that is
 * still loading. Calling it again acts as a restart.
 */
async function start() {
  const app = createAppStore();
  await app.restored;
  return app;
}

beforeEach(async () => {
  // The secure store isn't cleared here. That is enough, because a start with an empty device
  // store doesn't bring back an earlier sign-in, as the reinstall test below shows.
  await deviceStore.clear();
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
});

test('restores the member after a restart, and keeps tokens and password out of the device store', async () => {
  const app = await start();
  app.store.dispatch({
    type: 'SET_USER_PROFILE',
    data: { ...tokens, displayName: 'Ann', password: 'Secret#1', isLoggedIn: true },
  });
  app.store.dispatch({ type: 'SET_SENDBIRD_CONNECTION_STATUS', data: true });
  await app.save();

  const keys = (await deviceStore.getAllKeys()) as DeviceKey[];
  const savedValues = await Promise.all(keys.map(deviceStore.getItem));
  expect(JSON.stringify(savedValues)).not.toMatch(/legacy|core"|refresh"|"chat"|"feeds"|Secret/);

  const { user, chat } = (await start()).store.getState();
  expect(user).toMatchObject({ ...tokens, displayName: 'Ann', isLoggedIn: true });
  expect(user.password).toBeUndefined();
  // It was true when saved. A connection ends with the running app, so it must not be restored.
  expect(chat.sendbirdConnected).toBe(false);
});

test('removes all member data immediately on sign-out', async () => {
  const app = await start();
  app.store.dispatch({ type: 'SET_USER_PROFILE', data: { ...tokens, displayName: 'Ann' } });
  app.store.dispatch({ type: 'SET_USER_LOGGED_IN' });
  app.store.dispatch({ type: 'USER_LOGOUT' });

  expect(secureStore.getItem('store.user.streamToken')).toBeNull();
  const restarted = await start();
  // `save` is never called in this test. A fresh start must give the same state as the sign-out
  // itself, so nothing of the member may come back from storage.
  expect(restarted.store.getState()).toEqual(app.store.getState());
});

test('writes nothing before the saved slices are restored', async () => {
  await deviceStore.setItem('store.util', JSON.stringify({ adTrackingModalCounter: 3 }));
  const { store, restored, save } = createAppStore();
  const seen: number[] = [];
  store.subscribe(() => seen.push(store.getState().util.adTrackingModalCounter));
  // `save` is called first, while restoring is still under way. If it wrote the initial state, the
  // stored 3 would be lost.
  await Promise.all([save(), restored]);
  expect(await deviceStore.getItem('store.util')).toBe('{"adTrackingModalCounter":3}');
  // Exactly one notification, already with the restored value: subscribers don't see an
  // intermediate state.
  expect(seen).toEqual([3]);
});

test('keeps the member signed in if saved slices are corrupt, but not after a reinstall', async () => {
  const app = await start();
  const session = { ...tokens, oauthId: 'ann', oauthProvider: 'quorvane', isLoggedIn: true };
  app.store.dispatch({ type: 'SET_USER_PROFILE', data: { ...session, displayName: 'Ann' } });
  app.store.dispatch({ type: 'SET_SHOW_GROUPS_BADGE', data: true });
  await app.save();
  const savedKeys = (await deviceStore.getAllKeys()) as DeviceKey[];
  expect(savedKeys).toContain('store.user');
  for (const key of savedKeys) {
    const value = (await deviceStore.getItem(key)) ?? '';
    // Half of a JSON object can't be parsed: even "{}" becomes "{". Only one key is damaged per
    // round, since the full value is put back at the end.
    await deviceStore.setItem(key, value.slice(0, value.length / 2));
    const { user, util } = (await start()).store.getState();
    // Tokens and sign-in fields must survive damage to any slice, including `store.user`. The
    // display name may be lost, but only together with that slice.
    expect(user).toMatchObject({ ...session, displayName: key === 'store.user' ? '' : 'Ann' });
    expect(util.showGroupsBadge).toBe(key !== 'store.util');
    await deviceStore.setItem(key, value);
  }

  await deviceStore.clear(); // as after a reinstall
  // Saves a change, so that the device store is no longer empty at the next start and that start
  // looks like an ordinary one.
  const restartAndGetUser = async () => {
    const { store, save } = await start();
    store.dispatch({ type: 'SET_SHOW_GROUPS_BADGE', data: true });
    await save();
    return store.getState().user;
  };
  expect(await restartAndGetUser()).toMatchObject({ accessToken: '', isLoggedIn: false });
  // The same check again on purpose: the old sign-in must not reappear once the device store has
  // content.
  expect(await restartAndGetUser()).toMatchObject({ accessToken: '', isLoggedIn: false });
});

test('keeps working if the device store is full, and retries with the next save', async () => {
  const { store, save } = await start();
  // Only the next write fails, later ones work again. It must be the one for `store.util`, or the
  // null check below would not hold.
  jest.mocked(deviceStore.setItem).mockRejectedValueOnce(new Error('QuotaExceededError'));
  store.dispatch({ type: 'SET_SHOW_GROUPS_BADGE', data: true });
  await save();
  expect(await deviceStore.getItem('store.util')).toBeNull();
  // Nothing was dispatched since the failure, so the slice must still count as unsaved for this
  // call to write it.
  await save();
  expect(await deviceStore.getItem('store.util')).toContain('"showGroupsBadge":true');
});

test('saves playback progress immediately, because phones suspend timers in the background', async () => {
  const { store } = await start();
  const quarters = {
    playedTwentyFivePercent: false,
    playedFiftyPercent: false,
    playedSeventyFivePercent: false,
  };
  const data = { link: 'rain', currentTime: 42, date: '', time: '', ...quarters };
  store.dispatch({ type: 'UPDATE_PODCAST_PLAYBACK_INFO', data });
  // One turn of the event loop, without calling `save`: a delayed write would not have happened
  // yet.
  await new Promise((resolve) => setTimeout(resolve, 0));
  expect(await deviceStore.getItem('store.discover')).toContain('"currentTime":42');

  // After a failed write, other changes are still saved with a delay.
  const setItem = jest.mocked(deviceStore.setItem).mockRejectedValueOnce(new Error('Full'));
  store.dispatch({ type: 'UPDATE_PODCAST_PLAYBACK_INFO', data: { ...data, currentTime: 50 } });
  await new Promise((resolve) => setTimeout(resolve, 0));
  // Forgets the recorded calls but keeps the mock working, so the check below sees only writes
  // that follow the badge change.
  setItem.mockClear();
  store.dispatch({ type: 'SET_SHOW_GROUPS_BADGE', data: true });
  expect(setItem).not.toHaveBeenCalled();
});

test('saves nothing about a member who has not completed the sign-in', async () => {
  const { store, save } = await start();
  const data = { ...tokens, oauthId: 'ann@example.com', selectedMedications: { a: 'Tamoxifen' } };
  // Sets tokens and health data but not `isLoggedIn`, as in the middle of a sign-in.
  store.dispatch({ type: 'SET_USER_PROFILE', data });
  await save();
  expect(secureStore.getItem('store.user.accessToken')).toBeNull();
  // The slice is written, but without a single field of the member.
  expect(await deviceStore.getItem('store.user')).toBe('{}');

  store.dispatch({ type: 'SET_USER_LOGGED_IN' });
  await save();
  // Completing the sign-in makes the data set earlier eligible for saving, without setting it
  // again.
  expect((await start()).store.getState().user).toMatchObject(data);
});

test('saves conversations without the text of their last message', async () => {
  const { store, save } = await start();
  // Needed because conversations belong to the member's record, which isn't saved before the
  // sign-in is complete.
  store.dispatch({ type: 'SET_USER_LOGGED_IN' });
  // The part of the message that should survive. The channel below adds `message` and `url`, which
  // must be dropped.
  const lastMessage = { messageId: 1, messageType: 'user', createdAt: 2, channelUrl: 'a' } as const;
  const channel: GroupChannel = {
    url: 'a',
    members: [{ userId: 'ben' }],
    lastMessage: { ...lastMessage, message: 'Hello', url: 'photo' },
  };
  store.dispatch({ type: 'SET_USER_MESSAGES', data: [channel] });
  await save();
  // The spread replaces the full message with the reduced one. The channel's own `url` stays: only
  // the one in the message is removed.
  expect((await start()).store.getState().user.messages).toEqual([{ ...channel, lastMessage }]);
});
