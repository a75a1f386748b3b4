/*
 * Runs `deleteConversationsWith` against a real store and a mocked `hideChannel` request. Each
 * case fills the list and the open channel, then checks which conversations remain and which were
 * requested.
 */
import { chatClient } from '@/platform/chat';
import { actions, member, setAppStore } from '@/services/session/appStore';
import { createAppStore } from '@/store';
import { deleteConversationsWith } from './deleteConversationsWith';

const hideChannel = jest.spyOn(chatClient(), 'hideChannel').mockResolvedValue();
const channelWith = (userId: string) => ({ url: userId, members: [{ userId: 'me' }, { userId }] });

// In the first case 'ann' is both listed and open, yet one request is expected, since channels are
// collected by URL.
test.each([
  ['listed and open', ['ann', 'bea'], 'ann', ['ann']],
  ['listed, while another is open', ['ann', 'bea'], 'bea', ['ann']],
  ['open and not listed yet', ['bea'], 'ann', ['ann']],
  ['missing', ['bea'], null, []],
])(
  'deletes the conversation with a blocked member if it is %s',
  async (_, listed, open, hidden) => {
    const { store, restored } = createAppStore();
    await restored;
    setAppStore(store);
    await actions().setUserProfile({ oauthId: 'me' });
    actions().setMessages(listed.map(channelWith));
    await actions().setCurrentChatChannel(open ? channelWith(open) : null);

    hideChannel.mockClear();
    deleteConversationsWith('ann');
    // Nothing is awaited before these checks, so the removal and the request must both start
    // synchronously.
    expect(member().messages.map(({ url }) => url)).toEqual(['bea']);
    expect(hideChannel.mock.calls.flat()).toEqual(hidden);
  },
);
