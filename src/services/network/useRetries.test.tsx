/*
 * Checks that an alert for a covered page is held back until that page is in front again, and that
 * it is then shown only if its action is still registered as failed.
 */
import { NavigationRouteContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { notificationEventBus } from '@/platform/eventBus';
import { openWaitingOverlays } from '@/services/navigation/openOnPage';
import { useRetries } from './useRetries';

/**
 * Changing `key` moves the user to another page. The `mock` prefix lets the hoisted `jest.mock`
 * factory refer to this variable.
 */
const mockPage = { key: '' };
jest.mock('@/services/navigation/goTo', () => ({
  navigationRef: { isReady: () => true, getCurrentRoute: () => mockPage },
}));

const page = { key: 'thread-1', name: 'GroupThreadContainer' };
const wrapper = ({ children }: { children: ReactNode }) => (
  <NavigationRouteContext value={page}>{children}</NavigationRouteContext>
);

test.each([
  ['is shown there if the action still fails', false, 1],
  ['is dropped if the action was retried meanwhile', true, 0],
])('an alert waits for its page, and %s', async (_, isRetried, alertCount) => {
  const showAlert = jest.spyOn(QVAlerts, 'showAlertWithRetry').mockReset().mockReturnValue(true);
  const { result } = renderHook(useRetries, { wrapper });
  mockPage.key = 'composer-1';
  result.current.addWithAlert('post', () => {}, 'Error', '');
  // Reconnecting runs the retries and empties the map of failed actions, so the waiting alert no
  // longer finds "post" when its turn comes.
  if (isRetried) act(() => notificationEventBus.trigger('SENDBIRD_RECONNECT_SUCCEEDED'));
  expect(showAlert).not.toHaveBeenCalled();
  mockPage.key = page.key;
  await openWaitingOverlays();
  expect(showAlert).toHaveBeenCalledTimes(alertCount);
});
