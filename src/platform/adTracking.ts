import {
  getTrackingPermissionsAsync,
  requestTrackingPermissionsAsync,
  type PermissionResponse,
} from 'expo-tracking-transparency';
import { isAndroid } from '@/resources/device';
import { QVUtil } from './QVUtil';

/** Whether advertisers may read the phone's advertising identifier. "unavailable": nobody is asked here. */
export type AdTrackingStatus = 'authorized' | 'denied' | 'not-determined' | 'unavailable';

function statusOf({ granted, status }: PermissionResponse): AdTrackingStatus {
  if (isAndroid) return 'unavailable';
  if (granted) return 'authorized';
  return status === 'undetermined' ? 'not-determined' : 'denied';
}

export const getAdTrackingStatus = async (): Promise<AdTrackingStatus> =>
  statusOf(await getTrackingPermissionsAsync());

/** The system asks the member once at most; later it answers by itself. */
export const showAdTrackingPrompt = async (): Promise<AdTrackingStatus> =>
  statusOf(await requestTrackingPermissionsAsync());

/** For a member who thinks otherwise now. The phone's settings have a switch for it only once the system has asked. */
export async function changeAdTracking(): Promise<void> {
  if ((await getAdTrackingStatus()) === 'not-determined') await showAdTrackingPrompt();
  else await QVUtil.openSettings();
}
