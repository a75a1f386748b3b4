import { reloadAppAsync } from 'expo';
import { deviceStore } from './stores/deviceStore';

/** A restart takes less time than this. */
const MAX_RESTART_MS = 30_000;

/** Restarts the app. Browsers reload the page. */
export async function restartApp(): Promise<void> {
  await deviceStore.setItem('restartedAt', String(Date.now())).catch(() => {});
  await reloadAppAsync();
}

/**
 * Whether the app has just restarted itself. Then the system reports the link of the original launch again, which must be
 * ignored. Later calls return false.
 */
export async function hasRestarted(): Promise<boolean> {
  const restartedAt = await deviceStore.getItem('restartedAt');
  await deviceStore.removeItem('restartedAt');
  return Date.now() - Number(restartedAt) < MAX_RESTART_MS;
}
