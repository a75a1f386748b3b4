import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { isThreadSending, onSendingChange } from './sendComment';
import type { OutgoingComment, SentComment } from './types';

/**
 * Returns whether the thread is sending something, including comments from before the screen was opened. `onSent` is called
 * after the response, to show the comment and to clear the composer.
 */
export function useCommentSending(
  threadId: string,
  onSent: (sent: SentComment, comment: OutgoingComment) => void,
): boolean {
  const isSending = useSyncExternalStore(onSendingChange, () => isThreadSending(threadId));
  const handleSent = useEffectEvent(onSent);
  useEffect(
    () =>
      onSendingChange((sentThreadId, sent, comment) => {
        if (sent && comment && sentThreadId === threadId) handleSent(sent, comment);
      }),
    [threadId],
  );
  return isSending;
}
