import { reloadAppAsync } from 'expo';
import { deviceStore } from './stores/deviceStore';

/** A restart takes less. */
const MAX_AGE = 30_000;

/** Starts the app anew. In a browser the page loads again. */
export async function restartApp(): Promise<void> {
  await deviceStore.setItem('restartedAt', String(Date.now())).catch(() => {});
  await reloadAppAsync();
}

/** Whether the app has just started itself anew. The system then says once more what first opened it. */
export async function hasRestarted(): Promise<boolean> {
  const time = await deviceStore.getItem('restartedAt');
  await deviceStore.removeItem('restartedAt');
  return Date.now() - Number(time) < MAX_AGE;
}
