import { constants } from '@/resources/constants';
import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedEvent } from '@/services/feeds/types';
import { parseFeedEvent } from '@/services/feeds/parseFeedRecords';

interface FeedSubscription {
  feedGroup: string;
  /** If undefined, the signed-in member's own feed in this feed group. */
  feedId?: string;
  /** Called at every renewal, so that a new token takes effect. Null ends the renewals. */
  client: () => FeedClient | null;
  onEvent: (event: FeedEvent) => void;
  /** `retry` subscribes again immediately, and continues the renewals. */
  onFailure?: (failure: unknown, retry: () => void) => void;
}

/** Actual return type of the SDK's `subscribe`, which is declared differently. */
type CancellablePromise = PromiseLike<void> & { cancel(): void };

/**
 * Subscribes to a feed. Returns a cleanup function. The subscription is renewed every ten minutes. The old one stays active
 * until the new one is confirmed, so no events are lost if the renewal fails.
 */
export function subscribeToFeed({
  feedGroup,
  feedId,
  client,
  onEvent,
  onFailure,
}: FeedSubscription): () => void {
  /** Active subscriptions, oldest first. */
  const handles: CancellablePromise[] = [];
  let renewalTimer: ReturnType<typeof setTimeout> | undefined;
  let isStopped = false;

  const cancelOldest = (count: number) => {
    for (const handle of handles.splice(0, count)) handle.cancel();
  };
  /** Cancels the subscriptions before this one. Returns false if this one was cancelled itself. */
  const replaceOlder = (handle: CancellablePromise): boolean => {
    const index = handles.indexOf(handle);
    if (index > 0) cancelOldest(index);
    return index >= 0;
  };

  const subscribe = () => {
    clearTimeout(renewalTimer);
    const currentClient = isStopped ? null : client();
    if (!currentClient) return;
    renewalTimer = setTimeout(subscribe, constants.REALTIME_LISTENER_EXPIRATION);

    const subscription: unknown = currentClient
      .feed(feedGroup, feedId)
      .subscribe((event: unknown) => {
        if (replaceOlder(handle)) onEvent(parseFeedEvent(event));
      });
    const handle = subscription as CancellablePromise;
    handles.push(handle);
    handle.then(
      () => void replaceOlder(handle),
      (failure: unknown) => {
        const index = handles.indexOf(handle);
        if (index < 0) return;
        handles.splice(index, 1);
        onFailure?.(failure, subscribe);
      },
    );
  };

  subscribe();
  return () => {
    isStopped = true;
    clearTimeout(renewalTimer);
    cancelOldest(handles.length);
  };
}
