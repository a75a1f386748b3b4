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
import { orLeft } from './leftDialog';
import { redraw, type Part, type Size } from './redraw';

export type PickedImage = {
  /** A file of the phone; in a browser the picture itself, as a data address. */
  path: string;
  width: number;
  height: number;
  fileName?: string;
  mimeType: string;
};

export type PickOptions = {
  source: 'camera' | 'library';
  /** Lets the member cut the picture to the frame that photos have. Browsers take it whole. */
  cropping?: boolean;
};

const maximum = (): Size => ({
  width: QVConfig.get('images.maxWidth'),
  height: QVConfig.get('images.maxHeight'),
});

const isWeb = Platform.OS === 'web';

/** The largest part in the middle that has the frame's shape. */
function middleOf({ width, height }: Size): Part {
  const frame = maximum();
  const scale = Math.min(width / frame.width, height / frame.height);
  const part = {
    width: Math.round(frame.width * scale),
    height: Math.round(frame.height * scale),
  };
  const originX = Math.round((width - part.width) / 2);
  const originY = Math.round((height - part.height) / 2);
  return { originX, originY, ...part };
}

/** Not larger than the app's pictures may be. */
async function shrink({ uri, ...size }: ImagePickerAsset, cropping: boolean) {
  // An iPhone lets the member cut out nothing but a square.
  const middle = cropping && !isWeb ? middleOf(size) : undefined;
  const part = middle && (middle.originX > 0 || middle.originY > 0) ? middle : undefined;
  const { width, height } = part ?? size;
  const most = maximum();
  const scale = Math.min(1, most.width / width, most.height / height);
  const wanted = { width: Math.round(width * scale), height: Math.round(height * scale) };
  return redraw(uri, wanted, { width, height }, part);
}

async function toPicked(
  assets: ImagePickerAsset[] | null,
  cropping: boolean,
): Promise<PickedImage | undefined> {
  const [chosen] = assets ?? [];
  if (!chosen) return undefined;
  try {
    const picture = await shrink(chosen, cropping);
    return { ...picture, fileName: chosen.fileName ?? undefined, mimeType: 'image/jpeg' };
  } catch (cause) {
    throw new Error(strings.errors.imagePickerBadImageMessage, { cause });
  }
}

/** A photo just taken, or one of the phone's. Nothing when the member thinks better of it. */
export async function pickImage({
  source,
  cropping = false,
}: PickOptions): Promise<PickedImage | undefined> {
  if (source === 'camera' && !(await requestCameraPermissionsAsync()).granted) {
    throw new Error('The camera may not be used');
  }
  const { width, height } = maximum();
  const launch = source === 'camera' ? launchCameraAsync : launchImageLibraryAsync;
  const { assets } = await orLeft(
    launch({ mediaTypes: ['images'], allowsEditing: cropping, aspect: [width, height] }),
  );
  return toPicked(assets, cropping);
}

/** What was picked while Android had ended the app behind the camera. The kit tells it once. */
export async function pendingImage(cropping: boolean): Promise<PickedImage | undefined> {
  const result = await getPendingResultAsync();
  return result && 'assets' in result ? toPicked(result.assets, cropping) : undefined;
}
