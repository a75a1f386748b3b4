import { useState } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useRetryOnReconnect } from './useRetryOnReconnect';

export interface Retries {
  /** Registers a failed action for retrying. An action with the same name replaces the previous one. */
  add: (name: string, retry: () => void) => void;
  /** Like `add`, but also shows an alert with a Retry button. Pass `onCancel` if the screen is useless without this data. */
  addWithAlert: (
    name: string,
    retry: () => void,
    title: string,
    message: string,
    onCancel?: () => void,
  ) => void;
  /** Removes an action that has succeeded meanwhile. */
  remove: (name: string) => void;
}

/** The failed actions of one screen. */
function createRetries(): Retries & { run: () => void } {
  const failedActions = new Map<string, () => void>();
  const run = () => {
    const retries = [...failedActions.values()];
    failedActions.clear();
    for (const retry of retries) retry();
  };
  const addAction: Retries['add'] = (name, retry) => void failedActions.set(name, retry);
  return {
    run,
    add: addAction,
    addWithAlert: (name, retry, title, message, onCancel) => {
      addAction(name, retry);
      QVAlerts.showAlertWithRetry(title, message, run, onCancel);
    },
    remove: (name) => void failedActions.delete(name),
  };
}

/**
 * Collects the failed actions of a screen, and retries them when the connection is restored. Only one alert shows at a time, so
 * its Retry button retries all failed actions.
 */
export function useRetries(): Retries {
  const [retries] = useState(createRetries);
  useRetryOnReconnect(true, retries.run); // `hasFailed` can always be true: without failed actions, `run` does nothing
  return retries;
}
