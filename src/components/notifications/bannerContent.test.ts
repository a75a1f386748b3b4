/*
 * Feeds push payloads to `getBannerContent` and compares the text and image it picks. Two builders
 * supply the common parts of chat messages and mentions, so each case spells out only what decides
 * its result. The device module is imported as a namespace so that one test can replace its
 * `isAndroid`.
 */
import * as device from '@/resources/device';
import type { InAppNotificationPayload } from '@/services/push/types';
import { getBannerContent } from './bannerContent';

type Payload = InAppNotificationPayload['payload'];

/**
 * "Hi!" should never come out, because a chat banner is built from the sender's name.
 */
const chat = (payload: Payload) => ({ type: 'new_message', message: 'Hi!', payload });
/**
 * The spread comes last, so a case can override these defaults. June is the fallback for a post
 * without an actor.
 */
const mention = (payload: Payload) => ({
  type: 'mention',
  message: 'You were mentioned',
  payload: {
    senderDispName: 'June',
    senderPicUrl: 'june.png',
    feedName: 'Newly diagnosed',
    ...payload,
  },
});
const mentionInGroup = 'June mentioned you in Newly diagnosed! Check it out!';

// Each row holds a name, the request and the expected text and image. In the comment case, the
// empty `reaction` is still truthy, so the post's id is read from `object`: "1" equals the open
// thread, although the activity itself is "2".
test.each([
  [
    'a message, with its sender’s image',
    chat({ sender: { name: 'Ann', profile_url: 'ann.png' } }),
    ['New message from Ann', 'ann.png'],
  ],
  [
    'a message in the other format, without that image',
    chat({ _sender: { name: 'Ann' }, senderProfileImageUrl: 'other.png' }),
    ['New message from Ann', 'other.png'],
  ],
  ['a mention without its post', mention({}), ['You were mentioned', 'june.png']],
  [
    'a mention outside of the thread on screen',
    mention({ activity: { id: '1' } }),
    [mentionInGroup, 'june.png'],
  ],
  [
    'a mention in the thread on screen',
    mention({ activity: { id: '1' }, currentThread: { id: '1' } }),
    ['June mentioned you!', 'june.png'],
  ],
  [
    'a mention in a comment of that thread',
    mention({
      activity: { id: '2', reaction: {}, object: { id: '1' } },
      currentThread: { id: '1' },
    }),
    ['June mentioned you!', 'june.png'],
  ],
  [
    'a mention with the author in its post',
    mention({ activity: { id: '1', actor: { data: { name: 'Bea', profileImage: 'bea.png' } } } }),
    ['Bea mentioned you in Newly diagnosed! Check it out!', 'bea.png'],
  ],
  [
    'any other notification, with its own text',
    { type: 'new_match', message: 'Meet Ann', payload: { senderProfileImageUrl: 'ann.png' } },
    ['Meet Ann', 'ann.png'],
  ],
])('returns the text and image of %s', (_name, request, [message, imageUrl]) => {
  expect(getBannerContent(request)).toEqual({ message, imageUrl });
});

test('returns null without a text, or without the sender of a message', () => {
  // A chat message without `sender` or `_sender` gives null even though it has a text.
  expect(getBannerContent(chat({}))).toBeNull();
  expect(getBannerContent({ type: 'new_match', message: null })).toBeNull();
});

test('parses the post of a mention, which is a JSON string on Android', () => {
  jest.replaceProperty(device, 'isAndroid', true as never);
  // The cast passes a string where the type wants an object. Bea's name proves that it was parsed:
  // a raw string has no `actor`, and the text would name June.
  const activity = JSON.stringify({ id: '1', actor: { data: { name: 'Bea' } } }) as never;
  const { message } = getBannerContent(mention({ activity })) ?? {};
  expect(message).toBe('Bea mentioned you in Newly diagnosed! Check it out!');
});
