import { throttle } from '@/lib/throttle';
import { chatClient } from '@/platform/chat';
import { notificationEventBus } from '@/platform/eventBus';
import { constants } from '@/resources/constants';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { appStore } from '@/services/session/appStore';
import type { StoreState } from '@/store';
import { conversationsStatus, refreshConversations } from './conversations';
import { getVisibleConversations } from './listFlags';

const HANDLER_ID = 'CONVERSATIONS';
/** Minimum time between two reloads, because many messages may arrive at once. */
const REFRESH_INTERVAL_MS = 2000;

/** The badges of the tab and of the app's icon show the number of unread conversations, not of messages. */
function updateBadges({ user }: StoreState): void {
  const unread = getVisibleConversations(user).filter(
    (conversation) => (conversation.unreadMessageCount ?? 0) > 0,
  );
  notificationEventBus.trigger(constants.EVENT_UPDATE_TAB_BAR_UNREAD_COUNT, unread.length);
  void PushNotificationService.setBadgeCount(unread.length);
}

/** Only logs errors, since the member didn't request this. Without saved conversations, the list itself shows an error. */
const refresh = () =>
  void refreshConversations().catch((failure: unknown) =>
    console.log('The conversations were not read', failure),
  );

/** Keeps the conversations and the unread badges up to date. Returns a cleanup function. */
export function watchConversations(): () => void {
  const store = appStore();
  const client = chatClient();
  let lastState = store.getState();

  const unsubscribeFromStore = store.subscribe(() => {
    const [previous, state] = [lastState, store.getState()];
    lastState = state;
    const isListUnchanged =
      previous.user.messages === state.user.messages &&
      previous.user.blockedUserIds === state.user.blockedUserIds;
    if (!isListUnchanged) updateBadges(state);
    // The messages of a conversation have been read when the member closes it, so its unread count has changed.
    const previousChannel = previous.chat.currentChannel;
    if (previousChannel && previousChannel.url !== (state.chat.currentChannel || undefined)?.url)
      refresh();
  });
  const refreshThrottled = throttle(REFRESH_INTERVAL_MS, refresh);
  const stopListening = client.listen({
    onMessageReceived: refreshThrottled,
    onChannelChanged: refreshThrottled,
  });
  client.addConnectionHandler(HANDLER_ID, {
    onReconnectFailed() {
      if (conversationsStatus.get() !== 'ready') conversationsStatus.set('failed');
    },
  });
  notificationEventBus.on('SENDBIRD_RECONNECT_SUCCEEDED', refresh);
  if (client.connectionState === 'OPEN') refresh();

  return () => {
    unsubscribeFromStore();
    stopListening();
    client.removeConnectionHandler(HANDLER_ID);
    notificationEventBus.off('SENDBIRD_RECONNECT_SUCCEEDED', refresh);
  };
}
