import { deviceStore } from '@/platform/stores/deviceStore';
import { onSessionEnd } from '@/services/session/logOut';
import type { PickedPhoto } from './photos';

const keyOf = (id: string) => `photo.${id}` as const;

/** What was kept or read since the page loaded, also what the browser had no room for. */
const known = new Map<string, PickedPhoto>();
onSessionEnd(() => known.clear());

/**
 * A browser's photo is a text of some hundred thousand letters. It is written once, and not whenever the words beside it
 * change.
 */
export const isLarge = ({ uri }: PickedPhoto): boolean => uri.startsWith('data:');

export function keepLargePhoto(id: string, photo: PickedPhoto): void {
  if (known.get(id) === photo) return;
  known.set(id, photo);
  deviceStore.setItem(keyOf(id), JSON.stringify(photo)).catch((failure: unknown) => {
    console.warn('There is no room for the photo', failure);
  });
}

export async function getLargePhoto(id: string): Promise<PickedPhoto | null> {
  const kept = known.get(id);
  if (kept) return kept;
  try {
    const photo = JSON.parse(
      (await deviceStore.getItem(keyOf(id))) ?? 'null',
    ) as PickedPhoto | null;
    if (photo) known.set(id, photo);
    return photo;
  } catch {
    return null;
  }
}

export function dropLargePhoto(id: string): void {
  if (!known.delete(id)) return;
  void deviceStore.removeItem(keyOf(id)).catch(() => {});
}
