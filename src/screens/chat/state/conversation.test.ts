/*
 * Checks the functions that derive a conversation's next state: where dates appear, how duplicates
 * are merged, and when the newest page replaces the known messages. The helpers build messages
 * from ids alone, and the id also sets the time, so the expected lists are plain numbers.
 */
import type { ChatMessage } from '@/store';
import {
  emptyConversation,
  withNewest,
  withOlder,
  withReceived,
  withSent,
  type ConversationState,
} from './conversation';

const MINUTE_MS = 60_000;
/**
 * Noon leaves room on both sides: ids close to 0 fall on the same local day, `-DAY` and `DAY` on
 * the days before and after.
 */
const noon = new Date(2026, 2, 4, 12).getTime();
/** Creates a message. Its id is also its time, in minutes after noon. */
const createMessage = (messageId: number): ChatMessage => ({
  messageId,
  messageType: 'user',
  createdAt: noon + messageId * MINUTE_MS,
  channelUrl: 'a',
});
const createPage = (ids: number[], hasMore = true) => ({
  messages: ids.map(createMessage),
  hasMore,
});
const createConversation = (...ids: number[]) => withOlder(emptyConversation, createPage(ids));
const getIds = ({ messages }: ConversationState) => messages.map(({ messageId }) => messageId);
const getRows = ({ messages, datedIds }: ConversationState) =>
  messages.flatMap(({ messageId: id }) => (datedIds.has(id) ? [`date of ${id}`, id] : [id]));

const DAY = 24 * 60;

// The first page dates only `DAY`, because 1 has no message before it to compare with. Once the
// older page is merged, 1 follows `-DAY` and gets a date too.
test('shows a date above the first message of a day, also between two pages', () => {
  const state = withOlder(createConversation(1, 2, DAY), createPage([-DAY - 1, -DAY]));
  expect(getRows(state)).toEqual([-DAY - 1, -DAY, 'date of 1', 1, 2, `date of ${DAY}`, DAY]);
});

// A pause of 61 minutes is 3,660,000 ms, above the limit of 3,600,000; 59 minutes are 3,540,000.
test.each([
  ['sent after more than an hour, with a date', withSent, 61, [1, 'date of 62', 62]],
  ['sent within an hour, without a date', withSent, 59, [1, 60]],
  ['received after more than an hour, without a date', withReceived, 61, [1, 62]],
])('shows a message %s', (_case, add, later, rows) => {
  expect(getRows(add(createConversation(1), createMessage(1 + later)))).toEqual(rows);
});

test('lists a message that arrives twice only once', () => {
  const sent = withSent(createConversation(1, 2), createMessage(4));
  expect(getIds(withReceived(withReceived(sent, createMessage(4)), createMessage(3)))).toEqual([
    1, 2, 3, 4,
  ]);
});

// The page 3, 4, 5 shares id 3 with the known messages. The page 7, 8 shares none, so `hasMore`
// decides whether there may be a gap.
test.each([
  ['keeps the older messages if a few were missed', [3, 4, 5], true, [1, 2, 3, 4, 5]],
  ['replaces all messages if more than a page was missed', [7, 8], true, [7, 8]],
  ['keeps the older messages if there are no more pages', [7, 8], false, [1, 2, 3, 7, 8]],
])('after a lost connection, %s', (_case, newest, hasMore, expected) => {
  // Starting with `hasOlder: false` reveals which path ran: merging keeps it, replacing takes
  // `hasMore` from the page.
  const state = withNewest(
    { ...createConversation(1, 2, 3), hasOlder: false },
    createPage(newest, hasMore),
  );
  expect(getIds(state)).toEqual(expected);
  expect(state.hasOlder).toBe(expected[0] === 7);
});
