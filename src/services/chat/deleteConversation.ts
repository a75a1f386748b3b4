/*
 * Drops the conversation from the list before asking the chat service to hide it, and puts it back
 * if that fails. Unsent drafts go only after success, so a restored conversation keeps them.
 */
import { actions, member } from '@/services/session/appStore';
import type { GroupChannel } from '@/store';
import { currentSession } from '@/store/session';
import { hideChannel } from './channelRequests';
import { deleteUnsentMessages } from './senders';

/** Deletes a conversation for the signed-in member. Optimistic: if the request fails, restores it and throws. */
export async function deleteConversation(channel: GroupChannel): Promise<void> {
  // Both must be read before `deleteMessage`, which removes the entry they describe. For an
  // unlisted channel the index is -1 and `deletedChannel` is undefined, so nothing is restored.
  const index = member().messages.findIndex(({ url }) => url === channel.url);
  const deletedChannel = member().messages[index];
  const session = currentSession();
  actions().deleteMessage(channel);
  try {
    await hideChannel(channel.url);
  } catch (failure) {
    // Read again, because the list may have changed during the request.
    const { messages } = member();
    const isListed = messages.some(({ url }) => url === channel.url);
    const isSessionOver = session !== currentSession();
    if (deletedChannel && !isListed && !isSessionOver)
      actions().setMessages(messages.toSpliced(index, 0, deletedChannel));
    throw failure;
  }
  if (session === currentSession()) deleteUnsentMessages(channel.url);
}
