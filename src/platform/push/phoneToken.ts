import { requireNativeModule } from 'expo';
import { unregisterForNotificationsAsync } from 'expo-notifications';

type TokenSource = { getDevicePushTokenAsync(): Promise<unknown> };

let pendingRequest: Promise<unknown> | undefined;

/**
 * Returns the phone's own push token, directly from the native module: once the function of expo-notifications has failed, it
 * throws the same error until the app restarts. Simultaneous calls share a request, because on iOS a second request would
 * cancel the first.
 */
export function getPhoneToken(): Promise<unknown> {
  if (pendingRequest) return pendingRequest;
  const request = requireNativeModule<TokenSource>('ExpoPushTokenManager')
    .getDevicePushTokenAsync()
    .finally(() => {
      if (pendingRequest === request) pendingRequest = undefined;
    });
  pendingRequest = request;
  return request;
}

/** Unregisters the phone from pushes. Also drops a pending token request: if iOS hasn't responded to it by now, it never will. */
export async function forgetPhoneToken(): Promise<void> {
  pendingRequest = undefined;
  await unregisterForNotificationsAsync();
}
