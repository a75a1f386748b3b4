/*
 * Checks when `take` hands out the answer held by `ask`, and when it reads anew.
 */
import { onSessionEnd } from '@/services/session/logOut';
import { createAhead } from './createAhead';

jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));

test('an answer goes to the first who asks the same soon, and to nobody in the next session', async () => {
  jest.useFakeTimers();
  const ahead = createAhead<string>();
  const now = () => Promise.resolve('now');
  const askEarly = () => ahead.ask({ sort: 'new' }, () => Promise.resolve('early'));

  askEarly();
  expect(await ahead.take({ sort: 'new' }, now)).toBe('early');
  expect(await ahead.take({ sort: 'new' }, now)).toBe('now');

  askEarly();
  // A different request also discards what is held, hence the new `askEarly` before the next case.
  expect(await ahead.take({ sort: 'popular' }, now)).toBe('now');

  askEarly();
  // The fake clock moves `Date.now` too: 60 seconds exceed the limit of 30.
  jest.advanceTimersByTime(60_000);
  expect(await ahead.take({ sort: 'new' }, now)).toBe('now');

  askEarly();
  for (const [end] of jest.mocked(onSessionEnd).mock.calls) end();
  expect(await ahead.take({ sort: 'new' }, now)).toBe('now');
});
