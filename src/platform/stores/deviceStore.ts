import store from '@react-native-async-storage/async-storage';
import { isMemberKey, type DeviceKey } from './deviceKeys';
import { releaseStore, ownsStore, isStoreShared } from './ownership';

interface DeviceStore {
  getItem: (key: DeviceKey) => Promise<string | null>;
  setItem: (key: DeviceKey, text: string) => Promise<void>;
  removeItem: (key: DeviceKey) => Promise<void>;
  getAllKeys: () => Promise<readonly string[]>;
  clear: () => Promise<void>;
}

/** For browsers, whose tabs share one store: a tab can access member data only while its own member is the one signed in. */
const guardedStore: DeviceStore = {
  ...store,
  getItem: async (key) => (isMemberKey(key) && !ownsStore() ? null : store.getItem(key)),
  async setItem(key, text) {
    if (!isMemberKey(key) || ownsStore()) await store.setItem(key, text);
  },
  async removeItem(key) {
    if (!isMemberKey(key) || ownsStore()) await store.removeItem(key);
  },
};

/** Key-value store for strings on the device. `deviceKeys` lists all keys and their owners. */
export const deviceStore: DeviceStore = isStoreShared ? guardedStore : store;

/** Removes all member data from the device. Consent stays if the member hadn't completed the sign-in. */
export async function removeMemberData(wasSignedIn = true): Promise<void> {
  if (!releaseStore()) return;
  const keys = await store.getAllKeys();
  await store.multiRemove(
    keys.filter((key) => isMemberKey(key) && (wasSignedIn || key !== 'consent')),
  );
}

const secretKey = /token|password/i;
const maskSecret = (key: string, value: unknown) =>
  secretKey.test(key) && typeof value === 'string' && value ? '***' : value;

function toReadable(key: string, text: string | null): string {
  try {
    return JSON.stringify(maskSecret(key, JSON.parse(text ?? '')), maskSecret, 2);
  } catch {
    return String(maskSecret(key, text));
  }
}

/** Logs everything the app has stored on the device, with credentials masked. */
export async function logAsyncStorage(keys?: readonly string[]): Promise<void> {
  try {
    const entries = await store.multiGet(keys ?? (await store.getAllKeys()));
    const lines = entries.map(
      ([key, text], index) => `${index + 1}. ${key}: ${toReadable(key, text)}`,
    );
    const header = `The device store holds ${entries.length} keys`;
    console.debug(entries.length ? [header, ...lines].join('\n') : 'The device store is empty');
  } catch (error) {
    console.error('logAsyncStorage', error);
  }
}
