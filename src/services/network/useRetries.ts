import { useState } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useAgainWhenConnected } from './useAgainWhenConnected';

export interface Retries {
  /** Keeps what has to be done again. `name` says what failed: each counts once. */
  keep: (name: string, retry: () => void) => void;
  /** The same, and asks the member whether to do it now. `onCancel` is for a page that is nothing without it. */
  offer: (
    name: string,
    retry: () => void,
    title: string,
    message: string,
    onCancel?: () => void,
  ) => void;
  /** It has worked meanwhile. */
  forget: (name: string) => void;
}

/** All that has failed on one screen. */
function createRetries(): Retries & { run: () => void } {
  const failed = new Map<string, () => void>();
  const run = () => {
    const due = [...failed.values()];
    failed.clear();
    for (const retry of due) retry();
  };
  const keep: Retries['keep'] = (name, retry) => void failed.set(name, retry);
  return {
    run,
    keep,
    offer: (name, retry, title, message, onCancel) => {
      keep(name, retry);
      QVAlerts.showAlertWithRetry(title, message, run, onCancel);
    },
    forget: (name) => void failed.delete(name),
  };
}

/**
 * Of several alerts only the first one shows. Its Retry therefore starts all that has failed on the screen, and so does
 * a connection that is back.
 */
export function useRetries(): Retries {
  const [retries] = useState(createRetries);
  useAgainWhenConnected(true, retries.run);
  return retries;
}
