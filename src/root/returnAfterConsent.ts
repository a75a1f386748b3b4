import { pause } from '@/platform/pause';
import { deviceStore } from '@/platform/stores/deviceStore';
import { isObject } from '@/resources/mergeDeep';
import { open } from '@/services/navigation/goTo';
import { mayOpen } from './mayOpen';

const KEY = 'consentNavigationState';
const MAX_AGE = 5000;
const DELAY = 500;

/**
 * A change of consent restarts the app. This brings the person back to the screen that was open, once the app has
 * started: whoever is signed out begins afresh there.
 */
export async function returnAfterConsent(started: Promise<unknown>): Promise<void> {
  try {
    const saved: unknown = JSON.parse((await deviceStore.getItem(KEY)) ?? 'null');
    if (!isObject(saved) || Date.now() - Number(saved.timestamp) >= MAX_AGE) return;
    await deviceStore.removeItem(KEY);
    await Promise.all([started, pause(DELAY)]);
    const { screen, params } = saved as { screen?: string; params?: object };
    if (screen && mayOpen(screen)) open(screen, params);
  } catch (failure) {
    console.warn('returnAfterConsent', failure);
  }
}
