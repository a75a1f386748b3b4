/*
 * Turns a position or text into a geocoding response. `geocode` looks for a town first and for a
 * country by name only if there is none, so the result list has at most one entry. A malformed
 * position throws in `findTown`, and the error handler answers it with `INVALID_REQUEST` and
 * status 400.
 */
import { Hono } from 'hono';
import { HttpError } from '../service/httpError';
import { findCountryByName, findTownNear, findTownByText } from './places';
import { territories, type Country, type Town } from './towns';

const component = (type: string, long: string, short = long) => ({
  types: [type],
  long_name: long,
  short_name: short,
});

function findTown({ latlng, address }: Record<string, string>): Town | undefined {
  // The text wins if both parameters are sent.
  if (address) return findTownByText(address);
  const [latitude = NaN, longitude = NaN] = (latlng ?? '').split(',').map(Number);
  // The sum is NaN if either number is: "40.75" alone leaves the longitude NaN and is refused, as
  // is a request with neither parameter.
  if (Number.isNaN(latitude + longitude)) throw new HttpError(400, 'This is not a position.');
  return findTownNear(latitude, longitude);
}

function toTownResult([name, state, zip, lat, lng]: Town) {
  // A territory's code stands where other towns have their state. Such a town is reported with the
  // territory as its country, not the United States.
  const territory = territories.find(([, code]) => code === state);
  const [countryName, countryCode] = territory ?? ['United States', 'US'];
  return {
    types: ['locality', 'political'],
    formatted_address: `${name}, ${state} ${zip}`,
    geometry: { location: { lat, lng } },
    address_components: [
      component('postal_code', zip),
      component('locality', name),
      component('administrative_area_level_1', state),
      component('country', countryName, countryCode),
    ],
  };
}

const toCountryResult = ([name, code, lat, lng]: Country) => ({
  types: ['country', 'political'],
  formatted_address: name,
  geometry: { location: { lat, lng } },
  address_components: [component('country', name, code)],
});

function geocode(query: Record<string, string>) {
  const town = findTown(query);
  if (town) return [toTownResult(town)];
  const country = findCountryByName(query.address ?? '');
  return country ? [toCountryResult(country)] : [];
}

/** Geocodes a position, `GET /geocode/json?latlng=40.75,-74`, or a text, `?address=Madison`. */
export const geocodeService = () =>
  new Hono()
    .on('GET', ['/', '/json'], (context) => {
      // Finding nothing isn't an error: the status is 200 with an empty list, for example for a
      // position at sea.
      const results = geocode(context.req.query());
      return context.json({ status: results.length > 0 ? 'OK' : 'ZERO_RESULTS', results });
    })
    .onError((_, context) => context.json({ status: 'INVALID_REQUEST', results: [] }, 400));
