import { Image } from 'react-native';
import type { PickedImage } from '@/platform/photos/imagePicker';
import { withinTime } from '@/platform/withinTime';

/** A photo that waits to be sent with a text. */
export interface PickedPhoto {
  uri: string;
  name: string;
  type?: string;
  width?: number;
  height?: number;
}

export interface MeasuredPhoto {
  /** The address of a picture that is on the web already; else the photo, which has to be uploaded. */
  uri: string | PickedPhoto;
  width: number;
  height: number;
}

export const toPickedPhoto = ({ path, fileName, mimeType, ...size }: PickedImage): PickedPhoto => ({
  uri: path,
  // A browser's photo is its own address.
  name: fileName ?? (path.startsWith('data:') ? 'photo.jpg' : (path.split('/').at(-1) ?? '')),
  type: mimeType,
  ...size,
});

/** A chosen photo is ready by then. Some browsers never report that none was chosen. */
const PHOTO_TIMEOUT_MS = 10_000;

/** Waits for a photo that is still being picked or prepared. Returns undefined when there is none after all. */
export const waitForPhoto = (
  pendingPhoto: Promise<PickedPhoto | undefined>,
): Promise<PickedPhoto | undefined> =>
  withinTime(pendingPhoto, PHOTO_TIMEOUT_MS).catch(() => undefined);

/** A browser's photos are their own addresses, and far too long to keep with what tells of them. */
const ADDRESS_END = 100;
/** By this a photo is known again. */
export const photoMark = (photo?: PickedPhoto | null): string | undefined =>
  photo?.uri.slice(-ADDRESS_END);

/** Fails for what is no picture. */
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
