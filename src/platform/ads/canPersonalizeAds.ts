import { getAdTrackingStatus } from '../adTracking';
import { consent } from '../consent';

/** Whether the member has consented to personalized ads and, where the system asks about tracking, has allowed that as well. */
export const canPersonalizeAds = async (): Promise<boolean> =>
  (await consent.getStatus()) === 1 &&
  ['authorized', 'unavailable'].includes(await getAdTrackingStatus());
