import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { isSessionAccepted, openSession } from '@/services/session/openSession';
import { createAppStore, type AppStore } from '@/store';
import { returnAfterConsent } from './returnAfterConsent';
import { wireServices } from './wireServices';

const startAnalytics = () =>
  QVAnalytics.initialize().catch((failure: unknown) => console.warn('Analytics', failure));

/**
 * All that has to be settled before the first screen is drawn. The saved state comes first: without it the back end
 * would be asked about nobody's session.
 */
export async function startApp(): Promise<AppStore> {
  void returnAfterConsent(); // first of all: what it looks for is good for seconds only
  const { store, restored } = createAppStore();
  wireServices(store);
  await restored;
  const [isAccepted] = await Promise.all([isSessionAccepted(), startAnalytics()]);
  await openSession(isAccepted);
  return store;
}
