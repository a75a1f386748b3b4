import { randomId } from '@/platform/randomId';
import { secureStore } from '@/platform/stores/secureStore';

const storeKey = 'deviceId';

/** Tells this device from the member's others. It outlives every log-out. */
export function deviceId(): string {
  const known = secureStore.getItem(storeKey);
  if (known) return known;
  const id = randomId();
  secureStore.setItem(storeKey, id);
  return id;
}
