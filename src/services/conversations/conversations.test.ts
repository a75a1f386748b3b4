import { ChatError, chatErrorCodes, type ChatListener } from '@/platform/chat';
import { notificationEventBus } from '@/platform/eventBus';
import { deleteConversation } from '@/services/chat/deleteConversation';
import { actions, appStore, member, setAppStore } from '@/services/session/appStore';
import { createAppStore, type GroupChannel } from '@/store';
import { listStatus, markAsRead, refreshConversations } from './conversations';
import { learnNames } from './learnNames';
import { withMarks } from './marks';
import { watchConversations } from './watchConversations';

const mockClient = {
  connectionState: 'OPEN',
  getChannels: jest.fn<Promise<GroupChannel[]>, []>(),
  leaveChannel: jest.fn(async () => {}),
  hideChannel: jest.fn<Promise<void>, [string]>(),
  markAsRead: jest.fn(async (_url: string) => {}),
  reconnect: jest.fn(() => true),
  listen: jest.fn<() => void, [ChatListener]>(() => () => {}),
  addConnectionHandler: () => {},
  removeConnectionHandler: () => {},
};
jest.mock('@/platform/chat', () => ({
  ...jest.requireActual('@/platform/chat/types'),
  chatClient: () => mockClient,
}));
jest.mock('@/services/push/PushNotificationService', () => ({
  PushNotificationService: { setBadgeCount: () => {} },
}));

const me = { userId: 'me' };
const withMember = (userId: string, fields: Partial<GroupChannel> = {}): GroupChannel => ({
  url: userId,
  members: [me, { userId, isActive: true }],
  ...fields,
});
const urls = () => member().messages.map(({ url }) => url);
/** The next answer, when the test lets it come. */
function answerLater() {
  let answer!: (channels: GroupChannel[]) => void;
  mockClient.getChannels.mockReturnValueOnce(new Promise((resolve) => void (answer = resolve)));
  return (...channels: GroupChannel[]) => answer(channels);
}

beforeEach(async () => {
  jest.spyOn(console, 'log').mockImplementation();
  const { store, restored } = createAppStore();
  await restored;
  setAppStore(store);
  await actions().setUserProfile({ oauthId: 'me' });
  mockClient.getChannels.mockReset();
  listStatus.set('loading');
});

test.each([
  ['{"matchRequestFrom":"me"}', { matchRequestSent: true, isMatchRequest: false }],
  ['{"matchRequestFrom":"ann"}', { matchRequestSent: false, isMatchRequest: true }],
  ['', { matchRequestSent: false, isMatchRequest: false }],
  ['no JSON', { matchRequestSent: false, isMatchRequest: false }],
])('a conversation whose data are %j', (data, marks) => {
  expect(withMarks(withMember('ann', { data }), { oauthId: 'me' })).toMatchObject(marks);
});

test('a request of somebody who has left is shown once more, and left', async () => {
  const data = '{"matchRequestFrom":"ann"}';
  const [left, silent] = [
    { url: 'a', members: [me], data },
    { url: 'b', members: [me] },
  ];
  mockClient.getChannels.mockResolvedValueOnce([left, silent]);
  await refreshConversations();
  expect(member().messages).toMatchObject([{ userIsDeleted: true }, { userIsDeleted: true }]);
  expect(mockClient.leaveChannel.mock.calls).toEqual([['a']]);
});

test('what is deleted while the list is on its way stays away, and what is new comes', async () => {
  const [ann, bea, cleo] = ['ann', 'bea', 'cleo'].map((id) => withMember(id)) as [
    GroupChannel,
    GroupChannel,
    GroupChannel,
  ];
  actions().setMessages([ann, bea]);
  const answer = answerLater();
  const done = refreshConversations();
  actions().deleteMessage(ann);
  answer(cleo, ann, bea);
  await done;
  expect(urls()).toEqual(['cleo', 'bea']);
});

test.each([
  [new ChatError('No such conversation', chatErrorCodes.channelGone), []],
  [new ChatError('Out of order', 500), ['ann']],
])('a conversation is deleted unless the service still has it: %s', async (failure, left) => {
  const ann = withMember('ann');
  actions().setMessages([ann]);
  mockClient.hideChannel.mockRejectedValueOnce(failure);
  await deleteConversation(ann).catch(() => {});
  expect(urls()).toEqual(left);
});

