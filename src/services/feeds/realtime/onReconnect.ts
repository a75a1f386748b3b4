import { notificationEventBus } from '@/platform/eventBus';
import { constants } from '@/resources/constants';
import type { FeedClient } from '@/services/feeds/feedClient';

type Change = 'transport:down' | 'transport:up';
/** The kit's types leave these out. */
interface Line {
  bind(change: Change, listener: () => void): void;
  unbind(change: Change, listener: () => void): void;
}

const returning = new WeakMap<FeedClient, Promise<void>>();

/**
 * Whoever was away for long is forgotten, and subscribes anew once the line is back. What happens before the service has that
 * is told to nobody, so a subscription that is asked for behind the others says when it has.
 */
function untilHeard(client: FeedClient): Promise<void> {
  const known = returning.get(client);
  if (known) return known;
  const feed = client.feed(constants.NOTIFICATION_FEED_GROUP_NAME, client.userId);
  const subscription: unknown = feed.subscribe(() => {});
  const handle = subscription as PromiseLike<void> & { cancel(): void };
  const end = () => {
    handle.cancel();
    returning.delete(client);
  };
  const heard = Promise.resolve(handle.then(end, end));
  returning.set(client, heard);
  return heard;
}

/**
 * Calls the listener when the member or the realtime connection is back, until the function it gives back is called. What
 * happened while the phone slept or the connection was lost may never be told.
 */
export function onReconnect(client: FeedClient, listener: () => void): () => void {
  const line = client.getFayeClient() as unknown as Line;
  let wasLost = false;
  let isStopped = false;
  const lose = () => {
    wasLost = true;
  };
  const comeBack = () => {
    if (!wasLost) return;
    wasLost = false;
    void untilHeard(client).then(() => isStopped || listener());
  };
  line.bind('transport:down', lose);
  line.bind('transport:up', comeBack);
  notificationEventBus.on('APP_MOVED_TO_FOREGROUND', listener);
  return () => {
    isStopped = true;
    line.unbind('transport:down', lose);
    line.unbind('transport:up', comeBack);
    notificationEventBus.off('APP_MOVED_TO_FOREGROUND', listener);
  };
}
