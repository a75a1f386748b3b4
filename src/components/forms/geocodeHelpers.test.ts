/*
 * Checks that each getter takes the first component of its type across all results, or returns
 * null if there is none.
 */
import { getCountryCode, getCountryName, getLocality, getPostalCode } from './geocodeHelpers';

/**
 * The wanted type comes second, so a lookup that reads only `types[0]` would fail.
 */
const component = (type: string, long_name: string, short_name = long_name) => ({
  types: ['political', type],
  long_name,
  short_name,
});

test('reads each part of the address from the first result that has it', () => {
  const results = [
    { address_components: [component('postal_code', '02139')] },
    {
      address_components: [
        component('locality', 'Cambridge'),
        component('country', 'United States', 'US'),
      ],
    },
    { address_components: [component('locality', 'Boston')] },
  ];
  expect(getPostalCode(results)).toBe('02139');
  expect(getLocality(results)).toBe('Cambridge');
  expect(getCountryCode(results)).toBe('US');
  expect(getCountryName(results)).toBe('United States');
  expect(getCountryCode([])).toBeNull();
});
