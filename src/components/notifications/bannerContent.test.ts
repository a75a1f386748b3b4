import type { InAppNotificationPayload } from '@/services/push/types';
import { bannerContent } from './bannerContent';

type Payload = InAppNotificationPayload['payload'];

const chat = (payload: Payload) => ({ type: 'new_message', message: 'Hi!', payload });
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
const elsewhere = 'June mentioned you in Newly diagnosed! Check it out!';

test.each([
  [
    'a message with the picture of its sender',
    chat({ sender: { name: 'Ann', profile_url: 'ann.png' } }),
    ['New message from Ann', 'ann.png'],
  ],
  [
    'a message in the other spelling, without that picture',
    chat({ _sender: { name: 'Ann' }, senderProfileImageUrl: 'other.png' }),
    ['New message from Ann', 'other.png'],
  ],
  ['a mention without its post', mention({}), ['You were mentioned', 'june.png']],
  ['a mention somewhere else', mention({ activity: { id: '1' } }), [elsewhere, 'june.png']],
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
    'a mention whose post knows its author',
    mention({ activity: { id: '1', actor: { data: { name: 'Bea', profileImage: 'bea.png' } } } }),
    ['Bea mentioned you in Newly diagnosed! Check it out!', 'bea.png'],
  ],
  [
    'anything else with its own words',
    { type: 'new_match', message: 'Meet Ann', payload: { senderProfileImageUrl: 'ann.png' } },
    ['Meet Ann', 'ann.png'],
  ],
])('%s', (_name, request, [message, picture]) => {
  expect(bannerContent(request)).toEqual({ message, picture });
});

test('there is no banner without a text or without the sender of a message', () => {
  expect(bannerContent(chat({}))).toBeNull();
  expect(bannerContent({ type: 'new_match', message: null })).toBeNull();
});
