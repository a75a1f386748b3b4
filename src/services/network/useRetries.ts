import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useState } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { openOnPage } from '@/services/navigation/openOnPage';
import { useRetryOnReconnect } from './useRetryOnReconnect';

export interface Retries {
  /** Registers a failed action for retrying. An action with the same name replaces the previous one. */
  add: (name: string, retry: () => void) => void;
  /**
   * Like `add`, but also shows an alert with a Retry button. While another page covers the screen, the alert waits, and is dropped if
   * the action is retried or removed meanwhile. Pass `onCancel` if the screen is useless without this data.
   */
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
function createRetries(pageKey?: string): Retries & { run: () => void } {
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
      openOnPage(() => {
        if (failedActions.has(name)) QVAlerts.showAlertWithRetry(title, message, run, onCancel);
      }, pageKey);
    },
    remove: (name) => void failedActions.delete(name),
  };
}

/**
 * Collects the failed actions of a screen, and retries them when the connection is restored. Only one alert shows at a time, so
 * its Retry button retries all failed actions. Outside of any page, alerts wait for home.
 */
export function useRetries(): Retries {
  const pageKey = useContext(NavigationRouteContext)?.key;
  const [retries] = useState(() => createRetries(pageKey));
  useRetryOnReconnect(true, retries.run); // `hasFailed` can always be true: without failed actions, `run` does nothing
  return retries;
}
