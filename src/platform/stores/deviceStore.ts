import deviceStore from '@react-native-async-storage/async-storage';

/** The device's key-value store. It keeps texts only. */
export { deviceStore };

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
    const entries = await deviceStore.multiGet(keys ?? (await deviceStore.getAllKeys()));
    const lines = entries.map(
      ([key, text], index) => `${index + 1}. ${key}: ${readable(key, text)}`,
    );
    const header = `The device store holds ${entries.length} keys`;
    console.debug(entries.length ? [header, ...lines].join('\n') : 'The device store is empty');
  } catch (error) {
    console.error('logAsyncStorage', error);
  }
}
