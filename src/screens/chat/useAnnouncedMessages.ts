/*
 * Compares each loaded list of messages with the previous one by id, and reads out the other
 * member's additions that aren't older than the known messages.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { announce, clearAnnouncements } from '@/platform/announce';
import type { ChatMessage } from '@/store';
import type { ConversationState } from './state/conversation';
import { useIsInFront } from './useIsInFront';

/**
 * Announces new messages of the other member to screen readers while the chat is in front. Older messages that load later
 * aren't announced.
 */
export function useAnnouncedMessages(
  { status, messages }: Pick<ConversationState, 'status' | 'messages'>,
  isTheirs: (message: ChatMessage) => boolean,
  name = '',
): void {
  const isInFront = useIsInFront();
  const previous = useRef<readonly ChatMessage[]>(undefined);
  const announceNew = useEffectEvent(() => {
    const previousMessages = previous.current;
    // Updated before the early return, so messages that arrive in the background count as known
    // and aren't read out on return.
    previous.current = messages;
    if (!previousMessages || !isInFront) return;
    const knownIds = new Set(previousMessages.map(({ messageId }) => messageId));
    // If the previous list was empty, 0 lets the first message count as new.
    const oldestKnownTime = previousMessages[0]?.createdAt ?? 0;
    for (const message of messages) {
      const isNew = !knownIds.has(message.messageId) && message.createdAt >= oldestKnownTime;
      if (isNew && isTheirs(message)) announce(`${name}: ${message.message || 'Photo'}`);
    }
  });
  useEffect(() => {
    if (status === 'loaded') announceNew();
  }, [status, messages]);
  // `clearAnnouncements` is returned as the cleanup, so it runs when the screen leaves the front
  // or unmounts.
  useEffect(() => (isInFront ? clearAnnouncements : undefined), [isInFront]);
}
