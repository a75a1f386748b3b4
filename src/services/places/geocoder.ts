import { QVConfig } from '@/config/QVConfig';
import { currentPosition } from '@/platform/position';
import { request } from '@/platform/request';

const TIME_FOR_ANSWER = 10_000;

/** In decimal degrees. */
export interface Position {
  lat: number;
  lng: number;
}

/** What the geocoder knows, from the nearest or best to the widest. */
async function ask<Result>(question: Record<string, string>): Promise<Result[]> {
  const query = new URLSearchParams({ ...question, key: QVConfig.get('google.mapsAPI') });
  const answer = await request(`${QVConfig.get('addresses.geocode')}/json?${query}`, {
    timeout: TIME_FOR_ANSWER,
  });
  if (!answer.ok) throw new Error(`The geocoder answered ${answer.status}`);
  // It says "OK" to the request even when it refuses to look.
  const { status, results = [] }: { status?: string; results?: Result[] } = await answer.json();
  if (status !== 'OK' && status !== 'ZERO_RESULTS') throw new Error(`The geocoder says ${status}`);
  return results;
}

/** The place where the phone is. */
export async function placeHere<Result>(): Promise<Result[]> {
  const { latitude, longitude } = await currentPosition();
  return ask({ latlng: `${latitude},${longitude}` });
}

/** Where a place is that somebody wrote: a ZIP code or a name. Nothing when there is no such place. */
export async function positionOf(place: string): Promise<Position | undefined> {
  const [best] = await ask<{ geometry: { location: Position } }>({ address: place });
  return best?.geometry.location;
}
