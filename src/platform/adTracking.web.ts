import { strings } from '@/resources/strings';
import type { AdTrackingStatus } from './adTracking';
import { showDialog } from './dialogs/dialog';
import { secureStore } from './stores/secureStore';

export type { AdTrackingStatus };

const storeKey = 'adTracking';

/** A browser has no such permission. The page asks in the phone's place, once, and keeps the answer. */
export async function getAdTrackingStatus(): Promise<AdTrackingStatus> {
  const kept = secureStore.getItem(storeKey);
  return kept === 'authorized' || kept === 'denied' ? kept : 'not-determined';
}

export async function showAdTrackingPrompt(): Promise<AdTrackingStatus> {
  const known = await getAdTrackingStatus();
  if (known !== 'not-determined') return known;
  return new Promise((resolve) => {
    const answer = (text: string, status: AdTrackingStatus) => ({
      text,
      onPress: () => {
        secureStore.setItem(storeKey, status);
        resolve(status);
      },
    });
    showDialog(
      `Allow “${strings.appName}” to track your activity across other companies’ apps and websites?`,
      '',
      [answer('Ask app not to track', 'denied'), answer('Allow', 'authorized')],
    );
  });
}

export async function changeAdTracking(): Promise<void> {
  secureStore.removeItem(storeKey);
  await showAdTrackingPrompt();
}
