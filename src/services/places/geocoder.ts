import { QVConfig } from '@/config/QVConfig';
import { getCurrentPosition } from '@/platform/position';
import { request } from '@/platform/request';

const TIMEOUT_MS = 10_000;

/** Codes of the US territories. The service treats them as countries. */
export const usTerritoryCodes: readonly string[] = ['AS', 'GU', 'MP', 'PR', 'VI'];

/** Decimal degrees. */
export interface Position {
  lat: number;
  lng: number;
}

interface Place {
  types: string[];
  address_components: { short_name: string }[];
  geometry: { location: Position };
}

/** Queries the geocoding service. Returns the best match first. */
async function queryGeocoder<Result>(params: Record<string, string>): Promise<Result[]> {
  const query = new URLSearchParams({ ...params, key: QVConfig.get('google.mapsAPI') });
  const response = await request(`${QVConfig.get('addresses.geocode')}/json?${query}`, {
    timeout: TIMEOUT_MS,
  });
  if (!response.ok) throw new Error(`The geocoder responded with ${response.status}`);
  // The HTTP status is 200 even if the service rejects the request.
  const { status, results = [] }: { status?: string; results?: Result[] } = await response.json();
  if (status !== 'OK' && status !== 'ZERO_RESULTS') throw new Error(`Geocoder error: ${status}`);
  return results;
}

/** Returns the places at the device's current position. */
export async function geocodeCurrentPosition<Result>(): Promise<Result[]> {
  const { latitude, longitude } = await getCurrentPosition();
  return queryGeocoder({ latlng: `${latitude},${longitude}` });
}

/**
 * Returns the position of a ZIP code or place name, or undefined if there is no such place. Doesn't find countries: their centre
 * may be far from where people live.
 */
export async function findPosition(place: string): Promise<Position | undefined> {
  const [bestMatch] = await queryGeocoder<Place>({ address: place });
  if (!bestMatch) return undefined;
  const { types, address_components: components, geometry } = bestMatch;
  const isTerritory = components.some(({ short_name: code }) => usTerritoryCodes.includes(code));
  return types.includes('country') && !isTerritory ? undefined : geometry.location;
}
