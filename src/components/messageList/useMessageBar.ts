import { useEffect, useRef, useState } from 'react';
import { constants } from '@/resources/constants';
import type { FloatingMessageBarHandle } from './FloatingMessageBar';

export interface BarMessage {
  label: string;
  onPress: () => void;
  /** Whether the bar hides after a while. */
  hidesAutomatically?: boolean;
}

/** State of a `FloatingMessageBar`, which shows one notice at a time, such as "See new replies". */
export function useMessageBar<Message extends BarMessage>() {
  const bar = useRef<FloatingMessageBarHandle>(null);
  const [currentNotice, setCurrentNotice] = useState<Message>();
  useEffect(() => {
    if (!currentNotice?.hidesAutomatically) return undefined;
    const timer = setTimeout(() => bar.current?.dismiss(), constants.DEFAULT_MESSAGE_BAR_TIMEOUT);
    return () => clearTimeout(timer);
  }, [currentNotice]);
  return {
    currentNotice,
    showNotice: (message: Message) => {
      setCurrentNotice(message);
      bar.current?.show();
    },
    dismiss: () => bar.current?.dismiss(),
    /** Props for the `FloatingMessageBar`. */
    barProps: {
      ref: bar,
      label: currentNotice?.label,
      onPressed: currentNotice?.onPress,
      onDismissed: () => setCurrentNotice(undefined),
    },
  };
}
