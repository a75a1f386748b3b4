import { requireNativeModule } from 'expo';

type TokenSource = { getDevicePushTokenAsync(): Promise<unknown> };

let asking: Promise<unknown> | undefined;

/**
 * The phone's own push token, from its source: the kit's function, once it has failed, gives that failure until the app
 * starts anew. On iPhones a second request would end the first.
 */
export function getPhoneToken(): Promise<unknown> {
  asking ??= requireNativeModule<TokenSource>('ExpoPushTokenManager')
    .getDevicePushTokenAsync()
    .finally(() => {
      asking = undefined;
    });
  return asking;
}
