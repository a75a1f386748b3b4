/** Has no room for anything, which the app can live with. */
const noRoom = Object.create({
  length: 0,
  key: () => null,
  getItem: () => null,
  setItem() {
    throw new DOMException('The browser refuses all storage', 'QuotaExceededError');
  },
  removeItem() {},
  clear() {},
}) as Storage;

function isRefused(): boolean {
  try {
    return !window.localStorage;
  } catch {
    return true;
  }
}

// Safari does so when it blocks all cookies: already to look at the page storage throws, here and in the kits.
if (isRefused()) Object.defineProperty(window, 'localStorage', { value: noRoom });
