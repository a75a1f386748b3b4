/** Storage that is always full, which the app can handle. */
const fullStorage = Object.create({
  length: 0,
  key: () => null,
  getItem: () => null,
  setItem() {
    throw new DOMException('The browser refuses all storage', 'QuotaExceededError');
  },
  removeItem() {},
  clear() {},
}) as Storage;

function isBlocked(): boolean {
  try {
    return !window.localStorage;
  } catch {
    return true;
  }
}

// When Safari blocks all cookies, any access to `localStorage` throws, in this app and in its libraries.
if (isBlocked()) Object.defineProperty(window, 'localStorage', { value: fullStorage });
