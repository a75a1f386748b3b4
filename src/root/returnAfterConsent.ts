/*
 * Reads a screen saved shortly before a restart and opens it once the app is ready.
 */
import { pause } from '@/platform/pause';
import { deviceStore } from '@/platform/stores/deviceStore';
import { isObject } from '@/resources/mergeDeep';
import { openScreen } from '@/services/navigation/goTo';
import { canStartWith } from './canStartWith';

const STORAGE_KEY = 'consentNavigationState';
const MAX_AGE_MS = 5000;
const NAVIGATION_DELAY_MS = 500;

/** Reopens the screen that `QVConsent.enforceConsent` saved before it restarted the app, if the app can start with it. */
export async function returnAfterConsent(appReady: Promise<unknown>): Promise<void> {
  try {
    // Without a record this parses `null`, which the next check turns away.
    const saved: unknown = JSON.parse((await deviceStore.getItem(STORAGE_KEY)) ?? 'null');
    if (!isObject(saved) || Date.now() - Number(saved.timestamp) >= MAX_AGE_MS) return;
    // Removed before the wait, so a restart in the meantime doesn't reopen the screen again.
    await deviceStore.removeItem(STORAGE_KEY);
    // Waits for the longer of the two: the delay is a minimum, even if the app is ready at once.
    await Promise.all([appReady, pause(NAVIGATION_DELAY_MS)]);
    const { screen, params } = saved as { screen?: string; params?: object };
    if (screen && canStartWith(screen)) openScreen(screen, params);
  } catch (failure) {
    console.warn('returnAfterConsent', failure);
  }
}
