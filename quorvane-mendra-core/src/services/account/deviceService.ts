/*
 * Keeps the back end's record of a device up to date. The app name goes beside the body, and the
 * endpoint test expects it in the `APP-NAME` header.
 */
import type { DeviceType } from '../../model';
import { corePost } from '../../request';

export interface Device {
  _id: string;
  os: DeviceType;
  pushToken?: string | null;
  /** Only on iOS. */
  apnsToken?: string | null;
  loggedIn: boolean;
  appVersion: string;
}

export async function addOrUpdateDevice(device: Device, appName: string): Promise<unknown> {
  return corePost('/devices/addOrUpdateDevice', { device }, appName);
}

export async function removeDevice(deviceId: string, appName: string): Promise<unknown> {
  return corePost('/devices/removeDevice', { deviceId }, appName);
}

export async function updateDeviceData(
  deviceId: string,
  deviceType: DeviceType,
  pushToken: string | null,
  apnsToken: string | null | undefined,
  appVersion: string,
  appName: string,
): Promise<unknown> {
  // An undefined `apnsToken` disappears when the body becomes JSON, whereas null is sent as null.
  return corePost(
    '/native/updateDeviceData',
    { deviceId, deviceType, pushToken, apnsToken, appVersion },
    appName,
  );
}
