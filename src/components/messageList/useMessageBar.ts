import { useEffect, useRef, useState } from 'react';
import { constants } from '@/resources/constants';
import type { FloatingMessageBarHandle } from './FloatingMessageBar';

export interface BarMessage {
  label: string;
  onPress: () => void;
  /** Whether the bar hides after a while. */
  hidesAutomatically?: boolean;
}

/** State of a `FloatingMessageBar`, which shows one message at a time. */
export function useMessageBar<Message extends BarMessage>() {
  const bar = useRef<FloatingMessageBarHandle>(null);
  const [currentMessage, setCurrentMessage] = useState<Message>();
  useEffect(() => {
    if (!currentMessage?.hidesAutomatically) return undefined;
    const timer = setTimeout(() => bar.current?.dismiss(), constants.DEFAULT_MESSAGE_BAR_TIMEOUT);
    return () => clearTimeout(timer);
  }, [currentMessage]);
  return {
    currentMessage,
    showMessage: (message: Message) => {
      setCurrentMessage(message);
      bar.current?.show();
    },
    dismiss: () => bar.current?.dismiss(),
    /** Props for the `FloatingMessageBar`. */
    barProps: {
      ref: bar,
      label: currentMessage?.label,
      onPressed: currentMessage?.onPress,
      onDismissed: () => setCurrentMessage(undefined),
    },
  };
}
