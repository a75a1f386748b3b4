/*
 * Checks that a store ends up with all messages after a lost connection, although the first
 * request for the missed ones fails.
 */
import { chatClient } from '@/platform/chat';
import type { ChatMessage } from '@/store';
import { ConversationStore } from './ConversationStore';

const createMessage = (messageId: number): ChatMessage => ({
  messageId,
  messageType: 'user',
  message: `${messageId}`,
  createdAt: messageId,
  channelUrl: 'a',
});

test.each([
  ['the connection is lost again while loading', 'again'],
  ['loading fails, and another message arrives', 'message'],
])('loads missed messages even if %s', async (_, event) => {
  const storedMessages = [createMessage(1)];
  const getMessages = jest
    .spyOn(chatClient(), 'getMessages')
    .mockImplementation(async () => ({ messages: [...storedMessages], hasMore: false }));
  const store = new ConversationStore('a');
  store.enter(() => {});
  await store.loadOlder();

  // Only the next request fails. Later ones use the implementation above, which copies the list as
  // it is by then.
  getMessages.mockRejectedValueOnce(new Error('No connection'));
  storedMessages.push(createMessage(2));
  store.loadMissed();
  // The second call finds `mayHaveMissed` already set, so it loads once more after the pending
  // request.
  if (event === 'again') store.loadMissed();
  else {
    await new Promise(setImmediate);
    storedMessages.push(createMessage(3));
    // The failed load left `mayHaveMissed` set, so receiving 3 also triggers the load that brings
    // 2.
    store.receive(createMessage(3));
  }
  await new Promise(setImmediate);
  expect(store.getState().messages).toEqual(storedMessages);
});
