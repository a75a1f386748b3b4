import { useEffect, useState } from 'react';
import { Platform } from 'react-native';

/** Phones may autocorrect the last word after the send button was tapped or the keyboard was closed. Browsers don't. */
export const AUTOCORRECTION_DELAY_MS = Platform.OS === 'web' ? 0 : 100;

/**
 * `isSubmitted` is true from the tap on the send button until `isSending` is false again. Meanwhile, the text field ignores
 * changes: an autocorrection would put the text back into the field. If sending fails, the member can continue editing.
 */
export function useSubmittedState(isSending: boolean) {
  const [isSubmitted, setIsSubmitted] = useState(false);
  useEffect(() => {
    if (!isSubmitted || isSending) return undefined;
    const timer = setTimeout(() => setIsSubmitted(false), AUTOCORRECTION_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isSubmitted, isSending]);
  return { isSubmitted, markAsSubmitted: () => setIsSubmitted(true) };
}
