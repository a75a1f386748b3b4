import {
  Accuracy,
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { withTimeout } from './withTimeout';

type Position = { latitude: number; longitude: number };

const MAX_AGE_MS = 60_000;
const TIMEOUT_MS = 20_000;

async function locatePhone(): Promise<Position> {
  const lastKnown = await getLastKnownPositionAsync({ maxAge: MAX_AGE_MS });
  const { coords } = lastKnown ?? (await getCurrentPositionAsync({ accuracy: Accuracy.Balanced }));
  return coords;
}

/** Returns the phone's approximate position. Throws without permission or position. The permission prompt has no timeout. */
export async function getCurrentPosition(): Promise<Position> {
  const { granted } = await requestForegroundPermissionsAsync();
  if (!granted) throw new Error('The position may not be used');
  return withTimeout(locatePhone(), TIMEOUT_MS);
}
