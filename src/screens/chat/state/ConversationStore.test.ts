import { chatClient } from '@/platform/chat';
import type { ChatMessage } from '@/store';
import { ConversationStore } from './ConversationStore';

const message = (messageId: number): ChatMessage => ({
  messageId,
  messageType: 'user',
  message: `${messageId}`,
  createdAt: messageId,
  channelUrl: 'a',
});

test.each([
  ['a second time while it is read what was missed', 'again'],
  ['once, and the reading fails before another message comes', 'message'],
])('what was missed is there when the line was lost %s', async (_, event) => {
  const service = [message(1)];
  const getMessages = jest
    .spyOn(chatClient(), 'getMessages')
    .mockImplementation(async () => ({ messages: [...service], hasMore: false }));
  const store = new ConversationStore('a');
  store.enter(() => {});
  await store.loadOlder();

  getMessages.mockRejectedValueOnce(new Error('No connection'));
  service.push(message(2));
  store.catchUp();
  if (event === 'again') store.catchUp();
  else {
    await new Promise(setImmediate);
    service.push(message(3));
    store.receive(message(3));
  }
  await new Promise(setImmediate);
  expect(store.getState().messages).toEqual(service);
});
