/*
 * Goes through the cases in which `take` returns the prefetched response or fetches again, with a
 * mocked session end and a fake clock.
 */
import { onSessionEnd } from '@/services/session/logOut';
import { createPrefetch } from './createPrefetch';

jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));

test('hands out a prefetched response once, for the same request, while it is recent and the session lasts', async () => {
  jest.useFakeTimers();
  const prefetch = createPrefetch<string>();
  const fetchNow = () => Promise.resolve('now');
  const startPrefetch = () => prefetch.start({ sort: 'new' }, () => Promise.resolve('early'));

  startPrefetch();
  expect(await prefetch.take({ sort: 'new' }, fetchNow)).toBe('early');
  expect(await prefetch.take({ sort: 'new' }, fetchNow)).toBe('now');

  startPrefetch();
  // `take` empties the slot before it compares the requests, so even this mismatch uses the
  // response up.
  expect(await prefetch.take({ sort: 'popular' }, fetchNow)).toBe('now');

  startPrefetch();
  jest.advanceTimersByTime(60_000);
  expect(await prefetch.take({ sort: 'new' }, fetchNow)).toBe('now');

  startPrefetch();
  // The mock has recorded the callback that `createPrefetch` registered; calling it stands for a
  // logout.
  for (const [endSession] of jest.mocked(onSessionEnd).mock.calls) endSession();
  expect(await prefetch.take({ sort: 'new' }, fetchNow)).toBe('now');
});
