/*
 * Runs `pickImage` with a mocked library and manipulator, and compares the recorded crop and
 * resize steps with the expected ones.
 */
import { launchImageLibraryAsync } from 'expo-image-picker';
import { pickImage } from './imagePicker';

/**
 * Jest moves `jest.mock` above the imports, and its factory may only use outer variables whose
 * names start with `mock`.
 */
const mockEdits: unknown[] = [];
jest.mock('expo-image-manipulator', () => {
  const saved = { uri: 'file:///cut.jpg', width: 1, height: 1 };
  return {
    SaveFormat: {},
    ImageManipulator: {
      manipulate: () => ({
        crop: (part: object) => mockEdits.push(part),
        resize: (size: object) => mockEdits.push(size),
        renderAsync: async () => ({ saveAsync: async () => saved }),
      }),
    },
  };
});
jest.mock('expo-image-picker', () => ({ launchImageLibraryAsync: jest.fn() }));

const pick = async (width: number, height: number, cropping: boolean) => {
  // Emptied in place, because the mocked `crop` and `resize` push to this same array.
  mockEdits.length = 0;
  const assets = [{ uri: 'file:///photo.jpg', width, height }];
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({ canceled: false, assets } as never);
  await pickImage({ source: 'library', cropping });
  return mockEdits;
};

test.each([
  [
    'a square crop of an iPhone',
    2200,
    2200,
    [{ originX: 0, originY: 300, width: 2200, height: 1600 }, { width: 1100 }],
  ],
  ['a photo that already fits', 1100, 800, []],
  ['a wide photo', 1600, 800, [{ originX: 250, originY: 0, width: 1100, height: 800 }]],
])('crops and scales %s to the app’s photo format', async (_name, width, height, edits) => {
  await expect(pick(width, height, true)).resolves.toEqual(edits);
});

// Without a crop the height decides: 800 / 2200 is less than 1100 / 2200, so the width becomes
// 2200 × 800 / 2200 = 800.
test('keeps the aspect ratio of a photo without cropping', async () => {
  await expect(pick(2200, 2200, false)).resolves.toEqual([{ width: 800 }]);
});
