import { randomId } from '@/platform/randomId';
import { secureStore } from '@/platform/stores/secureStore';

const storeKey = 'deviceId';

/** Returns a random id for this device. It persists across log-outs. */
export function deviceId(): string {
  const storedId = secureStore.getItem(storeKey);
  if (storedId) return storedId;
  const id = randomId();
  secureStore.setItem(storeKey, id);
  return id;
}
