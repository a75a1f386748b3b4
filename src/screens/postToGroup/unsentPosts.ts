import { getRandomBytes } from 'expo-crypto';
import { v1 } from 'uuid';
import { dropPhoto, getKeptPhoto, keepPhoto } from '@/services/drafts/keptPhotos';
import {
  clearMessageFromAsyncStorage,
  getDraftsUnder,
  saveMessageInAsyncStorage,
  writeDown,
} from '@/services/drafts/messageDrafts';
import { photoMark, type PickedPhoto } from '@/services/drafts/photos';
import type { KnownGroup } from '@/services/navigation/routeParams';

export interface NewPost {
  text: string;
  photo: PickedPhoto | null;
  group: KnownGroup;
}

/** What was sent, whether or not an answer came. By its id and time the service knows it again. */
export interface Attempt {
  id: string;
  time: string;
  /** What `contentOf` gave for it. */
  content: string;
  /** The member has left the composer since. They may have seen that it was published, and count on it. */
  isFormer?: true;
}

export interface Draft {
  id: string;
  attempts: readonly Attempt[];
}

/** A post that is being written, could not be published, or whose answer was lost. */
export type UnsentPost = Draft & Omit<NewPost, 'group'> & { group: KnownGroup | null };

/** What the device keeps beside text and photo. Without a content the post was given up, and only its attempts are left. */
interface About extends Pick<Draft, 'attempts'> {
  group: Pick<KnownGroup, 'id' | 'name'> | null;
  content?: string;
}

const START = 'new post/';

/** Being sent: nobody is to go on writing them meanwhile. */
export const underWay = new Set<string>();

const newId = () => v1({ random: getRandomBytes(16) });
export const newDraft = (): Draft => ({ id: newId(), attempts: [] });

/** What readers would see, and where. */
export const contentOf = ({ text, photo, group }: Omit<UnsentPost, keyof Draft>): string =>
  JSON.stringify([text.trim(), photoMark(photo), group?.id]);

/** After so long no request is on its way any more. */
const LONGEST_WAY = 60_000;
export const isOnItsWay = ({ time }: Attempt): boolean =>
  Date.now() - Date.parse(time) < LONGEST_WAY;

/** How a post is sent now: a moment after it was sent before it is the same one; later it is to stand among the newest. */
export function attemptAt(content: string, { attempts }: Draft): Attempt {
  const before = attempts.find((sent) => sent.content === content && isOnItsWay(sent));
  const { id = newId(), time = new Date().toISOString() } = before ?? {};
  return { id, time, content };
}

function keep(id: string, text: string, about: About): void {
  saveMessageInAsyncStorage(START + id, { text, about });
}

export function keepPost({ id, attempts, ...post }: UnsentPost): void {
  const { text, photo, group } = post;
  if (photo) keepPhoto(id, photo);
  else dropPhoto(id);
  const place = group && { id: group.id, name: group.name };
  keep(id, text, { attempts, group: place, content: contentOf(post) });
}

/** Leaves of a post only what has to be taken back. */
export function keepAttempts({ id, attempts }: Draft): void {
  dropPhoto(id);
  keep(id, '', { attempts, group: null });
}

export const writePostDown = (id: string): Promise<void> => writeDown(START + id);

export function dropPost(id: string): void {
  dropPhoto(id);
  void clearMessageFromAsyncStorage(START + id);
}

/** All that wait, the oldest first. */
export async function keptPosts(): Promise<(UnsentPost & Pick<About, 'content'>)[]> {
  const kept = await getDraftsUnder(START);
  return Promise.all(
    kept.map(async ([key, { text, about }]) => {
      const id = key.slice(START.length);
      const kept = about as Partial<About> | undefined;
      const post = { id, text, photo: await getKeptPhoto(id), group: null, attempts: [], ...kept };
      // An earlier version kept neither attempts nor content.
      const isUnsent = !kept?.attempts && Boolean(text || post.photo);
      return isUnsent ? { ...post, content: contentOf(post) } : post;
    }),
  );
}
