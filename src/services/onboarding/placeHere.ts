import { QVConfig } from '@/config/QVConfig';
import { currentPosition } from '@/platform/position';
import { request } from '@/platform/request';
import { withinTime } from '@/services/session/withinTime';

const TIME_FOR_POSITION = 20_000;

/** What the geocoder knows of the place where the phone is, from the nearest to the widest. */
export async function placeHere<Result>(): Promise<Result[]> {
  const { latitude, longitude } = await withinTime(currentPosition(), TIME_FOR_POSITION);
  const query = new URLSearchParams({
    latlng: `${latitude},${longitude}`,
    key: QVConfig.get('google.mapsAPI'),
  });
  const answer = await request(`${QVConfig.get('addresses.geocode')}/json?${query}`);
  if (!answer.ok) throw new Error(`The geocoder answered ${answer.status}`);
  const { results = [] }: { results?: Result[] } = await answer.json();
  return results;
}
