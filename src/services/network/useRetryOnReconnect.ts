import { useEffect, useEffectEvent } from 'react';
import { watchConnection } from '@/platform/connection';
import { notificationEventBus } from '@/platform/eventBus';

/**
 * Calls `load` again after a failure, once the device or the chat has reconnected. Watching the device's connection isn't enough:
 * the device may stay online while the services are unreachable.
 */
export function useRetryOnReconnect(hasFailed: boolean, load: () => void): void {
  const retry = useEffectEvent(load);
  useEffect(() => {
    if (!hasFailed) return undefined; // every image uses this hook, but only failed ones need a listener
    const listener = () => retry();
    let wasOffline = false;
    const stop = watchConnection((isConnected) => {
      if (isConnected && wasOffline) retry();
      wasOffline = !isConnected;
    });
    notificationEventBus.on('SENDBIRD_RECONNECT_SUCCEEDED', listener);
    return () => {
      stop();
      notificationEventBus.off('SENDBIRD_RECONNECT_SUCCEEDED', listener);
    };
  }, [hasFailed]);
}
