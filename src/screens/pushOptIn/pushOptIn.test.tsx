/*
 * Presses the page's buttons and checks the analytics events, the calls to the push service and
 * the closing of the stack. Navigation, analytics, session and push service are mocked, so the
 * outcome depends on the stored permission and on how the mocked prompt settles.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { PushNotificationService } from '@/services/push/PushNotificationService';
import { PushOptInContainer } from './PushOptInContainer';

const mockCloseStack = jest.fn();
let mockIsAllowed = false;
jest.mock('@react-navigation/native', () => ({
  useNavigation: () => ({}),
}));
// Jest moves `jest.mock` above the variables, so the arrow function is needed: it reads
// `mockCloseStack` when called, not while the module is being mocked.
jest.mock('@/services/navigation/closePage', () => ({ closeStack: () => mockCloseStack() }));
jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: jest.fn() } }));
jest.mock('@/services/session/appStore', () => ({
  member: () => ({ settings: { osPushPermissions: mockIsAllowed } }),
}));
jest.mock('@/services/push/PushNotificationService', () => ({
  PushNotificationService: {
    promptPushPermission: jest.fn(async () => {}),
    syncOsPushPermission: jest.fn(async () => {}),
  },
}));

const { event } = QVAnalytics as unknown as Record<'event', jest.Mock>;
/**
 * The mocked prompt resolves to undefined, which counts as not granted. In the 'allows' row, the
 * sync therefore follows from the stored setting, which `mockIsAllowed` makes true.
 */
const { promptPushPermission, syncOsPushPermission } = jest.mocked(PushNotificationService);

test.each([
  ['Not now', 'Dismiss', { asked: 0, synced: 0 }, 'refuses'],
  ['Close', 'Dismiss', { asked: 0, synced: 0 }, 'refuses'],
  ['Yes, enable', 'Enable', { asked: 1, synced: 1 }, 'allows'],
  ['Yes, enable', 'Enable', { asked: 1, synced: 0 }, 'refuses'],
  ['Yes, enable', 'Enable', { asked: 1, synced: 0 }, 'fails'],
])(
  '"%s" reports "%s" and closes the page, with the calls %j if the system %s',
  async (name, action, calls, systemResult) => {
    jest.clearAllMocks();
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    mockIsAllowed = systemResult === 'allows';
    if (systemResult === 'fails')
      promptPushPermission.mockRejectedValueOnce(new Error('no answer'));
    render(<PushOptInContainer />);
    // The asynchronous `act` lets the awaited prompt settle, so the sync and the closing have
    // happened before the checks.
    await act(async () => fireEvent.press(screen.getByRole('button', { name })));
    expect(event.mock.calls).toEqual([['PushOptIn:Viewed'], ['PushOptIn:Action', { action }]]);
    expect({
      asked: promptPushPermission.mock.calls.length,
      synced: syncOsPushPermission.mock.calls.length,
    }).toEqual(calls);
    expect(mockCloseStack).toHaveBeenCalledTimes(1);
  },
);

test('a late response to "Yes, enable" doesn’t close the page that is open by then', async () => {
  mockCloseStack.mockClear();
  // Replaced by the promise's `resolve` on the next line, which lets the test answer the prompt
  // after the page is unmounted.
  let respond = (_isGranted: boolean) => {};
  promptPushPermission.mockReturnValueOnce(new Promise((resolve) => (respond = resolve)));
  render(<PushOptInContainer />);
  fireEvent.press(screen.getByRole('button', { name: 'Yes, enable' }));
  screen.unmount();
  await act(async () => respond(true));
  expect(mockCloseStack).not.toHaveBeenCalled();
});
