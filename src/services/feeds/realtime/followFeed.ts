import { constants } from '@/resources/constants';
import type { FeedClient } from '@/services/feeds/feedClient';
import type { FeedEvent } from '@/services/feeds/types';
import { wholeEvent } from '@/services/feeds/wholeRecords';

interface Following {
  feedGroup: string;
  /** Without one it is the member's own feed of the group. */
  feedId?: string;
  /** Asked at every renewal, so that a renewed token takes effect. Null ends the renewal. */
  client: () => FeedClient | null;
  onEvent: (event: FeedEvent) => void;
  /** `retry` asks for a new subscription at once and goes on renewing from there. */
  onFailure?: (failure: unknown, retry: () => void) => void;
}

/** The kit types it as a promise of something, but it is a promise of nothing that can be cancelled. */
type Handle = PromiseLike<void> & { cancel(): void };

/**
 * Listens to a feed until the function it gives back is called. The subscription is renewed every ten minutes; the former
 * one goes on until the new one is up, so one that fails costs nothing.
 */
export function followFeed({
  feedGroup,
  feedId,
  client,
  onEvent,
  onFailure,
}: Following): () => void {
  /** In the order they were asked for. All but the last wait for it to come up. */
  const handles: Handle[] = [];
  let renewal: ReturnType<typeof setTimeout> | undefined;
  let isStopped = false;

  const cancel = (count: number) => {
    for (const handle of handles.splice(0, count)) handle.cancel();
  };
  /** Once one is up, those asked for before it have had their time. Answers false for one of those. */
  const takesOver = (handle: Handle): boolean => {
    const place = handles.indexOf(handle);
    if (place > 0) cancel(place);
    return place >= 0;
  };

  const subscribe = () => {
    clearTimeout(renewal);
    const current = isStopped ? null : client();
    if (!current) return;
    renewal = setTimeout(subscribe, constants.REALTIME_LISTENER_EXPIRATION);

    const subscription: unknown = current.feed(feedGroup, feedId).subscribe((event: unknown) => {
      if (takesOver(handle)) onEvent(wholeEvent(event));
    });
    const handle = subscription as Handle;
    handles.push(handle);
    handle.then(
      () => void takesOver(handle),
      (failure: unknown) => {
        const place = handles.indexOf(handle);
        if (place < 0) return;
        handles.splice(place, 1);
        onFailure?.(failure, subscribe);
      },
    );
  };

  subscribe();
  return () => {
    isStopped = true;
    clearTimeout(renewal);
    cancel(handles.length);
  };
}
