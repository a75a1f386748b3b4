import { deletePhotoDraft, getPhotoDraft } from '@/services/drafts/photoDrafts';
import { clearMessageFromAsyncStorage } from '@/services/drafts/messageDrafts';
import { onSessionEnd } from '@/services/session/logOut';
import { MessageSender } from './MessageSender';

const senders = new Map<string, MessageSender>();
onSessionEnd(() => senders.clear());

/** Returns the conversation's `MessageSender`. It outlives the chat screen, so members who return see pending messages. */
export function getSender(channelUrl: string): MessageSender {
  const sender = senders.get(channelUrl) ?? new MessageSender(channelUrl);
  senders.set(channelUrl, sender);
  return sender;
}

/** Deletes unsent texts and photos of a conversation. */
export function deleteUnsentMessages(channelUrl: string): void {
  senders.delete(channelUrl);
  void clearMessageFromAsyncStorage(channelUrl);
  // `deletePhotoDraft` ignores photos that weren't read yet.
  void getPhotoDraft(channelUrl).then(() => deletePhotoDraft(channelUrl));
}
