import { Image } from 'react-native';
import { deviceStore } from '@/platform/stores/deviceStore';
import { onSessionEnd } from '@/services/session/logOut';
import type { PickedPhoto } from './photos';

const KEY_PREFIX = 'photo.';
const getKey = (id: string) => `${KEY_PREFIX}${id}` as const;

/** `at` is the time when the photo was saved. */
type StoredPhoto = { photo: PickedPhoto; at: number };

/** With more photos, a browser's storage might have no space left for the session. */
const MAX_PHOTOS = 4;

/** Photos that were saved or read since the app started, including those that didn't fit into the browser's storage. */
const photos = new Map<string, PickedPhoto>();
onSessionEnd(() => photos.clear());

/** In browsers, a photo is a data URL with hundreds of thousands of characters. On phones, it is a file path. */
const isLarge = ({ uri }: PickedPhoto): boolean => uri.startsWith('data:');

async function read(key: ReturnType<typeof getKey>): Promise<StoredPhoto | undefined> {
  try {
    return JSON.parse((await deviceStore.getItem(key)) ?? '') as StoredPhoto;
  } catch {
    return undefined;
  }
}

/**
 * Removes the oldest photo from the device if other drafts already have `MAX_PHOTOS` photos. If that photo was saved or read since
 * the app started, it stays in memory.
 */
async function makeRoom(id: string): Promise<void> {
  const keys = (await deviceStore.getAllKeys()).filter(
    (key) => key.startsWith(KEY_PREFIX) && key !== getKey(id),
  );
  if (keys.length < MAX_PHOTOS) return;
  const entries = keys.map(async (key) => {
    const photoKey = getKey(key.slice(KEY_PREFIX.length));
    return { photoKey, at: (await read(photoKey))?.at ?? 0 };
  });
  const [oldest] = (await Promise.all(entries)).sort((a, b) => a.at - b.at);
  if (oldest) await deviceStore.removeItem(oldest.photoKey);
}

async function write(id: string, photo: PickedPhoto): Promise<void> {
  try {
    if (isLarge(photo)) await makeRoom(id);
    if (photos.get(id) !== photo) return; // deleted or replaced meanwhile, or the member has signed out
    await deviceStore.setItem(getKey(id), JSON.stringify({ photo, at: Date.now() }));
  } catch (failure) {
    console.warn('There is no room for the photo', failure);
  }
}

/** Saves the photo of an unsent text. Stored separately, so that changes of the text don't write the photo again. */
export function savePhotoDraft(id: string, photo: PickedPhoto): void {
  if (photos.get(id) === photo) return;
  photos.set(id, photo);
  void write(id, photo);
}

/** Whether the photo's file still exists. Phones may delete cached files, and iPhones move them when the app is updated. */
const fileExists = ({ uri }: PickedPhoto): Promise<boolean> =>
  new Promise((resolve) => {
    Image.getSize(
      uri,
      () => resolve(true),
      () => resolve(false),
    );
  });

export async function getPhotoDraft(id: string): Promise<PickedPhoto | null> {
  if (!photos.has(id)) {
    const photo = (await read(getKey(id)))?.photo;
    const isUsable = photo && (isLarge(photo) || (await fileExists(photo)));
    if (isUsable && !photos.has(id)) photos.set(id, photo);
  }
  return photos.get(id) ?? null;
}

/**
 * Deletes a photo from memory and from the device. If it isn't in memory, nothing is deleted: posts without a photo call this after
 * every change of their text, which shouldn't access the storage each time. To delete a photo from an earlier launch, call
 * `getPhotoDraft` first, which loads it into memory.
 */
export function deletePhotoDraft(id: string): void {
  if (!photos.delete(id)) return;
  void deviceStore.removeItem(getKey(id)).catch(() => {});
}
