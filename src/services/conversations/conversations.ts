import { chatClient } from '@/platform/chat';
import { observable } from '@/platform/observable';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { leaveChannel } from '@/services/chat/channelSteps';
import { changeListed } from '@/services/chat/listed';
import { actions, member } from '@/services/session/appStore';
import { connectChat } from '@/services/session/connectChat';
import { onSessionEnd } from '@/services/session/logOut';
import type { GroupChannel } from '@/store';
import { currentSession } from '@/store/session';
import { withMarks } from './marks';

/** Whether the member's conversations are known in this session. What was kept from the last one shows meanwhile. */
export const listStatus = observable<'loading' | 'ready' | 'failed'>('loading');

let running: Promise<void> | undefined;
let isOutdated = false;

const report = (failure: unknown) => QVErrorTracker.notify(failure);

/**
 * The chat service knows no names but those that members give themselves there. Nor may it have heard what the member has
 * read: that counts all the same, and it is told once more.
 */
function withReads(listed: GroupChannel, known: readonly GroupChannel[]): GroupChannel {
  const { url, lastMessage, unreadMessageCount } = listed;
  const { readUntil, named } = known.find((one) => one.url === url) ?? {};
  const channel = { ...listed, named };
  if (!readUntil) return channel;
  if (!unreadMessageCount || !lastMessage || lastMessage.messageId > readUntil)
    return { ...channel, readUntil };
  chatClient().markAsRead(url).catch(report);
  return { ...channel, readUntil, unreadMessageCount: 0 };
}

/** Requests of somebody who has left can't be answered any more. */
function leaveDeadRequests(channels: GroupChannel[]): void {
  for (const { url, isMatchRequest, matchRequestSent, userIsDeleted } of channels) {
    if (!userIsDeleted || !(isMatchRequest || matchRequestSent)) continue;
    leaveChannel(url).catch(report);
  }
}

async function load(): Promise<void> {
  const session = currentSession();
  do {
    isOutdated = false;
    const known = new Set(member().messages.map(({ url }) => url));
    const channels = await chatClient().getChannels();
    if (session !== currentSession()) return;
    const user = member();
    const marked = channels.map((channel) => withMarks(withReads(channel, user.messages), user));
    leaveDeadRequests(marked);
    // What the member has deleted meanwhile stays away.
    const left = new Set(user.messages.map(({ url }) => url));
    actions().setMessages(marked.filter(({ url }) => left.has(url) || !known.has(url)));
    actions().refreshMatchHistory();
    listStatus.set('ready');
  } while (isOutdated);
}

/** The list follows by itself when there is a connection. */
async function connect(): Promise<void> {
  if (chatClient().reconnect() || (await connectChat())) return;
  if (listStatus.get() !== 'ready') listStatus.set('failed');
}

/**
 * Reads the member's conversations anew. Without a connection it only asks for one. Fails when the service has no
 * answer; what is known stays.
 */
export function refreshConversations(): Promise<void> {
  if (listStatus.get() === 'failed') listStatus.set('loading');
  if (chatClient().connectionState !== 'OPEN') return connect();
  // The answer on its way may be older than what has just happened.
  isOutdated = true;
  if (running) return running;
  const own = load()
    .catch((failure: unknown) => {
      if (running === own && listStatus.get() !== 'ready') listStatus.set('failed');
      throw failure;
    })
    .finally(() => {
      if (running === own) running = undefined;
    });
  running = own;
  return own;
}

/** The member has seen all that is in a conversation. A list that was asked for before doesn't know of it. */
export async function markAsRead(url: string, readUntil: number): Promise<void> {
  const isRead = { unreadMessageCount: 0, readUntil };
  changeListed(url, isRead);
  await chatClient().markAsRead(url);
  isOutdated = true;
  changeListed(url, isRead);
}

onSessionEnd(() => {
  running = undefined;
  listStatus.set('loading');
});
