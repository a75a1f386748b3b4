import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { chatClient } from '@/platform/chat';
import type { ChatPhoto, UnconfirmedText, MessageSender } from '@/services/chat/MessageSender';
import {
  clearMessageFromAsyncStorage,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
} from '@/services/drafts/messageDrafts';

/** State of a conversation's composer. Saves the unsent text on the device and restores it. */
export function useComposer(url: string, messageSender: MessageSender) {
  const [text, setText] = useState('');
  const [hasTyped, setHasTyped] = useState(false);
  const senderState = useSyncExternalStore(messageSender.subscribe, messageSender.getState);
  const { isSending, isTextLocked, fileProgress } = senderState;
  const [photo = null] = senderState.photos;

  useEffect(() => {
    let shouldRestoreDraft = true;
    const unsubscribe = messageSender.onSent(({ messageType }) => {
      if (messageType !== 'user') return; // a photo, which was already removed from the composer
      shouldRestoreDraft = false;
      setText('');
    });
    void getMessageFromAsyncStorage(url).then((draft) => {
      if (!draft?.text || !shouldRestoreDraft) return;
      // `about` is only set if the text was being sent when the app was closed. It contains the message's id. If the member sends the
      // text again, it gets the same id, so that the service doesn't store it twice.
      if (draft.about) messageSender.restoreText(draft.about as UnconfirmedText);
      setText((typed) => typed || draft.text);
      setHasTyped(true);
    });
    return () => {
      shouldRestoreDraft = false;
      unsubscribe();
    };
  }, [url, messageSender]);

  const stopTyping = useEffectEvent(() => {
    if (text.trim()) chatClient().endTyping(url);
  });
  useEffect(() => () => stopTyping(), []);

  const onChangeText = (nextText: string, isSuggestion = false) => {
    setText(nextText);
    setHasTyped(!isSuggestion);
    if (nextText) saveMessageInAsyncStorage(url, { text: nextText });
    else void clearMessageFromAsyncStorage(url);
    if (nextText.trim()) chatClient().startTyping(url);
    else chatClient().endTyping(url);
  };
  const setPhoto = (picked: ChatPhoto | null) => {
    if (picked) messageSender.addPhoto(picked);
    else if (photo) messageSender.removePhoto(photo);
  };
  return {
    text,
    photo,
    isSending,
    isTextLocked,
    fileProgress,
    /** Whether the member has written a text. Suggestions are hidden then. */
    hasTyped,
    /** Whether closing the screen would discard a text. */
    hasUnsentText: text !== '' && !isTextLocked,
    onChangeText,
    setPhoto,
    /** Returns the message to send, and ends the typing indicator. */
    finishMessage: () => {
      chatClient().endTyping(url);
      return { text: text.trimEnd(), photo };
    },
    discard: () => {
      setPhoto(null);
      setText('');
      return clearMessageFromAsyncStorage(url);
    },
  };
}

export type Composer = ReturnType<typeof useComposer>;
