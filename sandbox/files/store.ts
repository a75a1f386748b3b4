import { randomUUID } from 'node:crypto';
import { Refusal } from '../service/refusal';
import type { World } from '../world/types';

const signatures: [start: string, type: string, extension: string][] = [
  ['ffd8ff', 'image/jpeg', 'jpg'],
  ['89504e47', 'image/png', 'png'],
  ['47494638', 'image/gif', 'gif'],
  ['52494646', 'image/webp', 'webp'],
];

/** What a picture is shows in its bytes, whatever its sender says. */
function pictureIn(bytes: Buffer): { type: string; extension: string } {
  const start = bytes.toString('hex', 0, 4);
  const known = signatures.find(([signature]) => start.startsWith(signature));
  if (!known) throw new Refusal(400, 'This file is not a picture that we can show.');
  const [, type, extension] = known;
  return { type, extension };
}

/** Keeps a picture and gives its address. */
export function storePicture(world: World, folder: string, bytes: Buffer): string {
  const path = `${folder}/${randomUUID()}.${pictureIn(bytes).extension}`;
  storePictureAt(world, path, bytes);
  return `/files/${path}`;
}

export function storePictureAt(world: World, path: string, bytes: Buffer): void {
  world.files[path] = { type: pictureIn(bytes).type, data: bytes.toString('base64') };
}

/** The address of a stored file as it is kept, or undefined for one that isn't ours. */
export function storedAddress(address: string): string | undefined {
  const path = URL.canParse(address) ? new URL(address).pathname : address;
  return path.startsWith('/files/') ? path : undefined;
}
