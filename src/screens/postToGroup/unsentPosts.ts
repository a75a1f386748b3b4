import { getRandomBytes } from 'expo-crypto';
import { v1 } from 'uuid';
import { dropPhoto, getKeptPhoto, keepPhoto } from '@/services/drafts/keptPhotos';
import {
  clearMessageFromAsyncStorage,
  getDraftsUnder,
  saveMessageInAsyncStorage,
} from '@/services/drafts/messageDrafts';
import type { PickedPhoto } from '@/services/drafts/photos';
import type { KnownGroup } from '@/services/navigation/routeParams';

export interface NewPost {
  text: string;
  photo: PickedPhoto | null;
  group: KnownGroup;
}

/** By this the service knows a post that is sent again because its answer was lost. */
export interface PostIdentity {
  id: string;
  /** What it said when it was sent; nothing as long as it never was. */
  sentText?: string;
}

/** A post that is being written, could not be published, or whose answer was lost. */
export type UnsentPost = Omit<NewPost, 'group'> & PostIdentity & { group: KnownGroup | null };

type Kept = Pick<UnsentPost, 'sentText'> & { group: Pick<KnownGroup, 'id' | 'name'> | null };

const START = 'new post/';

/** Being sent: nobody is to go on writing them meanwhile. */
export const underWay = new Set<string>();

export const newIdentity = (): PostIdentity => ({ id: v1({ random: getRandomBytes(16) }) });

export function keepPost({ id, text, photo, group, sentText }: UnsentPost): void {
  if (photo) keepPhoto(id, photo);
  else dropPhoto(id);
  const about: Kept = { sentText, group: group && { id: group.id, name: group.name } };
  saveMessageInAsyncStorage(START + id, { text, about });
}

export function dropPost(id: string): void {
  dropPhoto(id);
  void clearMessageFromAsyncStorage(START + id);
}

/** The one that waits longest. */
export async function firstUnsent(): Promise<UnsentPost | undefined> {
  const posts = await getDraftsUnder(START);
  const first = posts.find(([key]) => !underWay.has(key.slice(START.length)));
  if (!first) return undefined;
  const [key, { text, about }] = first;
  const id = key.slice(START.length);
  return { id, text, photo: await getKeptPhoto(id), ...(about as Kept) };
}
