import type * as Messaging from '@react-native-firebase/messaging';
import { TurboModuleRegistry } from 'react-native';
import { forgetPhoneToken, getPhoneToken } from './phoneToken';

/** Only a build with a Firebase project holds the kit's native half, and loading the rest without it ends the app. */
const kit = TurboModuleRegistry.get('NativeRNFBTurboMessaging')
  ? (require('@react-native-firebase/messaging') as typeof Messaging)
  : undefined;

/** Firebase has nothing to say before the phone is known to Apple's own service. */
async function registeredKit(): Promise<typeof Messaging | undefined> {
  if (kit) await getPhoneToken().catch(() => {});
  return kit;
}

/** Undefined in a build without Firebase. */
export async function getFirebaseToken(): Promise<unknown> {
  const messaging = await registeredKit();
  return messaging?.getToken(messaging.getMessaging());
}

export async function getApnsToken(): Promise<unknown> {
  const messaging = await registeredKit();
  return messaging?.getAPNSToken(messaging.getMessaging());
}

export async function forgetTokens(): Promise<void> {
  await forgetPhoneToken();
  await kit?.deleteToken(kit.getMessaging());
}

export const onFirebaseToken = (listener: (token: unknown) => void): (() => void) =>
  kit ? kit.onTokenRefresh(kit.getMessaging(), listener) : () => {};
