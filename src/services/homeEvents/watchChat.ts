import { chatClient, type ChatMessage } from '@/platform/chat';
import { watchConnection } from '@/platform/connection';
import { notificationEventBus } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { actions, member } from '@/services/session/appStore';

const HANDLER = 'APP_SB_CONNECTION_HANDLER';

/** What analytics learns of a message from another member. The team's own questions don't count. */
function report({ sender, customType }: ChatMessage): void {
  // What the member writes on another device arrives here as well.
  if (
    !sender ||
    sender.userId === member().oauthId ||
    customType === constants.CUSTOM_MESSAGE_ICEBREAKER
  )
    return;
  const event = analyticsEvents.NOTIFICATIONS.RECEIVED;
  QVAnalytics.event(event, {
    type: 'sendbird',
    sender: sender.userId,
    timestamp: new Date().toString(),
  });
  QVAnalytics.setUserProperties({ [event]: '' });
}

/** Gets a lost chat connection back for as long as it takes, and counts what arrives. Gives back the end of it. */
export function watchChat(): () => void {
  const client = chatClient();
  const { setSendbirdConnectionStatus } = actions();
  client.addConnectionHandler(HANDLER, {
    onReconnectStarted: () => console.debug('The chat reconnects'),
    onReconnectSucceeded() {
      notificationEventBus.trigger('SENDBIRD_RECONNECT_SUCCEEDED');
      setSendbirdConnectionStatus(true);
    },
    onReconnectFailed() {
      client.reconnect();
      setSendbirdConnectionStatus(false);
    },
  });
  const stopMessages = client.listen({ onMessageReceived: (_url, message) => report(message) });
  const stopConnection = watchConnection((isConnected) => {
    if (isConnected) client.reconnect();
  });
  return () => {
    client.removeConnectionHandler(HANDLER);
    stopMessages();
    stopConnection();
  };
}
