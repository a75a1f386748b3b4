import * as SecureStore from 'expo-secure-store';
import type { TextStore } from './textStore';

// Values are readable while the phone is locked, because a push may start the app then. They can't be restored on another phone.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

/** Some phones lose the keys of their secure store. The app must still start and work. */
function attempt<Result>(run: () => Result): Result | null {
  try {
    return run();
  } catch (failure) {
    console.warn('The secure store can’t be used', failure);
    return null;
  }
}
const write = (key: string, value: string) =>
  void attempt(() => SecureStore.setItem(key, value, options));

/** Synchronous store for secrets, and for strings that are needed while modules load. */
export const secureStore: TextStore = {
  getItem: (key) => attempt(() => SecureStore.getItem(key, options)) || null,
  setItem: write,
  // expo-secure-store can only delete asynchronously, which could remove a value written in the meantime.
  removeItem: (key) => write(key, ''),
};
