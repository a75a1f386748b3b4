import {
  Accuracy,
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { isAndroid } from '@/resources/device';
import { requestLocationPermission } from './permissions';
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
  // On Android, the SDK also requests the exact location, again and again if the member only allows the approximate one.
  const isAllowed = isAndroid
    ? await requestLocationPermission()
    : (await requestForegroundPermissionsAsync()).granted;
  if (!isAllowed) throw new Error('The position may not be used');
  return withTimeout(locatePhone(), TIMEOUT_MS);
}
