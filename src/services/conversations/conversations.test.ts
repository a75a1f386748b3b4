/*
 * Runs the conversation services on an app store from createAppStore and a fake chat client, whose
 * getChannels supplies the lists. Several tests hold a response back with delayResponse, change
 * the state in the meantime and then release it, to check that an outdated list doesn't undo the
 * change. Queued responses are used up in the order of the requests, so they must be queued before
 * the refresh starts. The client is shared by the tests, but the store is new for each.
 */
import { ChatError, chatErrorCodes, type ChatListener } from '@/platform/chat';
import { notificationEventBus } from '@/platform/eventBus';
import { deleteConversation } from '@/services/chat/deleteConversation';
import { actions, appStore, member, setAppStore } from '@/services/session/appStore';
import { createAppStore, type GroupChannel } from '@/store';
import { conversationsStatus, markAsRead, refreshConversations } from './conversations';
import { loadPartnerNames } from './loadPartnerNames';
import { withListFlags } from './listFlags';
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
// Takes the error class and codes from the types module, so the services can recognize a
// ChatError. mockClient is only read when chatClient is called, since it may have no value yet
// when the factory runs.
jest.mock('@/platform/chat', () => ({
  ...jest.requireActual('@/platform/chat/types'),
  chatClient: () => mockClient,
}));
jest.mock('@/services/push/PushNotificationService', () => ({
  PushNotificationService: { setBadgeCount: () => {} },
}));

const me = { userId: 'me' };
/**
 * Uses the partner's id as the conversation's url too, so that the lists of urls below read as
 * lists of members.
 */
const withMember = (userId: string, fields: Partial<GroupChannel> = {}): GroupChannel => ({
  url: userId,
  members: [me, { userId, isActive: true }],
  ...fields,
});
const urls = () => member().messages.map(({ url }) => url);
/** Delays the next response. Returns a function that sends it. */
function delayResponse() {
  let respond!: (channels: GroupChannel[]) => void;
  // The promise runs its function at once, so respond is set before delayResponse returns. Only
  // the next request is held back; later ones get whatever is queued after it.
  mockClient.getChannels.mockReturnValueOnce(new Promise((resolve) => void (respond = resolve)));
  return (...channels: GroupChannel[]) => respond(channels);
}

beforeEach(async () => {
  jest.spyOn(console, 'log').mockImplementation();
  const { store, restored } = createAppStore();
  // Waits for the saved state, so that restoring it can't replace what the test sets.
  await restored;
  setAppStore(store);
  await actions().setUserProfile({ oauthId: 'me' });
  // Also drops unused queued responses and an implementation set by an earlier test. The client's
  // other mocks are not reset here.
  mockClient.getChannels.mockReset();
  conversationsStatus.set('loading');
});

// A request from the member counts as sent, one from somebody else as received. Empty or
// unreadable data gives neither, and doesn't throw.
test.each([
  ['{"matchRequestFrom":"me"}', { matchRequestSent: true, isMatchRequest: false }],
  ['{"matchRequestFrom":"ann"}', { matchRequestSent: false, isMatchRequest: true }],
  ['', { matchRequestSent: false, isMatchRequest: false }],
  ['no JSON', { matchRequestSent: false, isMatchRequest: false }],
])('withMarks parses the data %j', (data, marks) => {
  expect(withListFlags(withMember('ann', { data }), { oauthId: 'me' })).toMatchObject(marks);
});

test('shows a match request of a deleted member one last time, and leaves the conversation', async () => {
  const data = '{"matchRequestFrom":"ann"}';
  // Both lists of members contain only the member, which marks the partner as deleted. Only the
  // conversation with a match request is left, so the other one's url must not appear in the
  // calls.
  const [withRequest, withoutRequest] = [
    { url: 'a', members: [me], data },
    { url: 'b', members: [me] },
  ];
  mockClient.getChannels.mockResolvedValueOnce([withRequest, withoutRequest]);
  await refreshConversations();
  expect(member().messages).toMatchObject([{ userIsDeleted: true }, { userIsDeleted: true }]);
  expect(mockClient.leaveChannel.mock.calls).toEqual([['a']]);
});

test('a response keeps conversations deleted that were deleted during the request, and adds new ones', async () => {
  const [ann, bea, cleo] = ['ann', 'bea', 'cleo'].map((id) => withMember(id)) as [
    GroupChannel,
    GroupChannel,
    GroupChannel,
  ];
  actions().setMessages([ann, bea]);
  const respond = delayResponse();
  const done = refreshConversations();
  // Happens between request and response. The response still contains ann, who must stay out,
  // while cleo is new and comes first as in the response.
  actions().deleteMessage(ann);
  respond(cleo, ann, bea);
  await done;
  expect(urls()).toEqual(['cleo', 'bea']);
});

test.each([
  [new ChatError('No such conversation', chatErrorCodes.channelGone), []],
  [new ChatError('Out of order', 500), ['ann']],
])(
  'a deletion that fails with "%s" is undone only if the conversation exists',
  async (failure, remaining) => {
    const ann = withMember('ann');
    actions().setMessages([ann]);
    mockClient.hideChannel.mockRejectedValueOnce(failure);
    // The rejection is ignored, because only the list matters here: empty if the conversation is
    // gone, restored after another error.
    await deleteConversation(ann).catch(() => {});
    expect(urls()).toEqual(remaining);
  },
);

