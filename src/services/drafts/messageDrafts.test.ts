import { deviceStore } from '@/platform/stores/deviceStore';
import { notificationEventBus } from '@/platform/eventBus';
import {
  clearMessageFromAsyncStorage as clear,
  getMessageFromAsyncStorage as get,
  saveMessageInAsyncStorage as save,
} from './messageDrafts';

const mockMember = { oauthId: 'ann' };
jest.mock('@/services/session/appStore', () => ({ member: () => mockMember }));

const kept = async () => JSON.parse((await deviceStore.getItem('UNSENT_MESSAGES')) ?? '{}');
const pass = (time: number) => jest.advanceTimersByTimeAsync(time);

beforeEach(async () => {
  jest.useFakeTimers();
  mockMember.oauthId = 'ann';
  await deviceStore.clear();
});
afterEach(() => jest.useRealTimers());

test('a text is kept once its writer pauses, in every conversation', async () => {
  save('tea', { text: 'Hel' });
  await pass(900);
  save('tea', { text: 'Hello' });
  save('cake', { text: 'Yum' });
  await pass(900);
  expect(await kept()).toEqual({});
  await pass(100);
  expect(await kept()).toEqual({ tea: { text: 'Hello' }, cake: { text: 'Yum' } });
});

test('what was written a moment ago is there on coming back, and when the app leaves', async () => {
  save('tea', { text: 'Hello' });
  expect(await get('tea')).toEqual({ text: 'Hello' });
  save('tea', { text: 'Hello you' });
  notificationEventBus.trigger('APP_MOVED_TO_BACKGROUND');
  await pass(0);
  expect(await kept()).toEqual({ tea: { text: 'Hello you' } });
});

test('a sent text goes, what is written after it stays', async () => {
  save('cake', { text: 'Yum' });
  await pass(1000);
  save('tea', { text: 'Sent' });
  void clear('tea');
  save('tea', { text: 'Next' });
  await pass(2000);
  expect(await kept()).toEqual({ cake: { text: 'Yum' }, tea: { text: 'Next' } });
  await clear('tea');
  await clear('nothing');
  expect(await kept()).toEqual({ cake: { text: 'Yum' } });
});

test('nobody finds the text of whoever signed out before', async () => {
  save('tea', { text: 'Private' });
  mockMember.oauthId = 'bea';
  await pass(1000);
  expect(await get('tea')).toBeUndefined();
});

test('drafts that can’t be read count as none, and the next one is kept', async () => {
  await deviceStore.setItem('UNSENT_MESSAGES', '{"tea"');
  expect(await get('tea')).toBeUndefined();
  save('tea', { text: 'Hello' });
  expect(await get('tea')).toEqual({ text: 'Hello' });
});
