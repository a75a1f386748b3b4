/*
 * Tests when drafts reach the device: after a pause, when one is read, or when the app goes to the
 * background. Fake timers control the delay of 1000 ms, and the storage entry is read directly to
 * see what was written.
 */
import { deviceStore } from '@/platform/stores/deviceStore';
import { notificationEventBus } from '@/platform/eventBus';
import {
  clearMessageFromAsyncStorage as clear,
  getMessageFromAsyncStorage as get,
  saveMessageInAsyncStorage as save,
} from './messageDrafts';

/**
 * Tests change `oauthId` on this object to switch members. Jest lets a mock factory use an outer
 * variable only if its name begins with `mock`.
 */
const mockMember = { oauthId: 'ann' };
jest.mock('@/services/session/appStore', () => ({ member: () => mockMember }));

const getStoredDrafts = async () =>
  JSON.parse((await deviceStore.getItem('UNSENT_MESSAGES')) ?? '{}');
const advanceTime = (time: number) => jest.advanceTimersByTimeAsync(time);

beforeEach(async () => {
  jest.useFakeTimers();
  mockMember.oauthId = 'ann';
  await deviceStore.clear();
});
afterEach(() => jest.useRealTimers());

test('saves the texts of all conversations when the member pauses', async () => {
  save('tea', { text: 'Hel' });
  await advanceTime(900);
  // Restarts the delay: the text is now due at 1900 ms instead of 1000, so nothing is stored at
  // 1800.
  save('tea', { text: 'Hello' });
  save('cake', { text: 'Yum' });
  await advanceTime(900);
  expect(await getStoredDrafts()).toEqual({});
  await advanceTime(100);
  expect(await getStoredDrafts()).toEqual({ tea: { text: 'Hello' }, cake: { text: 'Yum' } });
});

test('returns a text before it is saved, and saves it when the app goes to the background', async () => {
  save('tea', { text: 'Hello' });
  expect(await get('tea')).toEqual({ text: 'Hello' });
  save('tea', { text: 'Hello you' });
  notificationEventBus.trigger('APP_MOVED_TO_BACKGROUND');
  // Lets pending promises run without reaching the delay, so the write must come from the event.
  await advanceTime(0);
  expect(await getStoredDrafts()).toEqual({ tea: { text: 'Hello you' } });
});

test('deletes a text that was sent, but keeps what is written afterwards', async () => {
  save('cake', { text: 'Yum' });
  await advanceTime(1000);
  save('tea', { text: 'Sent' });
  // Cancels the timer of the first text. The deletion is still queued when the next text is saved,
  // and must not take that one along.
  void clear('tea');
  save('tea', { text: 'Next' });
  await advanceTime(2000);
  expect(await getStoredDrafts()).toEqual({ cake: { text: 'Yum' }, tea: { text: 'Next' } });
  await clear('tea');
  await clear('nothing');
  expect(await getStoredDrafts()).toEqual({ cake: { text: 'Yum' } });
});

test('does not save a text after another member has signed in', async () => {
  save('tea', { text: 'Private' });
  mockMember.oauthId = 'bea';
  // The timer fires, but the draft belongs to `ann` and not to `bea`, so nothing is written.
  await advanceTime(1000);
  expect(await get('tea')).toBeUndefined();
});

test('ignores corrupted drafts, and saves new ones', async () => {
  await deviceStore.setItem('UNSENT_MESSAGES', '{"tea"');
  expect(await get('tea')).toBeUndefined();
  save('tea', { text: 'Hello' });
  expect(await get('tea')).toEqual({ text: 'Hello' });
});
