import { useEffect, useEffectEvent, useRef } from 'react';
import { announce, clearAnnouncements } from '@/platform/announce';
import type { ChatMessage } from '@/store';
import type { Conversation } from './state/conversation';
import { useIsInFront } from './useIsInFront';

/** Announces new messages of the other member while the chat is in front. Loaded history isn't new. */
export function useAnnouncedMessages(
  { status, messages }: Pick<Conversation, 'status' | 'messages'>,
  isTheirs: (message: ChatMessage) => boolean,
  name = '',
): void {
  const isInFront = useIsInFront();
  const previous = useRef<readonly ChatMessage[]>(undefined);
  const announceNew = useEffectEvent(() => {
    const known = previous.current;
    previous.current = messages;
    if (!known || !isInFront) return;
    const knownIds = new Set(known.map(({ messageId }) => messageId));
    const historyEnd = known[0]?.createdAt ?? 0;
    for (const message of messages) {
      const isNew = !knownIds.has(message.messageId) && message.createdAt >= historyEnd;
      if (isNew && isTheirs(message)) announce(`${name}: ${message.message || 'Photo'}`);
    }
  });
  useEffect(() => {
    if (status === 'loaded') announceNew();
  }, [status, messages]);
  useEffect(() => (isInFront ? clearAnnouncements : undefined), [isInFront]);
}
