import { Image } from 'react-native';
import { deviceStore } from '@/platform/stores/deviceStore';
import { onSessionEnd } from '@/services/session/logOut';
import type { PickedPhoto } from './photos';

const START = 'photo.';
const keyOf = (id: string) => `${START}${id}` as const;

type Kept = { photo: PickedPhoto; at: number };

/** With many more of them a browser has no room left for the session. */
const MOST = 4;

/** What was kept or read since the page loaded, also what the browser had no room for. */
const known = new Map<string, PickedPhoto>();
onSessionEnd(() => known.clear());

/** A browser's photo is a text of some hundred thousand letters, a phone's the name of a file. */
const isLarge = ({ uri }: PickedPhoto): boolean => uri.startsWith('data:');

async function read(key: ReturnType<typeof keyOf>): Promise<Kept | undefined> {
  try {
    return JSON.parse((await deviceStore.getItem(key)) ?? '') as Kept;
  } catch {
    return undefined;
  }
}

/** The one that has waited longest goes from the device. On this page it is still known. */
async function makeRoom(): Promise<void> {
  const keys = (await deviceStore.getAllKeys()).filter((key) => key.startsWith(START));
  if (keys.length < MOST) return;
  const ages = keys.map(async (key) => {
    const name = keyOf(key.slice(START.length));
    return { name, at: (await read(name))?.at ?? 0 };
  });
  const [oldest] = (await Promise.all(ages)).sort((one, other) => one.at - other.at);
  if (oldest) await deviceStore.removeItem(oldest.name);
}

async function write(id: string, photo: PickedPhoto): Promise<void> {
  try {
    if (isLarge(photo)) await makeRoom();
    if (known.get(id) !== photo) return; // dropped, or the member has left
    await deviceStore.setItem(keyOf(id), JSON.stringify({ photo, at: Date.now() }));
  } catch (failure) {
    console.warn('There is no room for the photo', failure);
  }
}

/**
 * Keeps the photo of something unsent beside its text. It is written once, and not whenever the text changes.
 */
export function keepPhoto(id: string, photo: PickedPhoto): void {
  if (known.get(id) === photo) return;
  known.set(id, photo);
  void write(id, photo);
}

/** A phone may clear such files away, and an iPhone moves them with each new version of the app. */
const isThere = ({ uri }: PickedPhoto): Promise<boolean> =>
  new Promise((resolve) => {
    Image.getSize(
      uri,
      () => resolve(true),
      () => resolve(false),
    );
  });

export async function getKeptPhoto(id: string): Promise<PickedPhoto | null> {
  if (!known.has(id)) {
    const photo = (await read(keyOf(id)))?.photo;
    const isUsable = photo && (isLarge(photo) || (await isThere(photo)));
    if (isUsable && !known.has(id)) known.set(id, photo);
  }
  return known.get(id) ?? null;
}

export function dropPhoto(id: string): void {
  if (!known.delete(id)) return;
  void deviceStore.removeItem(keyOf(id)).catch(() => {});
}
