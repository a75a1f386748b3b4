import { useEffect, useEffectEvent } from 'react';
import { watchConnection } from '@/platform/connection';
import { notificationEventBus } from '@/platform/eventBus';

/**
 * Does again what has failed, once the connection is back: that of the device, or the chat's, which is also lost when only the
 * services can't be reached.
 */
export function useAgainWhenConnected(hasFailed: boolean, load: () => void): void {
  const again = useEffectEvent(load);
  useEffect(() => {
    if (!hasFailed) return undefined; // hundreds of pictures that are there needn't listen
    const listener = () => again();
    let isLost = false;
    const stop = watchConnection((isConnected) => {
      if (isConnected && isLost) again();
      isLost = !isConnected;
    });
    notificationEventBus.on('SENDBIRD_RECONNECT_SUCCEEDED', listener);
    return () => {
      stop();
      notificationEventBus.off('SENDBIRD_RECONNECT_SUCCEEDED', listener);
    };
  }, [hasFailed]);
}
