import { useEffect, useState } from 'react';
import {
  clearMessageFromAsyncStorage,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
} from './messageDrafts';

/** The text of a form that may be left before the service has it. Until it is forgotten or emptied, it is there again. */
export function useKeptText(id: string) {
  const [text, setText] = useState('');
  useEffect(() => {
    void getMessageFromAsyncStorage(id).then((draft) => {
      if (draft) setText((typed) => typed || draft.text);
    });
  }, [id]);
  return {
    text,
    setText: (changed: string) => {
      setText(changed);
      if (changed) saveMessageInAsyncStorage(id, { text: changed });
      else void clearMessageFromAsyncStorage(id);
    },
    forget: () => void clearMessageFromAsyncStorage(id),
  };
}