test('loads the list again if a refresh is requested while it is loading', async () => {
  const respond = delayResponse();
  mockClient.getChannels.mockResolvedValueOnce([withMember('bea')]);
  const done = refreshConversations();
  // The second call joins the first one's promise, which settles only after the repeated request.
  // So the result is bea from the second response, and ann from the first is gone.
  expect(refreshConversations()).toBe(done);
  respond(withMember('ann'));
  await done;
  expect(urls()).toEqual(['bea']);
});

test('a response from before a conversation was read does not mark it as unread', async () => {
  const respond = delayResponse();
  mockClient.getChannels.mockResolvedValueOnce([withMember('ann', { unreadMessageCount: 0 })]);
  const done = refreshConversations();
  await markAsRead('ann', 1);
  // This list dates from before the conversation was read and still counts 1 unread message. The
  // queued response with 0 is there for a repeated request.
  respond(withMember('ann', { unreadMessageCount: 1 }));
  await done;
  expect(member().messages).toMatchObject([{ unreadMessageCount: 0 }]);
});

test('marks a conversation as read again if the first request failed', async () => {
  const ann = (messageId: number, unreadMessageCount: number) =>
    withMember('ann', { unreadMessageCount, lastMessage: { messageId } as never });
  const unread = async (...args: Parameters<typeof ann>) => {
    mockClient.getChannels.mockResolvedValueOnce([ann(...args)]);
    await refreshConversations();
    return member().messages[0]?.unreadMessageCount;
  };
  actions().setMessages([ann(7, 1)]);
  // Clears the calls of earlier tests, since they are counted below.
  mockClient.markAsRead.mockClear().mockRejectedValueOnce(new Error('Out of order'));
  await expect(markAsRead('ann', 7)).rejects.toThrow('Out of order');
  // Message 7 was already read here, so it shows as read although the service still counts it, and
  // the refresh sends the failed request again.
  expect(await unread(7, 1)).toBe(0);
  expect(mockClient.markAsRead).toHaveBeenCalledTimes(2);
  // Message 8 is newer than the one that was read, so the service's count stands and no third
  // request is sent.
  expect(await unread(8, 2)).toBe(2); // with a new message
  expect(mockClient.markAsRead).toHaveBeenCalledTimes(2);
});

test('ignores a response that arrives after sign-out', async () => {
  const respond = delayResponse();
  const done = refreshConversations();
  // The response comes after the sign-out and must not put conversations into the emptied list.
  // The refresh still resolves.
  appStore().dispatch({ type: 'USER_LOGOUT' });
  respond(withMember('ann'));
  await done;
  expect(urls()).toEqual([]);
});

test('keeps the conversations when a reload fails', async () => {
  actions().setMessages([withMember('ann')]);
  mockClient.getChannels.mockRejectedValueOnce(new Error('Out of order'));
  await expect(refreshConversations()).rejects.toThrow('Out of order');
  expect(urls()).toEqual(['ann']);
  expect(conversationsStatus.get()).toBe('failed');
});

test('loads the other names if one profile can’t be loaded', async () => {
  const read = jest.spyOn(actions(), 'fetchUserProfile').mockImplementation(async (id) => {
    if (id === 'ann') throw new Error('Out of order');
    return { displayName: `${id}’s own name` };
  });
  actions().setMessages([withMember('ann'), withMember('bea')]);
  // Shared by both calls, so that ann's failed profile isn't requested again. Bea has her name by
  // then, which leaves two requests in all.
  const failed = new Set<string>();
  await loadPartnerNames(failed);
  await loadPartnerNames(failed); // as after a change of the list
  expect(read).toHaveBeenCalledTimes(2);
  expect(member().messages.map(({ named }) => named?.name)).toEqual([undefined, 'bea’s own name']);
});

test('the badge counts unread conversations, and follows changes', async () => {
  const badgeCounts: number[] = [];
  const onCount = (count: number) => void badgeCounts.push(count);
  notificationEventBus.on('EVENT_UPDATE_TAB_BAR_UNREAD_COUNT', onCount);
  const unread = [5, 1, 0];
  // Reads the array anew for each request, so changing a number below changes the next response.
  mockClient.getChannels.mockImplementation(async () =>
    ['ann', 'bea', 'cleo'].map((id, index) =>
      withMember(id, { unreadMessageCount: unread[index] }),
    ),
  );
  // The timer fires after the promise callbacks that are already waiting, so mocked requests have
  // been handled by then.
  const flushPromises = () => new Promise((resolve) => setTimeout(resolve, 0));
  const stopWatching = watchConversations();
  await flushPromises();
  // Counts conversations, not messages: 5, 1 and 0 unread messages make 2.
  expect(badgeCounts.at(-1)).toBe(2);

  unread[2] = 1;
  // Calls the listener that watchConversations registered last, as if a message for cleo had
  // arrived.
  mockClient.listen.mock.lastCall![0].onMessageReceived?.('cleo', {} as never);
  await flushPromises();
  expect(badgeCounts.at(-1)).toBe(3);

  await actions().setUserProfile({ blockedUserIds: ['ann'] }); // for example from a post
  // Checked without flushing promises: blocking ann must lower the badge without a new list from
  // the service.
  expect(badgeCounts.at(-1)).toBe(2);

  await actions().setCurrentChatChannel(withMember('bea'));
  unread[1] = 0;
  await actions().setCurrentChatChannel(null);
  await flushPromises();
  // Only cleo is left: ann is still blocked, and bea has no unread messages after her conversation
  // was open.
  expect(badgeCounts.at(-1)).toBe(1);
  stopWatching();
  notificationEventBus.off('EVENT_UPDATE_TAB_BAR_UNREAD_COUNT', onCount);
});
