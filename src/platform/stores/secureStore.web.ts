import './replaceBlockedLocalStorage'; // must come first: if the browser blocks `localStorage`, using it throws otherwise
import type { TextStore } from './textStore';

/** Values that exceed the browser's quota. They are lost on reload. */
const overflow = new Map<string, string>();

/** Browsers have no keychain, so this uses `localStorage`. */
export const secureStore: TextStore = {
  getItem: (key) => overflow.get(key) ?? localStorage.getItem(key),
  setItem(key, value) {
    overflow.delete(key);
    try {
      localStorage.setItem(key, value);
    } catch (failure) {
      console.warn('The page storage is full', failure);
      localStorage.removeItem(key); // the old value is outdated
      overflow.set(key, value);
    }
  },
  removeItem(key) {
    overflow.delete(key);
    localStorage.removeItem(key);
  },
};
