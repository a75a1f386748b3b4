import { getEnabledOptions } from './enabledOptions';

test('keeps what is still offered, in the words it was chosen by', () => {
  const chosen = { b: 'Old words', gone: 'Gone', A: 'Capital' };
  expect(getEnabledOptions(chosen, [{ code: 'a' }, { code: 'b' }])).toEqual({ b: 'Old words' });
  expect(getEnabledOptions(chosen, undefined)).toEqual({});
});
