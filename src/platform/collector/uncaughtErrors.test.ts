/*
 * Plays the part of Hermes: a fake tracker captures the options it is given, and the test calls
 * their `onUnhandled` itself. `__DEV__` must be false, or the tracker isn't installed.
 */
import { onUncaughtError } from './uncaughtErrors';

test('reports unhandled promise rejections in production', () => {
  const enablePromiseRejectionTracker = jest.fn();
  jest.replaceProperty(globalThis as { __DEV__?: boolean }, '__DEV__', false);
  Object.assign(globalThis, { HermesInternal: { enablePromiseRejectionTracker } });
  const report = jest.fn();
  onUncaughtError(report);
  const [{ onUnhandled }] = enablePromiseRejectionTracker.mock.lastCall;
  onUnhandled(1, 'lost');
  expect(report).toHaveBeenCalledWith('lost');
});
