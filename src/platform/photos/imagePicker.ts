import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import {
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  type ImagePickerAsset,
} from 'expo-image-picker';
import { Platform } from 'react-native';
import { QVConfig } from '@/config/QVConfig';
import { strings } from '@/resources/strings';

export type PickedImage = {
  /** A file of the phone; in a browser the picture itself, as a data address. */
  path: string;
  width: number;
  height: number;
  fileName?: string;
  mimeType: string;
};

type Options = {
  source: 'camera' | 'library';
  /** Lets the member cut the picture to the frame that photos have. Browsers take it whole. */
  cropping?: boolean;
};

const maximum = () => ({
  width: QVConfig.get('images.maxWidth'),
  height: QVConfig.get('images.maxHeight'),
});

/** Not larger than the app's pictures may be, and without what the camera noted in it. */
async function shrink({ uri, width, height }: ImagePickerAsset) {
  const most = maximum();
  const scale = Math.min(1, most.width / width, most.height / height);
  const context = ImageManipulator.manipulate(uri);
  if (scale < 1) context.resize({ width: Math.round(width * scale) });
  const picture = await context.renderAsync();
  const isWeb = Platform.OS === 'web';
  const saved = await picture.saveAsync({
    base64: isWeb,
    format: SaveFormat.JPEG,
    compress: 0.9,
  });
  // A browser's own address for it would be gone after a reload.
  const path = isWeb ? `data:image/jpeg;base64,${saved.base64}` : saved.uri;
  return { path, width: saved.width, height: saved.height };
}

/** A photo just taken, or one of the phone's. Nothing when the member thinks better of it. */
export async function pickImage({
  source,
  cropping = false,
}: Options): Promise<PickedImage | undefined> {
  if (source === 'camera' && !(await requestCameraPermissionsAsync()).granted) {
    throw new Error('The camera may not be used');
  }
  const { width, height } = maximum();
  const launch = source === 'camera' ? launchCameraAsync : launchImageLibraryAsync;
  const { assets } = await launch({
    mediaTypes: ['images'],
    allowsEditing: cropping,
    aspect: [width, height],
  });
  const [chosen] = assets ?? [];
  if (!chosen) return undefined;
  try {
    const picture = await shrink(chosen);
    return { ...picture, fileName: chosen.fileName ?? undefined, mimeType: 'image/jpeg' };
  } catch (cause) {
    throw new Error(strings.errors.imagePickerBadImageMessage, { cause });
  }
}
