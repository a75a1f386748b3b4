/*
 * Keeps the answer to the tracking question in secureStore and derives the status from it. A saved
 * answer makes the prompt return at once, without a dialog. To change the answer, it is deleted
 * first, so that the question is asked again.
 */
import { strings } from '@/resources/strings';
import type { AdTrackingStatus } from './adTracking';
import { showDialog } from './dialogs/dialog';
import { secureStore } from './stores/secureStore';

export type { AdTrackingStatus };

const storeKey = 'adTracking';

/** Browsers have no permission for ad tracking. Instead, `showAdTrackingPrompt` asks in a dialog and saves the choice. */
export async function getAdTrackingStatus(): Promise<AdTrackingStatus> {
  const savedStatus = secureStore.getItem(storeKey);
  return savedStatus === 'authorized' || savedStatus === 'denied' ? savedStatus : 'not-determined';
}

export async function showAdTrackingPrompt(): Promise<AdTrackingStatus> {
  const savedStatus = await getAdTrackingStatus();
  if (savedStatus !== 'not-determined') return savedStatus;
  return new Promise((resolve) => {
    const createButton = (text: string, status: AdTrackingStatus) => ({
      text,
      // Saves before resolving, so a caller that continues already finds the new status in the
      // store.
      onPress: () => {
        secureStore.setItem(storeKey, status);
        resolve(status);
      },
    });
    showDialog(
      `Allow “${strings.appName}” to track your activity across other companies’ apps and websites?`,
      '',
      [createButton('Ask app not to track', 'denied'), createButton('Allow', 'authorized')],
    );
  });
}

export async function changeAdTracking(): Promise<void> {
  // From here until a button is pressed, the status is "not-determined".
  secureStore.removeItem(storeKey);
  await showAdTrackingPrompt();
}
