import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';

/** Returns a local image as base64, without the prefix of a data URL. Returns an empty string for an empty path. */
export async function getBase64Data(path: string): Promise<string> {
  if (!path) return '';
  const image = await ImageManipulator.manipulate(path).renderAsync();
  const saved = await image.saveAsync({ base64: true, format: SaveFormat.JPEG, compress: 0.9 });
  if (!saved.base64) throw new Error('The picture could not be read');
  return saved.base64.replace(/^data:[^,]*,/, '');
}
