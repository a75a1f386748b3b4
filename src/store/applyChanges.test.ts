/*
 * Runs a three-way merge on rows that give the saved value, the state before and after a change,
 * and the value to be saved next.
 */
import { applyChanges } from './applyChanges';

const positions = { scan: { currentTime: 10 }, sleep: { currentTime: 20 } };

test.each([
  [
    'keeps positions saved by another tab',
    { positions: { ...positions, walks: { currentTime: 5 } }, seen: true },
    { positions, seen: false },
    { positions: { ...positions, scan: { currentTime: 99 } }, seen: false },
    {
      positions: {
        scan: { currentTime: 99 },
        sleep: { currentTime: 20 },
        walks: { currentTime: 5 },
      },
      seen: true,
    },
  ],
  [
    'removes deleted fields',
    { positions },
    { positions },
    { positions: { scan: positions.scan } },
    { positions: { scan: positions.scan } },
  ],
  ['replaces lists as a whole', { ids: [1, 2] }, { ids: [1] }, { ids: [1, 3] }, { ids: [1, 3] }],
  [
    'returns the new value if nothing was saved',
    undefined,
    { seen: false },
    { seen: true },
    { seen: true },
  ],
])('%s', (_case, saved, previous, next, expected) => {
  // A deleted field comes back as a key with the value `undefined`, as `sleep` does in the second
  // row. The round trip through JSON drops such keys.
  expect(JSON.parse(JSON.stringify(applyChanges(saved, previous, next)))).toEqual(expected);
});
