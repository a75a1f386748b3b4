import { atMostEvery } from '@/lib/atMostEvery';
import { chatClient } from '@/platform/chat';
import { notificationEventBus } from '@/platform/eventBus';
import { constants } from '@/resources/constants';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { appStore } from '@/services/session/appStore';
import type { StoreState } from '@/store';
import { listStatus, refreshConversations } from './conversations';
import { listedConversations } from './marks';

const HANDLER = 'CONVERSATIONS';
/** Others may write quickly. */
const PERIOD = 2000;

/** On the tab and on the app's icon stands how many conversations hold something new, not how many messages. */
function tellUnread({ user }: StoreState): void {
  const unread = listedConversations(user).filter((one) => (one.unreadMessageCount ?? 0) > 0);
  notificationEventBus.trigger(constants.EVENT_UPDATE_TAB_BAR_UNREAD_COUNT, unread.length);
  void PushNotificationService.setBadgeCount(unread.length);
}

/** Nobody has asked: the list keeps what it knows, and says so itself when that is nothing. */
const refresh = () =>
  void refreshConversations().catch((failure: unknown) =>
    console.log('The conversations were not read', failure),
  );

/** Keeps the member's conversations and the count of the unread ones up to date. Gives back the end of it. */
export function watchConversations(): () => void {
  const store = appStore();
  const client = chatClient();
  let known = store.getState();

  const stopStore = store.subscribe(() => {
    const [former, state] = [known, store.getState()];
    known = state;
    const isSame =
      former.user.messages === state.user.messages &&
      former.user.blockedUserIds === state.user.blockedUserIds;
    if (!isSame) tellUnread(state);
    // Whoever leaves a conversation has read it.
    const left = former.chat.currentChannel;
    if (left && left.url !== (state.chat.currentChannel || undefined)?.url) refresh();
  });
  const follow = atMostEvery(PERIOD, refresh);
  const stopListening = client.listen({ onMessageReceived: follow, onChannelChanged: follow });
  client.addConnectionHandler(HANDLER, {
    onReconnectFailed() {
      if (listStatus.get() !== 'ready') listStatus.set('failed');
    },
  });
  notificationEventBus.on('SENDBIRD_RECONNECT_SUCCEEDED', refresh);
  if (client.connectionState === 'OPEN') refresh();

  return () => {
    stopStore();
    stopListening();
    client.removeConnectionHandler(HANDLER);
    notificationEventBus.off('SENDBIRD_RECONNECT_SUCCEEDED', refresh);
  };
}
