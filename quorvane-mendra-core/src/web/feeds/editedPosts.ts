import { getPlatform, PlatformOrigin } from '../../platform';
import { captureError } from '../../request/reportFailure';
import { convertActivityToThread, type FeedThread, type StreamPost } from './converters';

type OnMessage = (post: FeedThread | StreamPost) => void;
type OnError = (message: string) => void;

const connections = new Map<string, Promise<WebSocket>>();

async function connect(
  onMessage: OnMessage,
  onError: OnError,
  onClose: () => void,
): Promise<WebSocket> {
  const platform = getPlatform();
  const { editNotificationsUrl } = await platform.getConfig();
  const { accessToken, tokenOrigin } = await platform.getCoreTokenData();
  if (!editNotificationsUrl) throw new Error('No address for edited posts is set');
  const socket = new WebSocket(editNotificationsUrl, accessToken);
  socket.onmessage = ({ data }: { data?: string }) => {
    if (!data) {
      console.warn(
        `initRealtimeEditPost: Undefined message was received from WebSocket. Url = ${editNotificationsUrl}`,
      );
      return;
    }
    try {
      const post = JSON.parse(data) as StreamPost;
      // The phone app uses the records of the feed service, the web front end uses display records.
      onMessage(tokenOrigin === PlatformOrigin.NATIVE ? post : convertActivityToThread(post));
    } catch (error) {
      console.error('An edited post was not understood', (error as Error).name);
    }
  };
  socket.onerror = (event) => {
    captureError(event);
    onError('WARN: realtime update of edited post may not function. Please contact administrator.');
  };
  socket.onopen = () => console.log('initRealtimeEditPost: webSocket open');
  socket.onclose = () => {
    onClose();
    console.log('initRealtimeEditPost: webSocket closed');
  };
  return socket;
}

/**
 * Opens a connection that calls `onMessage` with each edited post. There is only one connection per key: another call
 * returns the existing one and ignores the new callbacks.
 */
export function initRealtimeEditPost(
  key: string,
  onMessage: OnMessage,
  onError: OnError,
): Promise<WebSocket> {
  const existing = connections.get(key);
  if (existing) return existing;
  const removeConnection = () => {
    if (connections.get(key) === connection) connections.delete(key);
  };
  const connection = connect(onMessage, onError, removeConnection);
  connections.set(key, connection);
  connection.catch(removeConnection);
  return connection;
}

/** Closes all connections for edited posts. Must be called when a session ends, because they use the member's token. */
export function closeEditedPosts(): void {
  for (const connection of connections.values()) {
    connection.then(
      (socket) => socket.close(),
      () => {}, // it failed to open
    );
  }
  connections.clear();
}
