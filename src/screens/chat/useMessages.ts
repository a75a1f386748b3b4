import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { explain } from '@/lib/failures';
import { chatClient } from '@/platform/chat';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useAppEvent } from '@/platform/eventBus';
import { strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { Sender } from '@/services/chat/Sender';
import { markAsRead } from '@/services/conversations/conversations';
import type { ChatMessage } from '@/store';
import { ConversationStore } from './state/ConversationStore';
import { useIsInFront } from './useIsInFront';

interface Settings {
  url: string;
  sender: Sender;
  /** The other member has said something. */
  onAnswer: () => void;
  onNewest: (message: ChatMessage) => void;
  leave: () => void;
}

/** What was said in a conversation, kept up to date while its screen is there. */
export function useMessages({ url, sender, onAnswer, onNewest, leave }: Settings) {
  const isInFront = useIsInFront();
  const [isAtEnd, setIsAtEnd] = useState(true);
  const [store] = useState(() => new ConversationStore(url));
  const state = useSyncExternalStore(store.subscribe, store.getState);
  const onFailure = useEffectEvent((failure: unknown) => {
    QVErrorTracker.notify(new Error('SendBird: Get Message List Fail.', { cause: failure }));
    QVAlerts.showAlertWithRetry(
      strings.errors.bummer,
      explain(failure),
      () => void store.loadOlder(),
      () => {
        if (store.getState().status !== 'loaded') leave(); // nobody is thrown out while reading or writing
      },
    );
  });

  const answered = useEffectEvent(onAnswer);
  const newest = state.messages.at(-1);
  useEffect(() => {
    store.enter((failure) => onFailure(failure));
    const ends = [
      sender.onSent(store.addSent),
      chatClient().listen({
        onMessageReceived(channelUrl, message) {
          if (channelUrl !== url) return;
          store.receive(message);
          answered();
        },
        onTyping(channelUrl, isTyping) {
          if (channelUrl === url) store.setTyping(isTyping);
        },
      }),
    ];
    return () => {
      store.leave();
      for (const end of ends) end();
    };
  }, [store, sender, url]);
  useAppEvent('SENDBIRD_RECONNECT_SUCCEEDED', store.catchUp);

  const tellNewest = useEffectEvent(onNewest);
  useEffect(() => {
    if (newest) tellNewest(newest);
  }, [newest]);
  useEffect(() => {
    if (!newest || !isInFront || !isAtEnd) return; // what comes while nobody looks stays unread
    markAsRead(url, newest.messageId).catch((failure: unknown) => QVErrorTracker.notify(failure));
  }, [url, newest, isInFront, isAtEnd]);

  return { ...state, loadOlder: () => void store.loadOlder(), setIsAtEnd };
}
