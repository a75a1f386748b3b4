import { dropPhoto, getKeptPhoto } from '@/services/drafts/keptPhotos';
import { clearMessageFromAsyncStorage } from '@/services/drafts/messageDrafts';
import { onSessionEnd } from '@/services/session/logOut';
import { Sender } from './Sender';

const senders = new Map<string, Sender>();
onSessionEnd(() => senders.clear());

/** The one that sends in this conversation: who comes back to it finds what is still on its way. */
export function senderFor(channelUrl: string): Sender {
  const sender = senders.get(channelUrl) ?? new Sender(channelUrl);
  senders.set(channelUrl, sender);
  return sender;
}

/** What was written there goes with the conversation. */
export function forgetUnsent(channelUrl: string): void {
  senders.delete(channelUrl);
  void clearMessageFromAsyncStorage(channelUrl);
  void getKeptPhoto(channelUrl).then(() => dropPhoto(channelUrl));
}
