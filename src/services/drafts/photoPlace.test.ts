/*
 * Plays through a camera visit that outlives the app, with Android switched on and navigation and
 * the Expo modules mocked. `pickPhotoHere` stores the page in front, `returnWithPhoto` reads it
 * back and opens it, and `useReturnedPhoto` hands over the photo. The order matters, as each step
 * leaves behind what the next one looks for.
 */
import { renderHook } from '@testing-library/react-native';
import { launchCameraAsync } from 'expo-image-picker';
import { open } from '@/services/navigation/goTo';
import { pickPhotoHere, returnWithPhoto, useReturnedPhoto } from './photoPlace';

const mockPhoto = { uri: 'file:///photo.jpg', width: 100, height: 100, fileName: 'photo.jpg' };
const mockPending: { result: object | null } = { result: null };

jest.mock('@/resources/device', () => ({
  ...jest.requireActual<object>('@/resources/device'),
  isAndroid: true,
}));
jest.mock('@/services/navigation/goTo', () => ({
  open: jest.fn(),
  navigationRef: { getCurrentRoute: () => ({ name: 'PostToGroupModal', params: { a: 1 } }) },
}));
jest.mock('expo-image-manipulator', () => {
  const context = {
    renderAsync: async () => ({
      saveAsync: async () => ({ uri: mockPhoto.uri, width: 100, height: 100 }),
    }),
  };
  return { SaveFormat: {}, ImageManipulator: { manipulate: () => context } };
});
// As Android's half of the kit: it hands out once what was picked without an app to take it.
jest.mock('expo-image-picker', () => ({
  requestCameraPermissionsAsync: async () => ({ granted: true }),
  launchCameraAsync: jest.fn(),
  getPendingResultAsync: async () => {
    const { result } = mockPending;
    mockPending.result = null;
    return result;
  },
}));

const found = () => {
  const onPhoto = jest.fn();
  renderHook(() => useReturnedPhoto(onPhoto));
  return onPhoto.mock.calls.flat() as unknown[];
};

beforeEach(() => jest.clearAllMocks());

test('a photo taken while the app had ended is found where it belongs, with what stood there', async () => {
  // A promise that never settles stands for the app ending behind the camera: the `finally` of
  // `pickPhotoHere` never runs, so the stored page stays.
  jest.mocked(launchCameraAsync).mockReturnValue(new Promise(() => {}));
  void pickPhotoHere({ source: 'camera' }, { text: 'Hello' });
  // `pickPhotoHere` isn't awaited, so it needs a moment to store the page before it is read.
  await new Promise((resolve) => setTimeout(resolve, 20));
  mockPending.result = { canceled: false, assets: [mockPhoto] };

  await returnWithPhoto(Promise.resolve());
  expect(jest.mocked(open).mock.calls).toEqual([['PostToGroupModal', { a: 1, text: 'Hello' }]]);
  expect(found()).toMatchObject([{ path: mockPhoto.uri, fileName: 'photo.jpg' }]);
  // The first mount has taken the photo, so a second one must get nothing.
  expect(found()).toEqual([]);
});

test('an ordinary start leads nowhere, also after a photo that was taken as usual', async () => {
  const assets = [mockPhoto];
  jest.mocked(launchCameraAsync).mockResolvedValue({ canceled: false, assets } as never);
  await expect(pickPhotoHere({ source: 'camera' })).resolves.toMatchObject({ path: mockPhoto.uri });
  // The finished pick has removed the stored page, so this returns before it opens anything.
  await returnWithPhoto(Promise.resolve());
  expect(open).not.toHaveBeenCalled();
});
