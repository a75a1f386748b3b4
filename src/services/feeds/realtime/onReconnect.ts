import { notificationEventBus } from '@/platform/eventBus';
import type { FeedClient } from '@/services/feeds/feedClient';

type Change = 'transport:down' | 'transport:up';
/** The kit's types leave these out. */
interface Line {
  bind(change: Change, listener: () => void): void;
  unbind(change: Change, listener: () => void): void;
}

/**
 * Calls the listener when the member or the realtime connection is back, until the function it gives back is called. What
 * happened while the phone slept or the connection was lost may never be told.
 */
export function onReconnect(client: FeedClient, listener: () => void): () => void {
  const line = client.getFayeClient() as unknown as Line;
  let wasLost = false;
  const lose = () => {
    wasLost = true;
  };
  const comeBack = () => {
    if (wasLost) listener();
    wasLost = false;
  };
  line.bind('transport:down', lose);
  line.bind('transport:up', comeBack);
  notificationEventBus.on('APP_MOVED_TO_FOREGROUND', listener);
  return () => {
    line.unbind('transport:down', lose);
    line.unbind('transport:up', comeBack);
    notificationEventBus.off('APP_MOVED_TO_FOREGROUND', listener);
  };
}
