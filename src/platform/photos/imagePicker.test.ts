import { launchImageLibraryAsync } from 'expo-image-picker';
import { pickImage } from './imagePicker';

const mockSteps: unknown[] = [];
jest.mock('expo-image-manipulator', () => {
  const saved = { uri: 'file:///cut.jpg', width: 1, height: 1 };
  return {
    SaveFormat: {},
    ImageManipulator: {
      manipulate: () => ({
        crop: (part: object) => mockSteps.push(part),
        resize: (size: object) => mockSteps.push(size),
        renderAsync: async () => ({ saveAsync: async () => saved }),
      }),
    },
  };
});
jest.mock('expo-image-picker', () => ({ launchImageLibraryAsync: jest.fn() }));

const pick = async (width: number, height: number, cropping: boolean) => {
  mockSteps.length = 0;
  const assets = [{ uri: 'file:///photo.jpg', width, height }];
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({ canceled: false, assets } as never);
  await pickImage({ source: 'library', cropping });
  return mockSteps;
};

test.each([
  [
    'a square, as iPhones cut it',
    2200,
    2200,
    [{ originX: 0, originY: 300, width: 2200, height: 1600 }, { width: 1100 }],
  ],
  ['the frame itself', 1100, 800, []],
  ['a wide picture', 1600, 800, [{ originX: 250, originY: 0, width: 1100, height: 800 }]],
])('%s comes out as the frame', async (_name, width, height, steps) => {
  await expect(pick(width, height, true)).resolves.toEqual(steps);
});

test('a photo for a text keeps its shape', async () => {
  await expect(pick(2200, 2200, false)).resolves.toEqual([{ width: 800 }]);
});
