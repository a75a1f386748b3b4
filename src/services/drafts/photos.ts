import { Image, Platform } from 'react-native';
import type { PickedImage } from '@/platform/photos/imagePicker';
import { withTimeout } from '@/platform/withTimeout';

/** A photo that is going to be sent with a text. */
export interface PickedPhoto {
  uri: string;
  name: string;
  type?: string;
  width?: number;
  height?: number;
}

/** A photo that is being picked or prepared. Resolves with undefined if the member cancels, and with null if it can't be used. */
export type PendingPhoto = Promise<PickedPhoto | null | undefined>;

/** Result of `getPhotoUri`. */
export interface MeasuredPhoto {
  /** The URL of an image that is already on the web, or the photo if it has to be uploaded. */
  uri: string | PickedPhoto;
  width: number;
  height: number;
}

export const toPickedPhoto = ({ path, fileName, mimeType, ...size }: PickedImage): PickedPhoto => ({
  uri: path,
  // In browsers, the path is a data URL.
  name: fileName ?? (path.startsWith('data:') ? 'photo.jpg' : (path.split('/').at(-1) ?? '')),
  type: mimeType,
  ...size,
});

/** Maximum wait for a photo in browsers. Some don't report when the member cancels, so the wait wouldn't end. */
const PHOTO_TIMEOUT_MS = 10_000;

/**
 * Waits for a photo. On phones, that can take minutes if it has to be downloaded from iCloud. In browsers, resolves with undefined
 * after a timeout.
 */
export const waitForPhoto = (pendingPhoto: PendingPhoto): PendingPhoto =>
  (Platform.OS === 'web' ? withTimeout(pendingPhoto, PHOTO_TIMEOUT_MS) : pendingPhoto).catch(
    () => undefined,
  );

/** In browsers, photos are data URLs, which are too long to store for a comparison. */
const PHOTO_ID_LENGTH = 100;
/** Returns the end of the photo's URL, to recognize the same photo later. */
export const getPhotoId = (photo?: PickedPhoto | null): string | undefined =>
  photo?.uri.slice(-PHOTO_ID_LENGTH);

/**
 * Returns the photo's URL if it is already on the web, otherwise the photo itself, which has to be uploaded. Adds the size, and
 * throws if it can't be determined.
 */
export async function getPhotoUri(photo: PickedPhoto): Promise<MeasuredPhoto> {
  const { uri, width, height } = photo;
  const size =
    width && height
      ? { width, height }
      : await new Promise<{ width: number; height: number }>((resolve, reject) =>
          Image.getSize(uri, (...[w, h]) => resolve({ width: w, height: h }), reject),
        );
  return { uri: /^https?:\/\//.test(uri) ? uri : photo, ...size };
}
