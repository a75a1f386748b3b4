/*
 * Ties a `ConversationStore` to a mounted chat screen. One effect enters the store and feeds it
 * sent messages, received ones and typing changes, and its state comes back through
 * `useSyncExternalStore`. The last message of that state drives two more effects, which notify the
 * caller and mark the conversation as read.
 */
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { explainFailure } from '@/lib/failures';
import { chatClient } from '@/platform/chat';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useAppEvent } from '@/platform/eventBus';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { MessageSender } from '@/services/chat/MessageSender';
import { markAsRead } from '@/services/conversations/conversations';
import type { ChatMessage } from '@/store';
import { ConversationStore } from './state/ConversationStore';
import { useIsInFront } from './useIsInFront';

interface Options {
  url: string;
  messageSender: MessageSender;
  /** Called for messages by the other member. */
  onMessageReceived: () => void;
  /**
   * Also called for sent messages and after the first page has loaded, not just for received
   * messages.
   */
  onNewestMessageChanged: (message: ChatMessage) => void;
  closeScreen: () => void;
}

/** Loads the messages of a conversation, and keeps them up to date while mounted. */
export function useMessages({
  url,
  messageSender,
  onMessageReceived,
  onNewestMessageChanged,
  closeScreen,
}: Options) {
  const isInFront = useIsInFront();
  const [isAtEnd, setIsAtEnd] = useState(true);
  // Built once with the first `url`, so each mount serves a single conversation.
  const [store] = useState(() => new ConversationStore(url));
  const state = useSyncExternalStore(store.subscribe, store.getState);
  const onFailure = useEffectEvent((failure: unknown) => {
    QVErrorTracker.notify(new Error('SendBird: Get Message List Fail.', { cause: failure }));
    // `loadOlder` suits both cases: it requests the newest page while nothing is loaded, and older
    // ones after that.
    QVAlerts.showAlertWithRetry(
      strings.errors.bummer,
      explainFailure(failure),
      () => void store.loadOlder(),
      () => {
        if (store.getState().status !== 'loaded') closeScreen(); // stays open if there are messages to read
      },
    );
  });

  const handleMessageReceived = useEffectEvent(onMessageReceived);
  const newest = state.messages.at(-1);
  useEffect(() => {
    store.enter((failure) => onFailure(failure));
    const cleanups = [
      messageSender.onSent(store.addSent),
      chatClient().listen({
        onMessageReceived(channelUrl, message) {
          if (channelUrl !== url) return;
          // The store is updated first, so it already contains the message when the caller is
          // notified.
          store.receive(message);
          handleMessageReceived();
        },
        onTyping(channelUrl, isTyping) {
          if (channelUrl === url) store.setTyping(isTyping);
        },
      }),
    ];
    return () => {
      // Removes `onFailure` from the store and drops pending responses, so a late failure shows no
      // alert on another screen.
      store.leave();
      for (const cleanup of cleanups) cleanup();
    };
  }, [store, messageSender, url]);
  useAppEvent('SENDBIRD_RECONNECT_SUCCEEDED', store.loadMissed);

  const handleNewest = useEffectEvent(onNewestMessageChanged);
  // Compares the message by identity: a typing change keeps the object, while a newer message or
  // another copy of the last one runs this again.
  useEffect(() => {
    if (newest) handleNewest(newest);
  }, [newest]);
  // Runs again when the screen comes to the front or the list returns to its end, so a message
  // that arrived in the meantime is marked then.
  useEffect(() => {
    if (!newest || !isInFront || !isAtEnd) return; // stays unread until the member sees it
    markAsRead(url, newest.messageId).catch((failure: unknown) => QVErrorTracker.notify(failure));
  }, [url, newest, isInFront, isAtEnd]);

  return { ...state, loadOlder: () => void store.loadOlder(), setIsAtEnd };
}
