/*
 * Checks that the open conversation is deleted when it is with Ann, and that both conversations
 * stay when another or none is open. Each case fills a new store, then compares the remaining
 * channels and the `hideChannel` calls.
 */
import { chatClient } from '@/platform/chat';
import { actions, member, setAppStore } from '@/services/session/appStore';
import { createAppStore } from '@/store';
import { deleteConversationWith } from './deleteConversationWith';

const hideChannel = jest.spyOn(chatClient(), 'hideChannel').mockResolvedValue();
/**
 * The url equals the partner's id, so the expected lists can be written as user ids.
 */
const channelWith = (userId: string) => ({ url: userId, members: [{ userId: 'me' }, { userId }] });

test.each([
  ['the one with them', 'ann', ['bea']],
  ['somebody else’s', 'bea', ['ann', 'bea']],
  ['none', null, ['ann', 'bea']],
])('Ann is blocked while the open conversation is %s', async (_, open, left) => {
  const { store, restored } = createAppStore();
  await restored;
  setAppStore(store);
  await actions().setUserProfile({ oauthId: 'me' });
  actions().setMessages([channelWith('ann'), channelWith('bea')]);
  await actions().setCurrentChatChannel(open ? channelWith(open) : null);

  // Removes the calls recorded so far but keeps the mocked result.
  hideChannel.mockClear();
  await deleteConversationWith({ id: 'ann' });
  expect(member().messages.map(({ url }) => url)).toEqual(left);
  expect(hideChannel.mock.calls).toEqual(open === 'ann' ? [['ann']] : []);
});