test('who asks while a list is on its way gets a newer one', async () => {
  const answer = answerLater();
  mockClient.getChannels.mockResolvedValueOnce([withMember('bea')]);
  const done = refreshConversations();
  expect(refreshConversations()).toBe(done);
  answer(withMember('ann'));
  await done;
  expect(urls()).toEqual(['bea']);
});

test('a list from before a conversation was read doesn’t call it unread', async () => {
  const answer = answerLater();
  mockClient.getChannels.mockResolvedValueOnce([withMember('ann', { unreadMessageCount: 0 })]);
  const done = refreshConversations();
  await markAsRead('ann', 1);
  answer(withMember('ann', { unreadMessageCount: 1 }));
  await done;
  expect(member().messages).toMatchObject([{ unreadMessageCount: 0 }]);
});

test('what the service didn’t hear was read counts as read, and is told again', async () => {
  const ann = (messageId: number, unreadMessageCount: number) =>
    withMember('ann', { unreadMessageCount, lastMessage: { messageId } as never });
  const unread = async (...answer: Parameters<typeof ann>) => {
    mockClient.getChannels.mockResolvedValueOnce([ann(...answer)]);
    await refreshConversations();
    return member().messages[0]?.unreadMessageCount;
  };
  actions().setMessages([ann(7, 1)]);
  mockClient.markAsRead.mockClear().mockRejectedValueOnce(new Error('Out of order'));
  await expect(markAsRead('ann', 7)).rejects.toThrow('Out of order');
  expect(await unread(7, 1)).toBe(0);
  expect(mockClient.markAsRead).toHaveBeenCalledTimes(2);
  expect(await unread(8, 2)).toBe(2); // nobody has seen that one
  expect(mockClient.markAsRead).toHaveBeenCalledTimes(2);
});

test('a list that comes after the member has left belongs to nobody', async () => {
  const answer = answerLater();
  const done = refreshConversations();
  appStore().dispatch({ type: 'USER_LOGOUT' });
  answer(withMember('ann'));
  await done;
  expect(urls()).toEqual([]);
});

test('a failed load keeps what is known', async () => {
  actions().setMessages([withMember('ann')]);
  mockClient.getChannels.mockRejectedValueOnce(new Error('Out of order'));
  await expect(refreshConversations()).rejects.toThrow('Out of order');
  expect(urls()).toEqual(['ann']);
  expect(listStatus.get()).toBe('failed');
});

test('a record that can’t be read keeps no other name away', async () => {
  const read = jest.spyOn(actions(), 'fetchUserProfile').mockImplementation(async (id) => {
    if (id === 'ann') throw new Error('Out of order');
    return { displayName: `${id}’s own name` };
  });
  actions().setMessages([withMember('ann'), withMember('bea')]);
  const failed = new Set<string>();
  await learnNames(failed);
  await learnNames(failed); // the list has changed
  expect(read).toHaveBeenCalledTimes(2);
  expect(member().messages.map(({ named }) => named?.name)).toEqual([undefined, 'bea’s own name']);
});

test('the badge counts conversations with something new, and follows what happens to them', async () => {
  const counts: number[] = [];
  const onCount = (count: number) => void counts.push(count);
  notificationEventBus.on('EVENT_UPDATE_TAB_BAR_UNREAD_COUNT', onCount);
  const unread = [5, 1, 0];
  mockClient.getChannels.mockImplementation(async () =>
    ['ann', 'bea', 'cleo'].map((id, index) =>
      withMember(id, { unreadMessageCount: unread[index] }),
    ),
  );
  const settled = () => new Promise((resolve) => setTimeout(resolve, 0));
  const end = watchConversations();
  await settled();
  expect(counts.at(-1)).toBe(2);

  unread[2] = 1;
  mockClient.listen.mock.lastCall![0].onMessageReceived?.('cleo', {} as never);
  await settled();
  expect(counts.at(-1)).toBe(3);

  await actions().setUserProfile({ blockedUserIds: ['ann'] }); // from a post, say
  expect(counts.at(-1)).toBe(2);

  await actions().setCurrentChatChannel(withMember('bea'));
  unread[1] = 0;
  await actions().setCurrentChatChannel(null);
  await settled();
  expect(counts.at(-1)).toBe(1);
  end();
  notificationEventBus.off('EVENT_UPDATE_TAB_BAR_UNREAD_COUNT', onCount);
});
