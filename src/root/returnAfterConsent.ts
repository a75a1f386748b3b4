import { deviceStore } from '@/platform/deviceStore';
import { isObject } from '@/resources/mergeDeep';
import { open } from '@/services/navigation/goTo';

const KEY = 'consentNavigationState';
const MAX_AGE = 5000;
const DELAY = 500;

/**
 * A change of consent restarts the app. This brings the person back to the screen that was open. It may wait for the
 * navigation as long as it likes.
 */
export async function returnAfterConsent(): Promise<void> {
  try {
    const saved: unknown = JSON.parse((await deviceStore.getItem(KEY)) ?? 'null');
    if (!isObject(saved) || Date.now() - Number(saved.timestamp) >= MAX_AGE) return;
    await deviceStore.removeItem(KEY);
    const { screen, params } = saved as { screen?: string; params?: object };
    if (screen) setTimeout(() => open(screen, params), DELAY);
  } catch (failure) {
    console.warn('returnAfterConsent', failure);
  }
}
