import './refusedStorage';
import type { TextStore } from './textStore';

/** What the browser has no room for. It lasts as long as the page. */
const overflow = new Map<string, string>();

/** A browser has no keychain: page storage has to do. */
export const secureStore: TextStore = {
  getItem: (key) => overflow.get(key) ?? localStorage.getItem(key),
  setItem(key, value) {
    overflow.delete(key);
    try {
      localStorage.setItem(key, value);
    } catch (failure) {
      console.warn('The page storage is full', failure);
      localStorage.removeItem(key); // what is there is out of date
      overflow.set(key, value);
    }
  },
  removeItem(key) {
    overflow.delete(key);
    localStorage.removeItem(key);
  },
};
