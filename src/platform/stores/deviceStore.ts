import store from '@react-native-async-storage/async-storage';
import { isMembers, type DeviceKey } from './deviceKeys';
import { giveUp, isOurs, isShared } from './ownership';

interface DeviceStore {
  getItem: (key: DeviceKey) => Promise<string | null>;
  setItem: (key: DeviceKey, text: string) => Promise<void>;
  removeItem: (key: DeviceKey) => Promise<void>;
  getAllKeys: () => Promise<readonly string[]>;
  clear: () => Promise<void>;
}

/** What is a member's is there only as long as they are the one who is signed in. */
const guarded: DeviceStore = {
  ...store,
  getItem: async (key) => (isMembers(key) && !isOurs() ? null : store.getItem(key)),
  async setItem(key, text) {
    if (!isMembers(key) || isOurs()) await store.setItem(key, text);
  },
  async removeItem(key) {
    if (!isMembers(key) || isOurs()) await store.removeItem(key);
  },
};

/** The device's key-value store. It keeps texts only. `deviceKeys` says whose each of them is. */
export const deviceStore: DeviceStore = isShared ? guarded : store;

/** Leaves nothing on the device that belongs to the member alone. Whoever is still on the way in keeps their consent. */
export async function forgetMember(wasSignedIn = true): Promise<void> {
  if (!giveUp()) return;
  const keys = await store.getAllKeys();
  await store.multiRemove(
    keys.filter((key) => isMembers(key) && (wasSignedIn || key !== 'consent')),
  );
}

const secret = /token|password/i;
const masked = (key: string, value: unknown) =>
  secret.test(key) && typeof value === 'string' && value ? '***' : value;

function readable(key: string, text: string | null): string {
  try {
    return JSON.stringify(masked(key, JSON.parse(text ?? '')), masked, 2);
  } catch {
    return String(masked(key, text));
  }
}

/** Lists what the device keeps for the app in the debug log, credentials masked. */
export async function logAsyncStorage(keys?: readonly string[]): Promise<void> {
  try {
    const entries = await store.multiGet(keys ?? (await store.getAllKeys()));
    const lines = entries.map(
      ([key, text], index) => `${index + 1}. ${key}: ${readable(key, text)}`,
    );
    const header = `The device store holds ${entries.length} keys`;
    console.debug(entries.length ? [header, ...lines].join('\n') : 'The device store is empty');
  } catch (error) {
    console.error('logAsyncStorage', error);
  }
}
