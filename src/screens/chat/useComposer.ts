import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { chatClient } from '@/platform/chat';
import type { ChatPhoto, OpenText, Sender } from '@/services/chat/Sender';
import {
  clearMessageFromAsyncStorage,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
} from '@/services/drafts/messageDrafts';

/** What the member writes in one conversation. An unsent text waits there for them. */
export function useComposer(url: string, sender: Sender) {
  const [text, setText] = useState('');
  const [hasTyped, setHasTyped] = useState(false);
  const outgoing = useSyncExternalStore(sender.subscribe, sender.getState);
  const { isSending, fileProgress } = outgoing;
  const [photo = null] = outgoing.photos;

  useEffect(() => {
    let isDraftWanted = true;
    const end = sender.onSent(({ messageType }) => {
      if (messageType !== 'user') return;
      isDraftWanted = false;
      setText('');
    });
    void getMessageFromAsyncStorage(url).then((draft) => {
      if (!draft?.text || !isDraftWanted) return;
      if (draft.about) sender.remember(draft.about as OpenText);
      setText((typed) => typed || draft.text);
      setHasTyped(true);
    });
    return () => {
      isDraftWanted = false;
      end();
    };
  }, [url, sender]);

  const stopTyping = useEffectEvent(() => {
    if (text.trim()) chatClient().endTyping(url);
  });
  useEffect(() => () => stopTyping(), []);

  const onChangeText = (changed: string, isSuggestion = false) => {
    setText(changed);
    setHasTyped(!isSuggestion);
    if (changed) saveMessageInAsyncStorage(url, { text: changed });
    else void clearMessageFromAsyncStorage(url);
    if (changed.trim()) chatClient().startTyping(url);
    else chatClient().endTyping(url);
  };
  const setPhoto = (picked: ChatPhoto | null) => {
    if (picked) sender.keepPhoto(picked);
    else if (photo) sender.dropPhoto(photo);
  };
  return {
    text,
    photo,
    isSending,
    fileProgress,
    /** Ready-made words make way for the member's own. */
    hasTyped,
    /** Something would be lost with the page. */
    isUnsent: text !== '' && !isSending,
    onChangeText,
    setPhoto,
    /** For the sender, which keeps it from now on. */
    take: () => {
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
