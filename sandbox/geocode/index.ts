import { Hono } from 'hono';
import { townAt } from './places';

const component = (type: string, long: string, short = long) => ({
  types: [type],
  long_name: long,
  short_name: short,
});

/** Turns a position into a place: `GET /geocode/json?latlng=40.75,-74`. */
export const geocodeService = () =>
  new Hono().on('GET', ['/', '/json'], (context) => {
    const [latitude = NaN, longitude = NaN] = (context.req.query('latlng') ?? '')
      .split(',')
      .map(Number);
    if (Number.isNaN(latitude + longitude))
      return context.json({ status: 'INVALID_REQUEST', results: [] }, 400);
    const town = townAt(latitude, longitude);
    if (!town) return context.json({ status: 'ZERO_RESULTS', results: [] });
    const [name, state, zip] = town;
    const parts = [
      component('postal_code', zip),
      component('locality', name),
      component('administrative_area_level_1', state),
      component('country', 'United States', 'US'),
    ];
    return context.json({
      status: 'OK',
      results: [{ formatted_address: `${name}, ${state} ${zip}`, address_components: parts }],
    });
  });
