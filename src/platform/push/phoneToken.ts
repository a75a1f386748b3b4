import { requireNativeModule } from 'expo';
import { unregisterForNotificationsAsync } from 'expo-notifications';

type TokenSource = { getDevicePushTokenAsync(): Promise<unknown> };

let asking: Promise<unknown> | undefined;

/**
 * The phone's own push token, from its source: the kit's function, once it has failed, gives that failure until the app
 * starts anew. On iPhones a second request would end the first.
 */
export function getPhoneToken(): Promise<unknown> {
  if (asking) return asking;
  const mine = requireNativeModule<TokenSource>('ExpoPushTokenManager')
    .getDevicePushTokenAsync()
    .finally(() => {
      if (asking === mine) asking = undefined;
    });
  asking = mine;
  return mine;
}

/** A request that an iPhone hasn't answered by now is over with it. */
export async function forgetPhoneToken(): Promise<void> {
  asking = undefined;
  await unregisterForNotificationsAsync();
}
