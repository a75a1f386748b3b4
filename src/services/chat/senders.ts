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
