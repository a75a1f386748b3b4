import {
  clearMessageFromAsyncStorage,
  getDraftsUnder,
  saveMessageInAsyncStorage,
} from '@/services/drafts/messageDrafts';
import type { PickedPhoto } from '@/services/drafts/photos';
import type { KnownGroup } from '@/services/navigation/routeParams';
import { onSessionEnd } from '@/services/session/logOut';

export interface NewPost {
  text: string;
  photo: PickedPhoto | null;
  group: KnownGroup;
}

/** A post that could not be published, or whose answer was lost. */
export interface UnsentPost extends NewPost {
  /** What it was sent under. */
  id: string;
  /** What it said then. */
  sentText: string;
}

type Kept = Pick<UnsentPost, 'photo' | 'sentText'> & { group: Pick<KnownGroup, 'id' | 'name'> };

const START = 'new post/';

/** A browser's photos are too large for the device's store. They are there as long as the page is. */
const photos = new Map<string, PickedPhoto>();
onSessionEnd(() => photos.clear());
/** Being sent once more: nobody is to go on writing them meanwhile. */
export const underWay = new Set<string>();

export function keepPost({ id, text, photo, group, sentText }: UnsentPost): void {
  const isLarge = photo?.uri.startsWith('data:') ?? false;
  if (photo && isLarge) photos.set(id, photo);
  else photos.delete(id);
  const about: Kept = {
    photo: isLarge ? null : photo,
    sentText,
    group: { id: group.id, name: group.name },
  };
  saveMessageInAsyncStorage(START + id, { text, about });
}

export function dropPost(id: string): void {
  photos.delete(id);
  void clearMessageFromAsyncStorage(START + id);
}

/** The one that waits longest. */
export async function firstUnsent(): Promise<UnsentPost | undefined> {
  const posts = await getDraftsUnder(START);
  const first = posts.find(([key]) => !underWay.has(key.slice(START.length)));
  if (!first) return undefined;
  const [key, { text, about }] = first;
  const id = key.slice(START.length);
  const kept = about as Kept;
  return { id, text, ...kept, photo: photos.get(id) ?? kept.photo };
}
