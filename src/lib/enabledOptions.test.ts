/*
 * Checks which chosen options survive a comparison with the offered ones.
 */
import { getEnabledOptions } from './enabledOptions';

test('keeps the options that are still offered, with the texts they had when they were chosen', () => {
  // Codes are compared exactly, so "A" is dropped although "a" is offered.
  const chosen = { b: 'Old words', gone: 'Gone', A: 'Capital' };
  expect(getEnabledOptions(chosen, [{ code: 'a' }, { code: 'b' }])).toEqual({ b: 'Old words' });
  expect(getEnabledOptions(chosen, undefined)).toEqual({});
});
