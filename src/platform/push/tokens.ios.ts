import type * as Messaging from '@react-native-firebase/messaging';
import { TurboModuleRegistry } from 'react-native';
import { forgetPhoneToken, getPhoneToken } from './phoneToken';

/** Undefined in builds without a Firebase project: they lack the native module, and importing the package would crash the app. */
const firebase = TurboModuleRegistry.get('NativeRNFBTurboMessaging')
  ? (require('@react-native-firebase/messaging') as typeof Messaging)
  : undefined;

/** Firebase only returns tokens after the phone has registered with Apple's push service. */
async function getRegisteredFirebase(): Promise<typeof Messaging | undefined> {
  if (firebase) await getPhoneToken().catch(() => {});
  return firebase;
}

/** Returns undefined in builds without Firebase. */
export async function getFirebaseToken(): Promise<unknown> {
  const messaging = await getRegisteredFirebase();
  return messaging?.getToken(messaging.getMessaging());
}

export async function getApnsToken(): Promise<unknown> {
  const messaging = await getRegisteredFirebase();
  return messaging?.getAPNSToken(messaging.getMessaging());
}

export async function forgetTokens(): Promise<void> {
  await forgetPhoneToken();
  await firebase?.deleteToken(firebase.getMessaging());
}

export const onFirebaseToken = (listener: (token: unknown) => void): (() => void) =>
  firebase ? firebase.onTokenRefresh(firebase.getMessaging(), listener) : () => {};
