import {
  getTrackingPermissionsAsync,
  requestTrackingPermissionsAsync,
  type PermissionResponse,
} from 'expo-tracking-transparency';
import { isAndroid } from '@/resources/device';
import { QVUtil } from './QVUtil';

/** Whether advertisers may read the phone's advertising ID. "unavailable": the platform has no such permission. */
export type AdTrackingStatus = 'authorized' | 'denied' | 'not-determined' | 'unavailable';

function toStatus({ granted, status }: PermissionResponse): AdTrackingStatus {
  if (isAndroid) return 'unavailable';
  if (granted) return 'authorized';
  return status === 'undetermined' ? 'not-determined' : 'denied';
}

export const getAdTrackingStatus = async (): Promise<AdTrackingStatus> =>
  toStatus(await getTrackingPermissionsAsync());

/** The system shows its prompt only once. Later calls return the member's earlier choice. */
export const showAdTrackingPrompt = async (): Promise<AdTrackingStatus> =>
  toStatus(await requestTrackingPermissionsAsync());

/**
 * Lets the member change their choice in the system settings. Before the first prompt, these have no switch for it, so the prompt
 * is shown instead.
 */
export async function changeAdTracking(): Promise<void> {
  if ((await getAdTrackingStatus()) === 'not-determined') await showAdTrackingPrompt();
  else await QVUtil.openSettings();
}
