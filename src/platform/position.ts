import {
  Accuracy,
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';

type Position = { latitude: number; longitude: number };

const MAXIMUM_AGE = 60_000;

/** Roughly where the phone is. Fails when it may not tell, or can't. */
export async function currentPosition(): Promise<Position> {
  const { granted } = await requestForegroundPermissionsAsync();
  if (!granted) throw new Error('The position may not be used');
  const known = await getLastKnownPositionAsync({ maxAge: MAXIMUM_AGE });
  const { coords } = known ?? (await getCurrentPositionAsync({ accuracy: Accuracy.Balanced }));
  return coords;
}
