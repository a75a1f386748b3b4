/*
 * Simulates an app that Android closes behind the camera, then checks whether the next start
 * reopens the page. `pickPhotoForPage` stores the page with its time, `reopenPhotoPage` decides by
 * photo, age, current page and login, and `useReturnedPhoto` delivers the photo. The mocked route
 * and login are variables, so that a test can change them between the pick and the restart.
 */
import { renderHook } from '@testing-library/react-native';
import { launchCameraAsync } from 'expo-image-picker';
import { constants } from '@/resources/constants';
import { openScreen } from '@/services/navigation/goTo';
import { pickPhotoForPage, reopenPhotoPage, useReturnedPhoto } from './reopenPhotoPage';

const mockPhoto = { uri: 'file:///photo.jpg', width: 100, height: 100, fileName: 'photo.jpg' };
const mockPending: { result: object | null } = { result: null };
let mockIsLoggedIn = true;
let mockRoute = '';

jest.mock('@/resources/device', () => ({
  ...jest.requireActual<object>('@/resources/device'),
  isAndroid: true,
}));
jest.mock('@/services/navigation/goTo', () => ({
  openScreen: jest.fn(),
  navigationRef: { getCurrentRoute: () => ({ name: mockRoute, params: { a: 1 } }) },
}));
jest.mock('@/services/session/appStore', () => ({
  member: () => ({ isLoggedIn: mockIsLoggedIn }),
}));
jest.mock('expo-image-manipulator', () => {
  const context = {
    renderAsync: async () => ({
      saveAsync: async () => ({ uri: mockPhoto.uri, width: 100, height: 100 }),
    }),
  };
  return { SaveFormat: {}, ImageManipulator: { manipulate: () => context } };
});
// Like the SDK on Android: returns a photo once if the app was closed while the member took it.
jest.mock('expo-image-picker', () => ({
  requestCameraPermissionsAsync: async () => ({ granted: true }),
  launchCameraAsync: jest.fn(),
  getPendingResultAsync: async () => {
    const { result } = mockPending;
    mockPending.result = null;
    return result;
  },
}));

const getReturnedPhotos = () => {
  const onPhoto = jest.fn();
  renderHook(() => useReturnedPhoto(onPhoto));
  return onPhoto.mock.calls.flat() as unknown[];
};

beforeEach(() => {
  jest.clearAllMocks();
  mockIsLoggedIn = true;
});

/**
 * Leaves the storage as a closed app would: the camera promise never settles, so
 * `pickPhotoForPage` never reaches the `finally` that removes the page. The wait lets it store the
 * page first. The route then changes to the home feed, where a page may be reopened even without a
 * photo.
 */
async function closeAppBehindCamera() {
  jest.mocked(launchCameraAsync).mockReturnValue(new Promise(() => {}));
  mockRoute = 'PostToGroupModal';
  void pickPhotoForPage({ source: 'camera' }, { text: 'Hello' });
  await new Promise((resolve) => setTimeout(resolve, 20));
  mockRoute = constants.HOME_FEED_TAB_STACK_NAME;
}

test('reopens the page with its state and the photo if the app was closed while taking it', async () => {
  await closeAppBehindCamera();
  mockPending.result = { canceled: false, assets: [mockPhoto] };

  await reopenPhotoPage(Promise.resolve());
  expect(jest.mocked(openScreen).mock.calls).toEqual([
    ['PostToGroupModal', { a: 1, text: 'Hello' }],
  ]);
  expect(getReturnedPhotos()).toMatchObject([{ path: mockPhoto.uri, fileName: 'photo.jpg' }]);
  expect(getReturnedPhotos()).toEqual([]);
});

// The first row is the baseline, and each other row breaks one condition. The limit is 10 minutes:
// 5 pass, 24 * 60 = 1440 don't.
test.each([
  ['reopens the page', 5, true, undefined, 1],
  ['doesn’t reopen the page the next day', 24 * 60, true, undefined, 0],
  ['doesn’t reopen a step of a sign-up', 5, false, undefined, 0],
  ['doesn’t cover the page of a link', 5, true, 'GroupThreadContainer', 0],
])('without a photo from Android, %s', async (_, minutes, isLoggedIn, linkedPage, times) => {
  mockIsLoggedIn = isLoggedIn;
  await closeAppBehindCamera();
  mockRoute = linkedPage ?? mockRoute;
  // The spy still calls the real clock while the argument is evaluated, so the mocked time is the
  // present plus `minutes`. It has to be set after the page was stored, or the page would have no
  // age.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + minutes * 60_000);
  await reopenPhotoPage(Promise.resolve());
  jest.mocked(Date.now).mockRestore();
  expect(openScreen).toHaveBeenCalledTimes(times);
  // Even a page that was reopened gets no photo here, as Android returned none.
  expect(getReturnedPhotos()).toEqual([]);
});

test('opens no page at a normal start, even if a photo was taken before', async () => {
  const assets = [mockPhoto];
  jest.mocked(launchCameraAsync).mockResolvedValue({ canceled: false, assets } as never);
  await expect(pickPhotoForPage({ source: 'camera' })).resolves.toMatchObject({
    path: mockPhoto.uri,
  });
  await reopenPhotoPage(Promise.resolve());
  expect(openScreen).not.toHaveBeenCalled();
});
