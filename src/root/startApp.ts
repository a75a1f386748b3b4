import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { returnWithPhoto } from '@/services/drafts/photoPlace';
import { QVDeepLinks } from '@/services/links/QVDeepLinks';
import { checkAtStart, openSession } from '@/services/session/openSession';
import { createAppStore, type AppStore } from '@/store';
import { fetchFirstPage } from './fetchFirstPage';
import { returnAfterConsent } from './returnAfterConsent';
import { wireServices } from './wireServices';

const startAnalytics = () =>
  QVAnalytics.initialize().catch((failure: unknown) => console.warn('Analytics', failure));

/** The saved state comes first: without it the back end would be asked about nobody's session. */
async function openStore(): Promise<AppStore> {
  const { store, restored } = createAppStore();
  wireServices(store);
  await restored;
  await Promise.all([checkAtStart(), startAnalytics(), fetchFirstPage()]);
  await openSession();
  return store;
}

/** All that has to be settled before the first screen is drawn. */
export function startApp(): Promise<AppStore> {
  QVDeepLinks.expectLaunchLink();
  const started = openStore();
  void returnAfterConsent(started); // at once: what it looks for is good for seconds only
  void returnWithPhoto(started);
  return started;
}
