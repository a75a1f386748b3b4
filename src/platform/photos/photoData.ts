import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';

/** The picture behind a local address as bare base64 text; an empty text for an empty address. */
export async function getBase64Data(path: string): Promise<string> {
  if (!path) return '';
  const picture = await ImageManipulator.manipulate(path).renderAsync();
  const saved = await picture.saveAsync({ base64: true, format: SaveFormat.JPEG, compress: 0.9 });
  if (!saved.base64) throw new Error('The picture could not be read');
  return saved.base64.replace(/^data:[^,]*,/, '');
}
