import { NetworkError } from './request';

type Position = { latitude: number; longitude: number };

/** Counted from the member's answer to the browser's question. */
const settings: PositionOptions = { maximumAge: 60_000, timeout: 20_000 };

/** Roughly where the member is. Fails when the browser may not tell, or can't. */
export const currentPosition = (): Promise<Position> =>
  new Promise((resolve, reject) => {
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve({ latitude: coords.latitude, longitude: coords.longitude }),
      ({ code, PERMISSION_DENIED, message }) =>
        reject(code === PERMISSION_DENIED ? new Error(message) : new NetworkError()),
      settings,
    );
  });
