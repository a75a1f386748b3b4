import { PermissionsAndroid } from 'react-native';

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
    const { ACCESS_FINE_LOCATION, ACCESS_COARSE_LOCATION } = PermissionsAndroid.PERMISSIONS;
    // Android ignores who asks for the fine one alone. Members may choose to give the coarse one only.
    const given = await PermissionsAndroid.requestMultiple([
      ACCESS_FINE_LOCATION,
      ACCESS_COARSE_LOCATION,
    ]);
    return Object.values(given).includes('granted');
  } catch (error) {
    console.error('requestLocationPermission', JSON.stringify(error));
    return undefined;
  }
}
