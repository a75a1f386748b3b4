/*
 * Drives the hook through a mocked connection watcher and the real event bus, and counts the calls
 * of `load`.
 */
import { renderHook } from '@testing-library/react-native';
import { watchConnection } from '@/platform/connection';
import { notificationEventBus } from '@/platform/eventBus';
import { useAgainWhenConnected } from './useAgainWhenConnected';

jest.mock('@/platform/connection', () => ({ watchConnection: jest.fn(() => () => {}) }));

test('what has failed is done again when the device is connected anew, or the chat', () => {
  const load = jest.fn();
  renderHook(() => useAgainWhenConnected(true, load));
  const tell = jest.mocked(watchConnection).mock.calls[0]![0];
  // A first report of being connected follows no loss, so it must not load again.
  tell(true); // as it is
  expect(load).not.toHaveBeenCalled();
  tell(false);
  tell(true);
  tell(true); // another network
  expect(load).toHaveBeenCalledTimes(1);
  // The chat's event loads without a preceding loss of the device's connection.
  notificationEventBus.trigger('SENDBIRD_RECONNECT_SUCCEEDED');
  expect(load).toHaveBeenCalledTimes(2);
});
