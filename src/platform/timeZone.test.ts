/*
 * Checks `watchTimeZone` against a simulated engine cache. `getHours` is replaced by a mock that
 * remembers a zone per period, the cache is filled in one zone, and the captured `AppState`
 * listener then has to flush it after the zone has changed.
 */
import { AppState } from 'react-native';
import { watchTimeZone } from './timeZone';

const HALF_YEAR_MS = 182 * 24 * 3_600_000;

test('makes the engine forget the previous time zone when the app returns to the foreground', () => {
  let zone = 'New York';
  /** Time zones by period. Like the phones' engine, it replaces the one that was used least recently. */
  const cache = new Map<number, string>();
  jest.spyOn(Date.prototype, 'getHours').mockImplementation(function convert(this: Date) {
    const period = Math.floor(this.getTime() / HALF_YEAR_MS);
    // A period that is still cached keeps its old zone, even after `zone` has changed. Only
    // eviction makes the engine look again.
    const cachedZone = cache.get(period) ?? zone;
    // A `Map` iterates in insertion order. Deleting before setting moves the period to the end, so
    // the first key is the one used least recently.
    cache.delete(period);
    cache.set(period, cachedZone);
    const [leastRecent = 0] = cache.keys();
    if (cache.size > 32) cache.delete(leastRecent);
    return 0;
  });
  // Must be in place before `watchTimeZone` runs, as its recorded call is the only way to get at
  // the listener.
  const addEventListener = jest.spyOn(AppState, 'addEventListener');
  watchTimeZone();
  const changeState = addEventListener.mock.calls[0]?.[1] as (state: string) => void;

  // Converts 35 periods, 80 to 114. The first three are evicted again, which leaves a full cache
  // of 32, from 83 to 114, all with 'New York'.
  for (let period = 80; period < 115; period += 1) new Date(period * HALF_YEAR_MS).getHours();
  zone = 'Tokyo';
  changeState('background');
  changeState('active');
  // The set merges equal zones, so a single leftover 'New York' among the 32 entries fails the
  // test.
  expect([...new Set(cache.values())]).toEqual(['Tokyo']);
});
