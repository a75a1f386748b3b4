/** Never called in browsers, which show their own prompt when the feature is used. */
export const requestCameraPermission = () => Promise.resolve(undefined);
export const requestLocationPermission = requestCameraPermission;
