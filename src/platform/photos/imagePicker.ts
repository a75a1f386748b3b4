import {
  getPendingResultAsync,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  type ImagePickerAsset,
} from 'expo-image-picker';
import { Platform } from 'react-native';
import { QVConfig } from '@/config/QVConfig';
import { strings } from '@/resources/strings';
import { detectCancel } from './detectCancel';
import { resizeImage, type CropArea, type Size } from './resizeImage';

export type PickedImage = {
  /** File URL on phones, data URL in browsers. */
  path: string;
  width: number;
  height: number;
  fileName?: string;
  mimeType: string;
};

export type PickOptions = {
  source: 'camera' | 'library';
  /** Lets the member crop the photo to the app's aspect ratio. Browsers don't support it. */
  cropping?: boolean;
};

const getMaxSize = (): Size => ({
  width: QVConfig.get('images.maxWidth'),
  height: QVConfig.get('images.maxHeight'),
});

const isWeb = Platform.OS === 'web';

/** Returns the largest centred area with the app's aspect ratio. */
function getCenteredCrop({ width, height }: Size): CropArea {
  const maxSize = getMaxSize();
  const scale = Math.min(width / maxSize.width, height / maxSize.height);
  const crop = {
    width: Math.round(maxSize.width * scale),
    height: Math.round(maxSize.height * scale),
  };
  const originX = Math.round((width - crop.width) / 2);
  const originY = Math.round((height - crop.height) / 2);
  return { originX, originY, ...crop };
}

/** Scales the photo down to the app's maximum size, and crops it if requested. */
async function resize({ uri, ...size }: ImagePickerAsset, cropping: boolean) {
  // iOS only lets members crop a square, so the photo may still have the wrong shape.
  const centeredCrop = cropping && !isWeb ? getCenteredCrop(size) : undefined;
  const crop =
    centeredCrop && (centeredCrop.originX > 0 || centeredCrop.originY > 0)
      ? centeredCrop
      : undefined;
  const { width, height } = crop ?? size;
  const maxSize = getMaxSize();
  const scale = Math.min(1, maxSize.width / width, maxSize.height / height);
  const targetSize = { width: Math.round(width * scale), height: Math.round(height * scale) };
  return resizeImage(uri, targetSize, { width, height }, crop);
}

async function toPickedImage(
  assets: ImagePickerAsset[] | null,
  cropping: boolean,
): Promise<PickedImage | undefined> {
  const [asset] = assets ?? [];
  if (!asset) return undefined;
  try {
    const image = await resize(asset, cropping);
    return { ...image, fileName: asset.fileName ?? undefined, mimeType: 'image/jpeg' };
  } catch (cause) {
    throw new Error(strings.errors.imagePickerBadImageMessage, { cause });
  }
}

/** Opens the camera or the photo library. Returns undefined if the member cancels. */
export async function pickImage({
  source,
  cropping = false,
}: PickOptions): Promise<PickedImage | undefined> {
  if (source === 'camera' && !(await requestCameraPermissionsAsync()).granted) {
    throw new Error('The camera may not be used');
  }
  const { width, height } = getMaxSize();
  const launch = source === 'camera' ? launchCameraAsync : launchImageLibraryAsync;
  const { assets } = await detectCancel(
    launch({ mediaTypes: ['images'], allowsEditing: cropping, aspect: [width, height] }),
  );
  return toPickedImage(assets, cropping);
}

/** Returns the photo that was picked while Android had closed the app in the background. Later calls return undefined. */
export async function getPendingImage(cropping: boolean): Promise<PickedImage | undefined> {
  const result = await getPendingResultAsync();
  return result && 'assets' in result ? toPickedImage(result.assets, cropping) : undefined;
}
