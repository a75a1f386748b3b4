/*
 * Checks how `withChanges` carries the step from a former to a next state over to a kept record
 * that may differ from both. Each row gives a name, those three inputs and the expected record.
 */
import { withChanges } from './withChanges';

const places = { scan: { currentTime: 10 }, sleep: { currentTime: 20 } };

test.each([
  [
    'another tab’s places stay',
    { places: { ...places, walks: { currentTime: 5 } }, seen: true },
    { places, seen: false },
    { places: { ...places, scan: { currentTime: 99 } }, seen: false },
    {
      places: { scan: { currentTime: 99 }, sleep: { currentTime: 20 }, walks: { currentTime: 5 } },
      seen: true,
    },
  ],
  [
    'what was taken out is gone',
    { places },
    { places },
    { places: { scan: places.scan } },
    { places: { scan: places.scan } },
  ],
  ['a list is one value', { ids: [1, 2] }, { ids: [1] }, { ids: [1, 3] }, { ids: [1, 3] }],
  ['nothing is kept yet', undefined, { seen: false }, { seen: true }, { seen: true }],
])('%s', (_case, kept, former, next, expected) => {
  // An entry that was taken out remains as a key with the value undefined. The round trip through
  // JSON drops such keys.
  expect(JSON.parse(JSON.stringify(withChanges(kept, former, next)))).toEqual(expected);
});
