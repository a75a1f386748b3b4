import * as Notifications from 'expo-notifications';
import { forgetPhoneToken, getPhoneToken } from './phoneToken';

/** What the kit says in an app that was built without a Firebase project. */
const NO_PROJECT = /FirebaseApp is not initialized/;

async function unlessNoProject<Result>(task: () => Promise<Result>): Promise<Result | undefined> {
  try {
    return await task();
  } catch (failure) {
    if (NO_PROJECT.test((failure as Error).message)) return undefined;
    throw failure;
  }
}

/** On Android the phone's own push token is Firebase's. Undefined in a build without Firebase. */
export const getFirebaseToken = (): Promise<unknown> => unlessNoProject(getPhoneToken);

export const forgetTokens = (): Promise<void> => unlessNoProject(forgetPhoneToken);

export const getApnsToken = async (): Promise<unknown> => null;

export function onFirebaseToken(listener: (token: unknown) => void): () => void {
  const subscription = Notifications.addPushTokenListener(({ data }) => listener(data));
  return () => subscription.remove();
}
