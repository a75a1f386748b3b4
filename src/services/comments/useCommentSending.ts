import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { isUnderWay, watchSending } from './sendComment';
import type { SentComment } from './types';

/**
 * Whether something written in the thread is on its way, also from before the member left and came back. `onSent` hears when
 * the service has it: the time to show it and to empty the composer.
 */
export function useCommentSending(threadId: string, onSent: (sent: SentComment) => void): boolean {
  const isSending = useSyncExternalStore(watchSending, () => isUnderWay(threadId));
  const hear = useEffectEvent(onSent);
  useEffect(
    () =>
      watchSending((sentIn, sent) => {
        if (sent && sentIn === threadId) hear(sent);
      }),
    [threadId],
  );
  return isSending;
}
