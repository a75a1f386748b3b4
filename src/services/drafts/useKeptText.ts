import { useEffect, useState } from 'react';
import {
  clearMessageFromAsyncStorage,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
} from './messageDrafts';

/**
 * The text of a form that may be left before the service has it. Until it is forgotten or emptied, it is there again, in
 * the place of what the form starts with.
 */
export function useKeptText(id: string, start = '') {
  const [text, setText] = useState(start);
  const [untouched] = useState(start);
  useEffect(() => {
    void getMessageFromAsyncStorage(id).then((draft) => {
      if (draft) setText((typed) => (typed === untouched ? draft.text : typed));
    });
  }, [id, untouched]);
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
