import { useEffect, useEffectEvent } from 'react';
import { notificationEventBus } from '@/platform/eventBus';

/** Loads a picture again that has failed, once the connection is back. */
export function useAgainWhenConnected(hasFailed: boolean, load: () => void): void {
  const again = useEffectEvent(load);
  useEffect(() => {
    if (!hasFailed) return undefined; // hundreds of pictures that are there needn't listen
    const listener = () => again();
    notificationEventBus.on('SENDBIRD_RECONNECT_SUCCEEDED', listener);
    return () => notificationEventBus.off('SENDBIRD_RECONNECT_SUCCEEDED', listener);
  }, [hasFailed]);
}
