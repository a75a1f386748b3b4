import { dropPhoto, getKeptPhoto } from '@/services/drafts/keptPhotos';
import { clearMessageFromAsyncStorage } from '@/services/drafts/messageDrafts';
import { onSessionEnd } from '@/services/session/logOut';
import { Sender } from './Sender';

const senders = new Map<string, Sender>();
onSessionEnd(() => senders.clear());

/** Returns the conversation's sender. It outlives the chat screen, so a member who returns sees messages that are being sent. */
export function senderFor(channelUrl: string): Sender {
  const sender = senders.get(channelUrl) ?? new Sender(channelUrl);
  senders.set(channelUrl, sender);
  return sender;
}

/** Deletes unsent texts and photos of a conversation. */
export function deleteUnsent(channelUrl: string): void {
  senders.delete(channelUrl);
  void clearMessageFromAsyncStorage(channelUrl);
  void getKeptPhoto(channelUrl).then(() => dropPhoto(channelUrl));
}
