import * as SecureStore from 'expo-secure-store';
import type { TextStore } from './textStore';

// Readable while the phone is locked, as a push may start the app then. No backup takes them to another phone.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

/** Some phones lose the keys to their secure store. The app has to start and go on all the same. */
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

/** Small texts that other apps must not read, or that are needed while modules load. */
export const secureStore: TextStore = {
  getItem: (key) => attempt(() => SecureStore.getItem(key, options)) || null,
  setItem: write,
  // The kit can only delete later, which could take away a value written meanwhile.
  removeItem: (key) => write(key, ''),
};
