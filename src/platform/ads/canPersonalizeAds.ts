import { getAdTrackingStatus } from '../adTracking';
import { consent } from '../consent';

/** Whether the member has consented to personalized ads, and hasn't asked the app not to track them. */
export const canPersonalizeAds = async (): Promise<boolean> =>
  (await consent.getStatus()) === 1 && (await getAdTrackingStatus()) !== 'denied';
