/*
 * Runs `findPosition` against a local sandbox server, which takes the geocoding service's place
 * through the address in `QVConfig`.
 */
import { QVConfig } from '@/config/QVConfig';
import { startSandbox } from '../../../sandbox/server';
import { findPosition } from './geocoder';

test('finds towns and US territories, but no countries', async () => {
  const { url, stop } = await startSandbox();
  const addresses = { ...QVConfig.get('addresses'), geocode: `${url}/geocode` };
  QVConfig.config = { ...QVConfig.config, addresses };
  const position = { lat: expect.any(Number), lng: expect.any(Number) };
  expect(await findPosition('Madison, WI')).toEqual(position);
  // Its type is a country too, but a component with the code PR lets it pass.
  expect(await findPosition('Puerto Rico')).toEqual(position);
  expect(await findPosition('Canada')).toBeUndefined();
  expect(await findPosition('Atlantis')).toBeUndefined();
  await stop();
});
