/*
 * Takes the bar through one full visit for each way of leaving it: open through the ref, check the
 * Viewed event, tap, then check the Action event and the permission calls. The analytics, count
 * and push services are mocked and the clock is faked, so a slide ends only when the test advances
 * the time.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { analyticsEvents } from '@/resources/analyticsEvents';
import {
  EnableNotificationsBar,
  type EnableNotificationsBarHandle,
} from './EnableNotificationsBar';

const mockTrackEvent = jest.fn();
const mockPromptPermission = jest.fn();
const mockSyncPermission = jest.fn();
// Jest lifts `jest.mock` calls above the constants, so the arrow function reads `mockTrackEvent`
// only when an event is sent.
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: { event: (...sent: unknown[]) => mockTrackEvent(...sent) },
}));
jest.mock('@/services/push/enableNotificationsBar', () => ({
  getEnableNotificationsBarCount: async () => 6,
}));
jest.mock('@/services/push/PushNotificationService', () => ({
  PushNotificationService: {
    promptPushPermission: () => mockPromptPermission(),
    syncOsPushPermission: () => mockSyncPermission(),
  },
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());
/**
 * The async variant also lets promises settle between timers, which the awaited count needs before
 * its event is sent.
 */
const advanceTime = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

test.each([
  ['Tap to enable push notifications.', 'Enable', false, true],
  ['Tap to enable push notifications.', 'Enable', true, false],
  ['Close', 'Dismiss', undefined, false],
])('a tap on "%s" tracks the action "%s"', async (control, action, isGranted, opensGuide) => {
  mockTrackEvent.mockClear();
  mockSyncPermission.mockClear();
  mockPromptPermission.mockReset().mockResolvedValue(isGranted);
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
  // Covers the 500 ms delay and the 200 ms slide of `show`, 700 ms in all.
  await advanceTime(1000);
  expect(mockTrackEvent).toHaveBeenLastCalledWith('PushOptIn:Discover:Viewed', { triggerCount: 6 });

  fireEvent.press(control === 'Close' ? screen.getByLabelText(control) : screen.getByText(control));
  await advanceTime(1000);
  expect(mockTrackEvent).toHaveBeenLastCalledWith('PushOptIn:Discover:Action', {
    triggerCount: 6,
    action,
  });
  // `undefined` marks the row for Close, which must not ask for permission at all.
  expect(mockPromptPermission).toHaveBeenCalledTimes(isGranted === undefined ? 0 : 1);
  expect(mockSyncPermission).toHaveBeenCalledTimes(isGranted ? 1 : 0);
  expect(screen.queryByText('Get notified')).toBeNull();
  expect(screen.queryByText('Open Settings') !== null).toBe(opensGuide);
});
