import { useEffect, useState } from 'react';
import { Platform } from 'react-native';

/** Phones may correct the last word after a text was sent, and put it back that way. Browsers don't. */
const LATE = Platform.OS === 'web' ? 0 : 100;

/**
 * Whether what the field reports has to be ignored: from the press of the button until the text has gone. When it stays,
 * because the sending failed, the member goes on with it.
 */
export function useLateEvents(isSending: boolean) {
  const [isSubmitted, setIsSubmitted] = useState(false);
  useEffect(() => {
    if (!isSubmitted || isSending) return undefined;
    const timer = setTimeout(() => setIsSubmitted(false), LATE);
    return () => clearTimeout(timer);
  }, [isSubmitted, isSending]);
  return { isSubmitted, submit: () => setIsSubmitted(true) };
}
