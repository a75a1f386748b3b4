import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { isUnderWay, sendComment, watchSending } from './sendComment';
import type { SentComment } from './types';

/**
 * Sends for the composer of a thread. `isSending` also tells of what was sent before the member left and came back, and
 * `onSent` hears of it: the time to show it and to empty the composer.
 */
export function useCommentSending(threadId: string, onSent: (sent: SentComment) => void) {
  const isSending = useSyncExternalStore(watchSending, () => isUnderWay(threadId));
  const hear = useEffectEvent(onSent);
  useEffect(
    () =>
      watchSending((sentIn, sent) => {
        if (sent && sentIn === threadId) hear(sent);
      }),
    [threadId],
  );
  return { isSending, sendComment };
}
