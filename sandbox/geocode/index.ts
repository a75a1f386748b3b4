import { Hono } from 'hono';
import { HttpError } from '../service/httpError';
import { findTownNear, findTownByText } from './places';
import type { Town } from './towns';

const component = (type: string, long: string, short = long) => ({
  types: [type],
  long_name: long,
  short_name: short,
});

function findTown({ latlng, address }: Record<string, string>): Town | undefined {
  if (address) return findTownByText(address);
  const [latitude = NaN, longitude = NaN] = (latlng ?? '').split(',').map(Number);
  if (Number.isNaN(latitude + longitude)) throw new HttpError(400, 'This is not a position.');
  return findTownNear(latitude, longitude);
}

const toResult = ([name, state, zip, lat, lng]: Town) => ({
  formatted_address: `${name}, ${state} ${zip}`,
  geometry: { location: { lat, lng } },
  address_components: [
    component('postal_code', zip),
    component('locality', name),
    component('administrative_area_level_1', state),
    component('country', 'United States', 'US'),
  ],
});

/** Geocodes a position, `GET /geocode/json?latlng=40.75,-74`, or a text, `?address=Madison`. */
export const geocodeService = () =>
  new Hono()
    .on('GET', ['/', '/json'], (context) => {
      const town = findTown(context.req.query());
      return context.json(
        town
          ? { status: 'OK', results: [toResult(town)] }
          : { status: 'ZERO_RESULTS', results: [] },
      );
    })
    .onError((_, context) => context.json({ status: 'INVALID_REQUEST', results: [] }, 400));
