/*
 * Tests that `useMemberProfile` keeps the newest response and uses the initial record as a
 * fallback. Requests go to a mocked store action and stay pending until the test resolves or
 * rejects them, which makes the order of the responses a choice of the test.
 */
import { act, renderHook } from '@testing-library/react-native';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useMemberProfile, type PartialProfile } from './useMemberProfile';

const mockFetch = jest.fn<Promise<PartialProfile | undefined>, [string]>();
jest.mock('@/store', () => ({ useActions: () => ({ fetchUserProfile: mockFetch }) }));
// The mock has to run the effect again when the callback changes, as the hook's `load` depends on
// its arguments.
jest.mock('@react-navigation/native', () => {
  const { useEffect } = jest.requireActual<typeof import('react')>('react');
  return { useFocusEffect: (effect: () => () => void) => useEffect(effect, [effect]) };
});
const alert = jest.spyOn(QVAlerts, 'showAlertWithRetry').mockReturnValue(true);
const leave = () => {};

/** Renders the hook and loads again. The test decides when the two requests succeed or fail. */
function loadTwice(initialMember?: PartialProfile) {
  const requests: {
    resolve: (member: PartialProfile) => void;
    reject: (failure: Error) => void;
  }[] = [];
  mockFetch.mockImplementation(
    () => new Promise((resolve, reject) => void requests.push({ resolve, reject })),
  );
  const { result, unmount } = renderHook(() => useMemberProfile('ann', initialMember, leave));
  // Mounting has already sent the first request through the focus effect, so this call sends the
  // second.
  act(() => void result.current.load());
  const [first, second] = requests;
  if (!first || !second) throw new Error('There should be two requests');
  return { result, first, second, unmount };
}
beforeEach(() => alert.mockClear());

test('ignores late responses and errors of an older request', async () => {
  const { result, first, second } = loadTwice();
  await act(async () => second.resolve({ id: 'ann', aboutMe: 'new' }));
  // The first request has number 1 and the shown one is already 2, so 1 < 2 and the response is
  // dropped.
  await act(async () => first.resolve({ id: 'ann', aboutMe: 'old' }));
  expect(result.current.member?.aboutMe).toBe('new');

  const otherPage = loadTwice();
  await act(async () => otherPage.first.reject(new Error('late')));
  expect(alert).not.toHaveBeenCalled();
});

test('shows the initial record only if the request fails', async () => {
  const { result, second, unmount } = loadTwice({ id: 'ann', displayName: 'Ann' });
  // The initial record is held back while the requests are pending.
  expect(result.current.member).toBeUndefined();
  await act(async () => second.reject(new Error('No answer')));
  expect(alert).toHaveBeenCalledTimes(1);
  expect(result.current).toMatchObject({ hasFailed: true, member: { displayName: 'Ann' } });

  // Pressing "retry" is simulated by calling the alert's third argument, which loads the same id
  // again.
  await act(async () => alert.mock.lastCall?.[2]?.());
  expect(mockFetch).toHaveBeenLastCalledWith('ann');
  expect(result.current.hasFailed).toBe(false);
  unmount();
});
