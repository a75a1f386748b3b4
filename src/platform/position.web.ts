import { NetworkError } from './request';

type Position = { latitude: number; longitude: number };

/** The timeout starts once the member has answered the browser's permission prompt. */
const options: PositionOptions = { maximumAge: 60_000, timeout: 20_000 };

/**
 * Returns the member's approximate position. Rejects with a `NetworkError` if it can't be determined, and with another error
 * without permission.
 */
export const getCurrentPosition = (): Promise<Position> =>
  new Promise((resolve, reject) => {
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve({ latitude: coords.latitude, longitude: coords.longitude }),
      ({ code, PERMISSION_DENIED, message }) =>
        reject(code === PERMISSION_DENIED ? new Error(message) : new NetworkError()),
      options,
    );
  });
