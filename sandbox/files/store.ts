import { randomUUID } from 'node:crypto';
import { HttpError } from '../service/httpError';
import type { World } from '../world/types';

const signatures: [start: string, type: string, extension: string][] = [
  ['ffd8ff', 'image/jpeg', 'jpg'],
  ['89504e47', 'image/png', 'png'],
  ['47494638', 'image/gif', 'gif'],
  ['52494646', 'image/webp', 'webp'],
];

/** Detects the image type from the first bytes, whatever the client claims. Throws if it isn't a supported image. */
function detectImageType(bytes: Buffer): { type: string; extension: string } {
  const start = bytes.toString('hex', 0, 4);
  const match = signatures.find(([signature]) => start.startsWith(signature));
  if (!match) throw new HttpError(400, 'This file is not a picture that we can show.');
  const [, type, extension] = match;
  return { type, extension };
}

/** Stores an image and returns its URL without a host. */
export function storeImage(world: World, folder: string, bytes: Buffer): string {
  const path = `${folder}/${randomUUID()}.${detectImageType(bytes).extension}`;
  storeImageAt(world, path, bytes);
  return `/files/${path}`;
}

export function storeImageAt(world: World, path: string, bytes: Buffer): void {
  world.files[path] = { type: detectImageType(bytes).type, data: bytes.toString('base64') };
}

/** Returns the URL of a stored file without its host, or undefined for any other URL. */
export function toStoredUrl(url: string): string | undefined {
  const path = URL.canParse(url) ? new URL(url).pathname : url;
  return path.startsWith('/files/') ? path : undefined;
}
