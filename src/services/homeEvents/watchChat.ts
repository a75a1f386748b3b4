import { chatClient, type ChatMessage } from '@/platform/chat';
import { watchConnection } from '@/platform/connection';
import { notificationEventBus } from '@/platform/eventBus';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { actions, member } from '@/services/session/appStore';

const HANDLER_ID = 'APP_SB_CONNECTION_HANDLER';

/** Tracks a received message in analytics, unless it is an icebreaker question that the back end has sent. */
function trackReceivedMessage({ sender, customType }: ChatMessage): void {
  // Messages that the signed-in member sends from another device arrive here too.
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
  QVAnalytics.setUserProperties({ [event]: '' }); // an empty property: it only marks members who have received a message
}

/** Reconnects the chat whenever the connection is lost, and tracks received messages. Returns a cleanup function. */
export function watchChat(): () => void {
  const client = chatClient();
  const { setSendbirdConnectionStatus } = actions();
  client.addConnectionHandler(HANDLER_ID, {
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
  const stopMessages = client.listen({
    onMessageReceived: (_url, message) => trackReceivedMessage(message),
  });
  const stopConnection = watchConnection((isConnected) => {
    if (isConnected) client.reconnect();
  });
  return () => {
    client.removeConnectionHandler(HANDLER_ID);
    stopMessages();
    stopConnection();
  };
}
