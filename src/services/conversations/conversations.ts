import { chatClient } from '@/platform/chat';
import { observable } from '@/platform/observable';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { leaveChannel } from '@/services/chat/channelRequests';
import { updateListedConversation } from '@/services/chat/updateListedConversation';
import { actions, member } from '@/services/session/appStore';
import { connectChat } from '@/services/session/connectChat';
import { onSessionEnd } from '@/services/session/logOut';
import type { GroupChannel } from '@/store';
import { currentSession } from '@/store/session';
import { withListFlags } from './listFlags';

/** Whether the conversations were loaded in this session. Until then, the ones saved in the last session are shown. */
export const conversationsStatus = observable<'loading' | 'ready' | 'failed'>('loading');

let pendingRefresh: Promise<void> | undefined;
/** Whether a pending response may be outdated, so that the conversations must be loaded again. */
let needsReload = false;

const reportError = (failure: unknown) => QVErrorTracker.notify(failure);

/**
 * Adds data that the chat service doesn't have: the name from the other member's profile (`named`), and the id of the last
 * message that was read (`readUntil`). If the service still reports unread messages, although there is none after `readUntil`,
 * marks the conversation as read again.
 */
function withLocalData(
  loadedChannel: GroupChannel,
  localChannels: readonly GroupChannel[],
): GroupChannel {
  const { url, lastMessage, unreadMessageCount } = loadedChannel;
  const { readUntil, named } = localChannels.find((localChannel) => localChannel.url === url) ?? {};
  const channel = { ...loadedChannel, named };
  if (!readUntil) return channel;
  if (!unreadMessageCount || !lastMessage || lastMessage.messageId > readUntil)
    return { ...channel, readUntil };
  chatClient().markAsRead(url).catch(reportError);
  return { ...channel, readUntil, unreadMessageCount: 0 };
}

/** Leaves conversations with a match request if the other member was deleted: such a request can't be accepted any more. */
function leaveObsoleteRequests(channels: GroupChannel[]): void {
  for (const { url, isMatchRequest, matchRequestSent, userIsDeleted } of channels) {
    if (!userIsDeleted || !(isMatchRequest || matchRequestSent)) continue;
    leaveChannel(url).catch(reportError);
  }
}

async function loadConversations(): Promise<void> {
  const session = currentSession();
  do {
    needsReload = false;
    const urlsBeforeRequest = new Set(member().messages.map(({ url }) => url));
    const channels = await chatClient().getChannels();
    if (session !== currentSession()) return;
    const user = member();
    const loadedChannels = channels.map((channel) =>
      withListFlags(withLocalData(channel, user.messages), user),
    );
    leaveObsoleteRequests(loadedChannels);
    // Conversations that the member deleted during the request stay deleted.
    const currentUrls = new Set(user.messages.map(({ url }) => url));
    actions().setMessages(
      loadedChannels.filter(({ url }) => currentUrls.has(url) || !urlsBeforeRequest.has(url)),
    );
    actions().refreshMatchHistory();
    conversationsStatus.set('ready');
  } while (needsReload);
}

/** Reconnects the chat. Once it is connected, `watchConversations` reloads the conversations. */
async function connect(): Promise<void> {
  if (chatClient().reconnect() || (await connectChat())) return;
  if (conversationsStatus.get() !== 'ready') conversationsStatus.set('failed');
}

/**
 * Reloads the conversations. If the chat is disconnected, only reconnects it. Rejects if the request fails, and keeps the current
 * conversations.
 */
export function refreshConversations(): Promise<void> {
  if (conversationsStatus.get() === 'failed') conversationsStatus.set('loading');
  if (chatClient().connectionState !== 'OPEN') return connect();
  // If a request is already pending, its response may lack the latest change, so another request must follow.
  needsReload = true;
  if (pendingRefresh) return pendingRefresh;
  const refresh = loadConversations()
    .catch((failure: unknown) => {
      if (pendingRefresh === refresh && conversationsStatus.get() !== 'ready')
        conversationsStatus.set('failed');
      throw failure;
    })
    .finally(() => {
      if (pendingRefresh === refresh) pendingRefresh = undefined;
    });
  pendingRefresh = refresh;
  return refresh;
}

/**
 * Marks a conversation as read up to the message with the id `readUntil`. If the list is being reloaded, the response may not
 * include that change yet, so the list is then loaded again.
 */
export async function markAsRead(url: string, readUntil: number): Promise<void> {
  const readState = { unreadMessageCount: 0, readUntil };
  updateListedConversation(url, readState);
  await chatClient().markAsRead(url);
  needsReload = true;
  updateListedConversation(url, readState); // again, because a reload may have overwritten the first update
}

onSessionEnd(() => {
  pendingRefresh = undefined;
  conversationsStatus.set('loading');
});
