import { resumeOutboxes } from '@/platform/collector/outbox';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { reopenPhotoPage } from '@/services/drafts/reopenPhotoPage';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { delayQuestions } from '@/services/navigation/openOnPage';
import { checkSessionAtStart, initializeSession } from '@/services/session/initializeSession';
import { createAppStore, type AppStore } from '@/store';
import { preloadFirstScreen } from './preloadFirstScreen';
import { returnAfterConsent } from './returnAfterConsent';
import { wireServices } from './wireServices';

async function startAnalytics(): Promise<void> {
  resumeOutboxes();
  await QVAnalytics.initialize().catch((failure: unknown) => console.warn('Analytics', failure));
}

/** Creates the store and restores its saved state. Then checks the session, which needs the member's saved token. */
async function prepareStore(): Promise<AppStore> {
  const { store, restored } = createAppStore();
  wireServices(store);
  await restored;
  await Promise.all([checkSessionAtStart(), startAnalytics(), preloadFirstScreen()]);
  await initializeSession();
  return store;
}

/** Does everything that must be finished before the first screen renders. Resolves with the store. */
export function startApp(): Promise<AppStore> {
  QVDeepLinks.expectLaunchLink(); // Android may start the app again with another link, while the JavaScript keeps running
  const storeReady = prepareStore();
  // Don't await `storeReady` first: the saved screen expires after 5 seconds. When it opens, it would close a question.
  void delayQuestions(returnAfterConsent(storeReady));
  void reopenPhotoPage(storeReady);
  return storeReady;
}
