import type { FeedClient } from './feedClient';

type Change = 'transport:down' | 'transport:up';
/** The kit's types leave these out. */
interface Line {
  bind(change: Change, listener: () => void): void;
  unbind(change: Change, listener: () => void): void;
}

/**
 * Calls the listener when the realtime connection is back, until the function it gives back is called. What happened while
 * it was lost may never be told.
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
  return () => {
    line.unbind('transport:down', lose);
    line.unbind('transport:up', comeBack);
  };
}
