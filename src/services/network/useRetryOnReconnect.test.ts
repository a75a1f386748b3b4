/*
 * Simulates connection changes by calling the callback that the hook passes to the mocked watcher,
 * and counts the retries.
 */
import { renderHook } from '@testing-library/react-native';
import { watchConnection } from '@/platform/connection';
import { notificationEventBus } from '@/platform/eventBus';
import { useRetryOnReconnect } from './useRetryOnReconnect';

jest.mock('@/platform/connection', () => ({ watchConnection: jest.fn(() => () => {}) }));

test('retries when the device or the chat reconnects', () => {
  const load = jest.fn();
  renderHook(() => useRetryOnReconnect(true, load));
  const setConnected = jest.mocked(watchConnection).mock.calls[0]![0];
  setConnected(true); // initial state
  expect(load).not.toHaveBeenCalled();
  setConnected(false);
  setConnected(true);
  // The earlier `true` has already reset `wasOffline`, so a repeated one adds no retry.
  setConnected(true); // switched to another network
  expect(load).toHaveBeenCalledTimes(1);
  // The chat's event retries directly, whatever the device last reported.
  notificationEventBus.trigger('SENDBIRD_RECONNECT_SUCCEEDED');
  expect(load).toHaveBeenCalledTimes(2);
});
