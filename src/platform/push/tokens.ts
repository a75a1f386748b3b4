import * as Notifications from 'expo-notifications';
import { forgetPhoneToken, getPhoneToken } from './phoneToken';

/** Error message of expo-notifications in a build without a Firebase project. */
const NO_FIREBASE_ERROR = /FirebaseApp is not initialized/;

async function ignoreMissingFirebase<Result>(
  task: () => Promise<Result>,
): Promise<Result | undefined> {
  try {
    return await task();
  } catch (failure) {
    if (NO_FIREBASE_ERROR.test((failure as Error).message)) return undefined;
    throw failure;
  }
}

/** On Android, the phone's own push token is its Firebase token. Returns undefined in builds without Firebase. */
export const getFirebaseToken = (): Promise<unknown> => ignoreMissingFirebase(getPhoneToken);

export const forgetTokens = (): Promise<void> => ignoreMissingFirebase(forgetPhoneToken);

export const getApnsToken = async (): Promise<unknown> => null;

export function onFirebaseToken(listener: (token: unknown) => void): () => void {
  const subscription = Notifications.addPushTokenListener(({ data }) => listener(data));
  return () => subscription.remove();
}
