/*
 * Checks that a reconnect reloads a failed home feed page only while its retry is still
 * registered.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { FlatFeedHandle } from '@/components/feeds/FlatFeed';
import { notificationEventBus } from '@/platform/eventBus';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useRetries } from '@/services/network/useRetries';
import { useFeedFailures } from './useFeedFailures';

jest.mock('@/services/session/appStore', () => ({ member: () => ({ oauthId: 'me' }) }));

test.each([
  ['loads again', false, 1],
  ['isn’t loaded again if it has loaded meanwhile', true, 0],
])('when the connection is back, a failed page %s', (_, hasLoaded, refreshCount) => {
  jest.spyOn(QVAlerts, 'showAlertWithRetry').mockReturnValue(true);
  jest.useFakeTimers();
  const refresh = jest.fn();
  const list = { current: { refresh } as unknown as FlatFeedHandle };
  const { result } = renderHook(() => useFeedFailures(list, useRetries()));
  const fail = () => result.current.streamErrorHandler(new Error('offline'), 'get-feed');
  // The first failure only starts the timer of the silent retry. Running the timers causes the
  // single refresh counted below, and the second failure registers a retry with an alert instead.
  fail();
  jest.runAllTimers();
  fail();
  expect(refresh).toHaveBeenCalledTimes(1);

  if (hasLoaded) result.current.onFeedLoaded();
  // Forgets the silent retry, so the expected 1 or 0 covers only what the reconnect causes.
  refresh.mockClear();
  act(() => notificationEventBus.trigger('SENDBIRD_RECONNECT_SUCCEEDED'));
  expect(refresh).toHaveBeenCalledTimes(refreshCount);
  jest.useRealTimers();
});
