import {
  Accuracy,
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { withinTime } from './withinTime';

type Position = { latitude: number; longitude: number };

const MAXIMUM_AGE = 60_000;
const PATIENCE = 20_000;

async function findPosition(): Promise<Position> {
  const known = await getLastKnownPositionAsync({ maxAge: MAXIMUM_AGE });
  const { coords } = known ?? (await getCurrentPositionAsync({ accuracy: Accuracy.Balanced }));
  return coords;
}

/** Roughly where the phone is. Fails when it may not tell, or can't. The member may take any time to allow it. */
export async function currentPosition(): Promise<Position> {
  const { granted } = await requestForegroundPermissionsAsync();
  if (!granted) throw new Error('The position may not be used');
  return withinTime(findPosition(), PATIENCE);
}
