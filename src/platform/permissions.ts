import { Keyboard, PermissionsAndroid } from 'react-native';

/** Android only; nothing, which counts as refused, when the request fails. */
export async function requestCameraPermission(): Promise<boolean | undefined> {
  try {
    const { CAMERA, WRITE_EXTERNAL_STORAGE } = PermissionsAndroid.PERMISSIONS;
    const given = await PermissionsAndroid.requestMultiple([CAMERA, WRITE_EXTERNAL_STORAGE]);
    // Newer systems refuse the storage permission for good, since pictures no longer need it.
    return given[CAMERA] === 'granted' && given[WRITE_EXTERNAL_STORAGE] !== 'denied';
  } catch (error) {
    console.error('requestCameraPermission', JSON.stringify(error));
    return undefined;
  }
}

/** Android only; nothing, which counts as refused, when the request fails. */
export async function requestLocationPermission(): Promise<boolean | undefined> {
  try {
    const { ACCESS_FINE_LOCATION } = PermissionsAndroid.PERMISSIONS;
    return (await PermissionsAndroid.request(ACCESS_FINE_LOCATION)) === 'granted';
  } catch (error) {
    console.error('requestLocationPermission', JSON.stringify(error));
    return undefined;
  }
}

/** Resolves once the keyboard has had the time to begin leaving. */
export async function dismissKeyBoard(): Promise<void> {
  Keyboard.dismiss();
  await new Promise((resolve) => setTimeout(resolve, 50));
}
