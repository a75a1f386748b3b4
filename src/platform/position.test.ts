/*
 * Checks how `getCurrentPosition` combines permission, timeout and lookup. The location module is
 * mocked and time is faked, so each test decides when the prompt and the position are answered.
 */
import { getCurrentPositionAsync, requestForegroundPermissionsAsync } from 'expo-location';
import { PermissionsAndroid } from 'react-native';
import * as device from '@/resources/device';
import { getCurrentPosition } from './position';
import { NetworkError } from './request';

jest.mock('expo-location', () => ({
  Accuracy: {},
  requestForegroundPermissionsAsync: jest.fn(),
  // Without a last known position, the code has to go on to `getCurrentPositionAsync`, which the
  // tests control.
  getLastKnownPositionAsync: async () => null,
  getCurrentPositionAsync: jest.fn(),
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const resolveAfter = <Result>(time: number, result: Result) =>
  new Promise<Result>((resolve) => setTimeout(() => resolve(result), time));

// The prompt takes 30 seconds, longer than the 20 allowed for the position. A timeout that
// included the prompt would reject here.
test('starts the timeout only once the permission prompt is answered', async () => {
  const coords = { latitude: 1, longitude: 2 };
  jest
    .mocked(requestForegroundPermissionsAsync)
    .mockReturnValue(resolveAfter(30_000, { granted: true }) as never);
  jest.mocked(getCurrentPositionAsync).mockReturnValue(Promise.resolve({ coords }) as never);
  const position = getCurrentPosition();
  await jest.advanceTimersByTimeAsync(30_000);
  await expect(position).resolves.toEqual(coords);
});

test('rejects with a network error if the phone finds no position within 20 seconds', async () => {
  jest.mocked(requestForegroundPermissionsAsync).mockResolvedValue({ granted: true } as never);
  jest.mocked(getCurrentPositionAsync).mockReturnValue(new Promise(() => {}));
  // The handler is attached before the clock moves, otherwise the rejection would occur while
  // nothing handles it.
  const failure = getCurrentPosition().catch((thrown: unknown) => thrown);
  await jest.advanceTimersByTimeAsync(20_000);
  await expect(failure).resolves.toBeInstanceOf(NetworkError);
});

test('only requests the approximate location on Android', async () => {
  jest.replaceProperty(device, 'isAndroid', true as never);
  // The tests above have called this mock, and those calls would make the last expectation fail.
  jest.mocked(requestForegroundPermissionsAsync).mockClear();
  const request = jest.spyOn(PermissionsAndroid, 'request').mockResolvedValue('granted');
  const coords = { latitude: 1, longitude: 2 };
  jest.mocked(getCurrentPositionAsync).mockResolvedValue({ coords } as never);
  await expect(getCurrentPosition()).resolves.toEqual(coords);
  expect(request.mock.calls).toEqual([['android.permission.ACCESS_COARSE_LOCATION']]);
  expect(requestForegroundPermissionsAsync).not.toHaveBeenCalled();
});
