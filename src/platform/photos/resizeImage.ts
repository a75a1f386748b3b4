import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';

export type Size = { width: number; height: number };
export type CropArea = Size & { originX: number; originY: number };

/** Returns the image, or an area of it, scaled down to the given width. This also removes the camera's metadata. */
export async function resizeImage(
  uri: string,
  { width }: Size,
  originalSize: Size,
  cropArea?: CropArea,
) {
  const context = ImageManipulator.manipulate(uri);
  if (cropArea) context.crop(cropArea);
  if (width < originalSize.width) context.resize({ width });
  const image = await context.renderAsync();
  const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: 0.9 });
  return { path: saved.uri, width: saved.width, height: saved.height };
}
