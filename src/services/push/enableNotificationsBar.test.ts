/*
 * Checks on which calls the bar shows and which calls count. The counts live in `deviceStore`, so
 * it is emptied before each test, and permission is mocked as denied because permitted calls
 * aren't counted.
 */
import { deviceStore } from '@/platform/stores/deviceStore';
import {
  checkEnableNotificationsBar as check,
  clearEnableNotificationsBarCounts,
  getEnableNotificationsBarCount,
} from './enableNotificationsBar';
import { checkPushPermissionStatus } from './pushPermission';

jest.mock('@/services/analytics/QVErrorTracker', () => ({ QVErrorTracker: { notify: jest.fn() } }));
jest.mock('./pushPermission', () => ({ checkPushPermissionStatus: jest.fn() }));
beforeEach(async () => {
  jest.mocked(checkPushPermissionStatus).mockResolvedValue(false);
  await deviceStore.clear();
});

test.each([
  ['GROUPS_PUSH_OPTIN', [3, 12]],
  ['DISCOVER_PUSH_OPTIN', [3, 12]],
  ['GROUPS_CHAT_PUSH_OPTIN', [1, 6]],
  ['MATCH_REQUEST_PUSH_OPTIN', [1, 6]],
])('%s shows the bar on calls %j', async (key, expectedCalls) => {
  // In parallel, to check that no call is lost.
  const results = await Promise.all(Array.from({ length: 15 }, () => check(key)));
  // Results keep the order of the calls, and indexes become call numbers: a bar at index 2 is
  // reported as call 3.
  expect(results.flatMap((isShown, index) => (isShown ? [index + 1] : []))).toEqual(expectedCalls);
  await expect(getEnableNotificationsBarCount(key)).resolves.toBe(15);
});

test('doesn’t count while pushes are permitted, and restarts at zero after clearing', async () => {
  // Counted, since permission is still denied here. The next call finds it granted, so the count
  // stays at 1.
  await check('A');
  jest.mocked(checkPushPermissionStatus).mockResolvedValue(true);
  await expect(check('A')).resolves.toBe(false);
  await expect(getEnableNotificationsBarCount('A')).resolves.toBe(1);
  await clearEnableNotificationsBarCounts();
  await expect(getEnableNotificationsBarCount('A')).resolves.toBe(0);
});
