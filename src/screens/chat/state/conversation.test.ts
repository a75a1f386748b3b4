import type { ChatMessage } from '@/store';
import {
  emptyConversation,
  withNewest,
  withOlder,
  withReceived,
  withSent,
  type Conversation,
} from './conversation';

const minute = 60_000;
const noon = new Date(2026, 2, 4, 12).getTime();
/** Ids count the minutes from noon. */
const message = (messageId: number): ChatMessage => ({
  messageId,
  messageType: 'user',
  createdAt: noon + messageId * minute,
  channelUrl: 'a',
});
const page = (ids: number[], hasMore = true) => ({ messages: ids.map(message), hasMore });
const opened = (...ids: number[]) => withOlder(emptyConversation, page(ids));
const idsOf = ({ messages }: Conversation) => messages.map(({ messageId }) => messageId);
const drawn = ({ messages, dated }: Conversation) =>
  messages.flatMap(({ messageId: id }) => (dated.has(id) ? [`date of ${id}`, id] : [id]));

const day = 24 * 60;

test('a date stands above the first message of a day, also where two pages meet', () => {
  const state = withOlder(opened(1, 2, day), page([-day - 1, -day]));
  expect(drawn(state)).toEqual([-day - 1, -day, 'date of 1', 1, 2, `date of ${day}`, day]);
});

test.each([
  ['sent after an hour', withSent, 61, [1, 'date of 62', 62]],
  ['sent within the hour', withSent, 59, [1, 60]],
  ['received', withReceived, 61, [1, 62]],
])('a message %s', (_case, add, later, rows) => {
  expect(drawn(add(opened(1), message(1 + later)))).toEqual(rows);
});

test('what comes twice is there once, in its place', () => {
  const sent = withSent(opened(1, 2), message(4));
  expect(idsOf(withReceived(withReceived(sent, message(4)), message(3)))).toEqual([1, 2, 3, 4]);
});

test.each([
  ['a few were missed: the older ones stay', [3, 4, 5], true, [1, 2, 3, 4, 5]],
  ['more were missed than a page holds: the list begins anew', [7, 8], true, [7, 8]],
  ['nothing was known to the service before', [7, 8], false, [1, 2, 3, 7, 8]],
])('%s', (_case, newest, hasMore, expected) => {
  const state = withNewest({ ...opened(1, 2, 3), hasOlder: false }, page(newest, hasMore));
  expect(idsOf(state)).toEqual(expected);
  expect(state.hasOlder).toBe(expected[0] === 7);
});
