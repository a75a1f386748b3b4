import { PermissionsAndroid } from 'react-native';

/** Android only. Returns undefined, which counts as denied, when the request throws. */
export async function requestCameraPermission(): Promise<boolean | undefined> {
  try {
    const { CAMERA, WRITE_EXTERNAL_STORAGE } = PermissionsAndroid.PERMISSIONS;
    const results = await PermissionsAndroid.requestMultiple([CAMERA, WRITE_EXTERNAL_STORAGE]);
    // Images no longer need the storage permission. Newer Android versions always refuse it, with "never_ask_again".
    return results[CAMERA] === 'granted' && results[WRITE_EXTERNAL_STORAGE] !== 'denied';
  } catch (error) {
    console.error('requestCameraPermission', JSON.stringify(error));
    return undefined;
  }
}

/**
 * Android only. Requests the approximate location, which is enough for a zip code. Returns undefined, which counts as denied, when the
 * request throws.
 */
export async function requestLocationPermission(): Promise<boolean | undefined> {
  try {
    const { ACCESS_COARSE_LOCATION } = PermissionsAndroid.PERMISSIONS;
    return (await PermissionsAndroid.request(ACCESS_COARSE_LOCATION)) === 'granted';
  } catch (error) {
    console.error('requestLocationPermission', JSON.stringify(error));
    return undefined;
  }
}
