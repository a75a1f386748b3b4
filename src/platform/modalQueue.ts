import { createContext, useContext, useEffect, useState } from 'react';
import { isIPhone } from '@/resources/device';
import { observable, useObservable } from './observable';

/** How long iOS takes to dismiss a modal, with and without animation. */
const DISMISS_MS = 700;
const DISMISS_UNANIMATED_MS = 50;

export const createModalQueue = () => observable<readonly object[]>([]);

/** Open modals of one page, or of one parent modal, oldest first. */
export const ModalQueueContext = createContext(createModalQueue());

/**
 * Whether an open modal may be shown. iOS shows only one modal per page, and silently drops a second one. So the second one waits
 * here until the first has closed.
 */
export function useModalTurn(isOpen: boolean, isAnimated: boolean): boolean {
  const queue = useContext(ModalQueueContext);
  const [first] = useObservable(queue);
  const [queueEntry, setQueueEntry] = useState<object>();
  const dismissMs = isAnimated ? DISMISS_MS : DISMISS_UNANIMATED_MS;
  useEffect(() => {
    if (!isOpen || !isIPhone) return undefined;
    const entry = {};
    setQueueEntry(entry);
    queue.set([...queue.get(), entry]);
    const leaveQueue = () => queue.set(queue.get().filter((other) => other !== entry));
    return () => {
      // Otherwise, a modal that reopens would be shown for one commit while iOS is still dismissing it.
      setQueueEntry(undefined);
      if (queue.get()[0] === entry) setTimeout(leaveQueue, dismissMs);
      else leaveQueue();
    };
  }, [isOpen, dismissMs, queue]);
  return isOpen && (!isIPhone || (queueEntry !== undefined && queueEntry === first));
}
