/*
 * Feeds pushes in the formats of the different senders and platforms to `normalizeNotification`
 * and compares the common format that comes out. A second part checks how `getNotificationSource`
 * picks a sender from the parts of a push.
 */
import type { PushEnvelope } from '@/platform/push';
import * as device from '@/resources/device';
import { getNotificationSource, normalizeNotification } from './normalizeNotification';

// Copies the module into a plain object, so that a test can replace `isAndroid` on it.
jest.mock('@/resources/device', () => ({
  ...jest.requireActual('@/resources/device'),
  __esModule: true,
}));
afterEach(() => jest.restoreAllMocks());

const sendbird = { channel: { channel_url: 'c', name: 'June' } };
const type = 'match_request';
/**
 * The expected type is `new_message` whatever type the push itself names, and missing text becomes
 * null.
 */
const fromChat = (title: string | null, message: string | null) => ({
  data: { sendbird, type: 'new_message', title, message },
});
/**
 * `deeplink` is not among the back end's types, unlike `deeplink_notification`, so this push comes
 * back unchanged.
 */
const unknown = { data: { type: 'deeplink', title: 'Hi' } };
const marketing = { data: { itbl: { campaignId: 1 } }, foreground: true };
const empty = { title: 'Hi' };

// In back-end pushes on iOS, the body of an alert object wins: 'C' replaces both 'A' and 'B'. An
// alert that is a plain string is ignored, and the missing title falls back to the message 'B'.
test.each<[string, PushEnvelope | null, unknown]>([
  ['no push', null, null],
  [
    'a chat push on iOS, ignoring its other data',
    { _data: { sendbird, type }, _alert: 'Hi', data: { type } },
    fromChat('Hi', 'Hi'),
  ],
  ['a chat push on iOS without text', { _data: { sendbird } }, fromChat(null, null)],
  [
    'a back-end push on iOS',
    { _data: { type, title: 'A', message: 'B' }, _alert: { body: 'C' } },
    { data: { kindrel: { type, title: 'A', message: 'B' }, type, title: 'C', message: 'C' } },
  ],
  [
    'a back-end push on iOS with a plain string as alert, preferring its data',
    { _data: { type, message: 'B' }, _alert: 'C' },
    { data: { kindrel: { type, message: 'B' }, type, title: 'B', message: 'B' } },
  ],
  [
    'a chat push with data',
    { data: { sendbird, type, title: 'A' }, message: 'B' },
    fromChat('A', 'B'),
  ],
  [
    'a back-end push with data',
    { data: { type, message: 'B' } },
    { data: { kindrel: { type, message: 'B' }, type, title: 'B', message: 'B' } },
  ],
  ['an unknown type', unknown, unknown],
  ['a marketing push', marketing, marketing],
  ['a chat push without data', { sendbird, title: 'A', message: 'B' }, fromChat('A', 'B')],
  ['an unknown format', empty, empty],
])('normalizes %s', (_name, envelope, normalized) => {
  expect(normalizeNotification(envelope)).toEqual(normalized);
});

test('parses the chat part, which is a JSON string on Android', () => {
  const envelope = { data: { sendbird: JSON.stringify(sendbird), title: 'A', message: 'B' } };
  // Replaced for this test only: `afterEach` restores it, so the rows above don't depend on the
  // order of the tests.
  jest.replaceProperty(device, 'isAndroid', true as never);
  expect(normalizeNotification(envelope as never)).toEqual(fromChat('A', 'B'));
});

// The first row has all three parts, which pins the order of the checks. The last has only a type,
// which isn't enough to tell the sender.
test.each([
  [{ sendbird, itbl: {}, kindrel: {} }, 'sendbird'],
  [{ itbl: {}, kindrel: {} }, 'iterable'],
  [{ kindrel: {} }, 'kindrel'],
  [{ type }, ''],
])('identifies the sender of %j as "%s"', (data, source) => {
  expect(getNotificationSource({ data })).toBe(source);
});
