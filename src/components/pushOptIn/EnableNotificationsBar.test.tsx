import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { analyticsEvents } from '@/resources/analyticsEvents';
import {
  EnableNotificationsBar,
  type EnableNotificationsBarHandle,
} from './EnableNotificationsBar';

const mockEvent = jest.fn();
const mockAsk = jest.fn();
const mockSync = jest.fn();
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: { event: (...sent: unknown[]) => mockEvent(...sent) },
}));
jest.mock('@/services/push/enableNotificationsBar', () => ({
  getEnableNotificationsBarCount: async () => 6,
}));
jest.mock('@/services/push/PushNotificationService', () => ({
  PushNotificationService: {
    promptPushPermission: () => mockAsk(),
    syncOsPushPermission: () => mockSync(),
  },
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());
const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

test.each([
  ['Tap to enable push notifications.', 'Enable', false, true],
  ['Tap to enable push notifications.', 'Enable', true, false],
  ['Close', 'Dismiss', undefined, false],
])('a tap on "%s" counts as %s', async (control, action, isGranted, opensGuide) => {
  mockEvent.mockClear();
  mockSync.mockClear();
  mockAsk.mockReset().mockResolvedValue(isGranted);
  const bar = createRef<EnableNotificationsBarHandle>();
  render(
    <EnableNotificationsBar
      ref={bar}
      title="Get notified"
      analyticsConstants={analyticsEvents.ENABLE_NOTIFICATIONS_BAR.DISCOVER}
      actionID="GROUPS_PUSH_OPTIN"
      user={{ photos: [] }}
    />,
  );
  expect(screen.queryByText('Get notified')).toBeNull();
  act(() => bar.current?.show());
  await pass(1000);
  expect(mockEvent).toHaveBeenLastCalledWith('PushOptIn:Discover:Viewed', { triggerCount: 6 });

  fireEvent.press(control === 'Close' ? screen.getByLabelText(control) : screen.getByText(control));
  await pass(1000);
  expect(mockEvent).toHaveBeenLastCalledWith('PushOptIn:Discover:Action', {
    triggerCount: 6,
    action,
  });
  expect(mockAsk).toHaveBeenCalledTimes(isGranted === undefined ? 0 : 1);
  expect(mockSync).toHaveBeenCalledTimes(isGranted ? 1 : 0); // the settings follow
  expect(screen.queryByText('Get notified')).toBeNull();
  expect(screen.queryByText('Open Settings') !== null).toBe(opensGuide);
});
