/*
 * Tests how `useMember` treats overlapping requests and when it falls back to the record it was
 * given. The fetch action is a mock whose promises stay open until the test settles them, so
 * `askTwice` can leave two requests pending and the test picks which one ends first.
 */
import { act, renderHook } from '@testing-library/react-native';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { useMember, type MemberRecord } from './useMember';

const mockFetch = jest.fn<Promise<MemberRecord | undefined>, [string]>();
jest.mock('@/store', () => ({ useActions: () => ({ fetchUserProfile: mockFetch }) }));
// A plain effect replaces the focus hook: the callback runs on mount and its cleanup on unmount.
jest.mock('@react-navigation/native', () => {
  const { useEffect } = jest.requireActual<typeof import('react')>('react');
  return { useFocusEffect: (effect: () => () => void) => useEffect(effect, [effect]) };
});
const alert = jest.spyOn(QVAlerts, 'showAlertWithRetry').mockReturnValue(true);
/**
 * Defined once, because a new function on each render would change `load`, rerun the effect and
 * send another request.
 */
const leave = () => {};

/** Opens the page and asks once more; the answers come when the test says so. */
function askTwice(given?: MemberRecord) {
  const answers: { resolve: (member: MemberRecord) => void; reject: (failure: Error) => void }[] =
    [];
  mockFetch.mockImplementation(
    () => new Promise((resolve, reject) => void answers.push({ resolve, reject })),
  );
  const { result, unmount } = renderHook(() => useMember('ann', given, leave));
  act(() => void result.current.load());
  const [first, second] = answers;
  if (!first || !second) throw new Error('It was not asked twice');
  return { result, first, second, unmount };
}
beforeEach(() => alert.mockClear());

test('a late older answer doesn’t replace a newer one, and its failure is no news', async () => {
  const { result, first, second } = askTwice();
  await act(async () => second.resolve({ id: 'ann', aboutMe: 'new' }));
  await act(async () => first.resolve({ id: 'ann', aboutMe: 'old' }));
  expect(result.current.member?.aboutMe).toBe('new');

  const other = askTwice();
  // Request 1 fails while the latest is 2, so the hook returns before it would show the alert.
  await act(async () => other.first.reject(new Error('late')));
  expect(alert).not.toHaveBeenCalled();
});

test('what the page was opened with is shown only when there is no answer', async () => {
  const { result, second, unmount } = askTwice({ id: 'ann', displayName: 'Ann' });
  expect(result.current.member).toBeUndefined();
  await act(async () => second.reject(new Error('No answer')));
  expect(alert).toHaveBeenCalledTimes(1);
  expect(result.current).toMatchObject({ hasFailed: true, member: { displayName: 'Ann' } });

  // The third argument of the alert is the retry callback. It sends a third request, which clears
  // `hasFailed` and stays pending.
  await act(async () => alert.mock.lastCall?.[2]?.());
  expect(mockFetch).toHaveBeenLastCalledWith('ann');
  expect(result.current.hasFailed).toBe(false);
  unmount();
});
