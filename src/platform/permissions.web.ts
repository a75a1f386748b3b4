/** A browser asks by itself. */
export const requestCameraPermission = () => Promise.resolve(undefined);
export const requestLocationPermission = requestCameraPermission;
