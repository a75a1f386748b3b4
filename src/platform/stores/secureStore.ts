import * as SecureStore from 'expo-secure-store';
import type { TextStore } from './textStore';

// Readable while the phone is locked: a push may start the app then.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK };

/** Small texts that other apps must not read, or that are needed while modules load. */
export const secureStore: TextStore = {
  getItem: (key) => SecureStore.getItem(key, options) || null,
  setItem: (key, value) => SecureStore.setItem(key, value, options),
  // The kit can only delete later, which could take away a value written meanwhile.
  removeItem: (key) => SecureStore.setItem(key, '', options),
};
