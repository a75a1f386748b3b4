import { useEffect, useState } from 'react';
import {
  clearMessageFromAsyncStorage,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
} from './messageDrafts';

/**
 * Returns a form's text, and saves it while the member types. When the form opens again, the saved text is loaded and replaces
 * `initialText`, unless the member has typed something meanwhile.
 */
export function useSavedText(id: string, initialText = '') {
  const [text, setText] = useState(initialText);
  const [textAtStart] = useState(initialText);
  useEffect(() => {
    void getMessageFromAsyncStorage(id).then((draft) => {
      if (draft) setText((currentText) => (currentText === textAtStart ? draft.text : currentText));
    });
  }, [id, textAtStart]);
  return {
    text,
    setText: (newText: string) => {
      setText(newText);
      if (newText) saveMessageInAsyncStorage(id, { text: newText });
      else void clearMessageFromAsyncStorage(id);
    },
    /**
     * Deletes the saved text, for example after it was sent. Not if another one was saved since: the form may have been opened again
     * while the text was being sent. The form's field stays as it is.
     */
    clear: () =>
      void getMessageFromAsyncStorage(id).then((draft) => {
        if (draft?.text === text) void clearMessageFromAsyncStorage(id);
      }),
  };
}
