import { getPlatform, PlatformOrigin } from '../../platform';
import { capture } from '../../request/reportFailure';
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
      onMessage(tokenOrigin === PlatformOrigin.NATIVE ? post : convertActivityToThread(post));
    } catch (error) {
      console.error('An edited post was not understood', (error as Error).name);
    }
  };
  socket.onerror = (event) => {
    capture(event);
    onError('WARN: realtime update of edited post may not function. Please contact administrator.');
  };
  socket.onopen = () => console.log('initRealtimeEditPost: webSocket open');
  socket.onclose = () => {
    onClose();
    console.log('initRealtimeEditPost: webSocket closed');
  };
  return socket;
}

/** Hands over posts whose text was changed. One connection is open for each key. */
export function initRealtimeEditPost(
  key: string,
  onMessage: OnMessage,
  onError: OnError,
): Promise<WebSocket> {
  const known = connections.get(key);
  if (known) return known;
  const forget = () => {
    if (connections.get(key) === opened) connections.delete(key);
  };
  const opened = connect(onMessage, onError, forget);
  connections.set(key, opened);
  opened.catch(forget);
  return opened;
}

/** They were opened with the member's token. */
export function closeEditedPosts(): void {
  for (const opened of connections.values()) {
    opened.then(
      (socket) => socket.close(),
      () => {}, // it was never open
    );
  }
  connections.clear();
}
