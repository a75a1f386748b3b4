import { notificationEventBus } from '@/platform/eventBus';
import { constants } from '@/resources/constants';
import type { FeedClient } from '@/services/feeds/feedClient';

type TransportEvent = 'transport:down' | 'transport:up';
/** Methods that are missing from the SDK's types. */
interface RealtimeConnection {
  bind(event: TransportEvent, listener: () => void): void;
  unbind(event: TransportEvent, listener: () => void): void;
}

const pendingResubscriptions = new WeakMap<FeedClient, Promise<void>>();

/**
 * Waits until the service has restored all subscriptions after a lost connection. The SDK renews them by itself, but doesn't say
 * when they are active again. So this adds another subscription after them, and waits for its confirmation.
 */
function waitForResubscription(client: FeedClient): Promise<void> {
  const pending = pendingResubscriptions.get(client);
  if (pending) return pending;
  const feed = client.feed(constants.NOTIFICATION_FEED_GROUP_NAME, client.userId);
  const subscription: unknown = feed.subscribe(() => {});
  const handle = subscription as PromiseLike<void> & { cancel(): void };
  const finish = () => {
    handle.cancel();
    pendingResubscriptions.delete(client);
  };
  const resubscribed = Promise.resolve(handle.then(finish, finish));
  pendingResubscriptions.set(client, resubscribed);
  return resubscribed;
}

/**
 * Calls the listener when the app returns to the foreground, or when the realtime connection is restored: events may have been
 * lost meanwhile. Returns a cleanup function.
 */
export function onReconnect(client: FeedClient, listener: () => void): () => void {
  const connection = client.getFayeClient() as unknown as RealtimeConnection;
  let wasLost = false;
  let isStopped = false;
  const handleDown = () => {
    wasLost = true;
  };
  const handleUp = () => {
    if (!wasLost) return;
    wasLost = false;
    void waitForResubscription(client).then(() => isStopped || listener());
  };
  connection.bind('transport:down', handleDown);
  connection.bind('transport:up', handleUp);
  notificationEventBus.on('APP_MOVED_TO_FOREGROUND', listener);
  return () => {
    isStopped = true;
    connection.unbind('transport:down', handleDown);
    connection.unbind('transport:up', handleUp);
    notificationEventBus.off('APP_MOVED_TO_FOREGROUND', listener);
  };
}
