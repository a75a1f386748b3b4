import type { TextStore } from './textStore';

/** A browser has no keychain: page storage has to do. */
export const secureStore: TextStore = {
  getItem: (key) => localStorage.getItem(key),
  setItem: (key, value) => localStorage.setItem(key, value),
  removeItem: (key) => localStorage.removeItem(key),
};
