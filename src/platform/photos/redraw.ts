import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';

export type Size = { width: number; height: number };
export type Part = Size & { originX: number; originY: number };

/** The picture, or a part of it, in that size. What the camera noted in it is gone. */
export async function redraw(uri: string, { width }: Size, former: Size, part?: Part) {
  const context = ImageManipulator.manipulate(uri);
  if (part) context.crop(part);
  if (width < former.width) context.resize({ width });
  const picture = await context.renderAsync();
  const saved = await picture.saveAsync({ format: SaveFormat.JPEG, compress: 0.9 });
  return { path: saved.uri, width: saved.width, height: saved.height };
}
