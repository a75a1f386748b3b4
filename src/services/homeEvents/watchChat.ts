import { chatClient } from '@/platform/chat';
import { watchConnection } from '@/platform/connection';
import { notificationEventBus } from '@/platform/eventBus';
import { actions } from '@/services/session/appStore';

const HANDLER = 'APP_SB_CONNECTION_HANDLER';

/** Gets a lost chat connection back for as long as it takes. Gives back the end of it. */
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
  const stopConnection = watchConnection((isConnected) => {
    if (isConnected) client.reconnect();
  });
  return () => {
    client.removeConnectionHandler(HANDLER);
    stopConnection();
  };
}
