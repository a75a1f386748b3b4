import { getRandomBytes } from 'expo-crypto';
import { v1 } from 'uuid';
import { deletePhotoDraft, getPhotoDraft, savePhotoDraft } from '@/services/drafts/photoDrafts';
import {
  clearMessageFromAsyncStorage,
  getDraftsWithPrefix,
  saveMessageInAsyncStorage,
  flushDraft,
} from '@/services/drafts/messageDrafts';
import { getPhotoId, type PickedPhoto } from '@/services/drafts/photos';
import type { PartialGroup } from '@/services/navigation/routeParams';

export interface NewPost {
  text: string;
  photo: PickedPhoto | null;
  group: PartialGroup;
}

/** A request to publish a post, whether or not a response arrived. The service recognizes repeated requests by id and time. */
export interface Attempt {
  id: string;
  time: string;
  /** Result of `getContentKey` for this request. */
  content: string;
  /**
   * Set if the attempt was made before the composer was last opened. If it did publish a post, the member may have seen that post
   * since. So `deleteUnwantedPosts` doesn't delete it.
   */
  isFormer?: true;
}

/** Id of an unpublished post on this device, and the attempts to publish it. */
export interface PostIdentity {
  id: string;
  attempts: readonly Attempt[];
}

/** A post that is being written, couldn't be published, or whose response was lost. */
export type UnsentPost = PostIdentity & Omit<NewPost, 'group'> & { group: PartialGroup | null };

/** What the device stores besides the text and photo. */
interface StoredData extends Pick<PostIdentity, 'attempts'> {
  group: Pick<PartialGroup, 'id' | 'name'> | null;
  /**
   * Result of `getContentKey`. Missing if the member has discarded the post: then only its attempts are stored, until the posts that
   * they may have published are deleted.
   */
  content?: string;
}

const KEY_PREFIX = 'new post/';

/** Ids of posts that are being sent. The composer doesn't restore them. */
export const sendingPostIds = new Set<string>();

const createId = () => v1({ random: getRandomBytes(16) });
export const createPostIdentity = (): PostIdentity => ({ id: createId(), attempts: [] });

/** Returns a string that identifies what the post contains, and in which group. */
export const getContentKey = ({
  text,
  photo,
  group,
}: Omit<UnsentPost, keyof PostIdentity>): string =>
  JSON.stringify([text.trim(), getPhotoId(photo), group?.id]);

/** After this time, a request can't be in flight any more. */
const MAX_REQUEST_MS = 60_000;
export const mayBeInFlight = ({ time }: Attempt): boolean =>
  Date.now() - Date.parse(time) < MAX_REQUEST_MS;

/**
 * Returns a new attempt to publish this content. If an earlier one may still be in flight, reuses its id and time, so that the
 * service doesn't publish the post twice.
 */
export function createAttempt(contentKey: string, { attempts }: PostIdentity): Attempt {
  const pendingAttempt = attempts.find(
    (attempt) => attempt.content === contentKey && mayBeInFlight(attempt),
  );
  const { id = createId(), time = new Date().toISOString() } = pendingAttempt ?? {};
  return { id, time, content: contentKey };
}

function save(id: string, text: string, storedData: StoredData): void {
  saveMessageInAsyncStorage(KEY_PREFIX + id, { text, about: storedData });
}

/** Saves a post on the device, as soon as the member stops typing. */
export function savePost({ id, attempts, ...post }: UnsentPost): void {
  const { text, photo, group } = post;
  if (photo) savePhotoDraft(id, photo);
  else deletePhotoDraft(id);
  const storedGroup = group && { id: group.id, name: group.name };
  save(id, text, { attempts, group: storedGroup, content: getContentKey(post) });
}

/** Reduces a discarded post to its attempts. The posts that they may have published still have to be deleted. */
export function saveAttemptsOnly({ id, attempts }: PostIdentity): void {
  deletePhotoDraft(id);
  save(id, '', { attempts, group: null });
}

/** Saves the latest change immediately, because the app may be closed soon. */
export const savePostNow = (id: string): Promise<void> => flushDraft(KEY_PREFIX + id);

export function removeStoredPost(id: string): void {
  deletePhotoDraft(id);
  void clearMessageFromAsyncStorage(KEY_PREFIX + id);
}

/** Loads all stored posts, oldest first. */
export async function loadStoredPosts(): Promise<(UnsentPost & Pick<StoredData, 'content'>)[]> {
  const drafts = await getDraftsWithPrefix(KEY_PREFIX);
  return Promise.all(
    drafts.map(async ([key, { text, about }]) => {
      const id = key.slice(KEY_PREFIX.length);
      const storedData = about as Partial<StoredData> | undefined;
      const post = {
        id,
        text,
        photo: await getPhotoDraft(id),
        group: null,
        attempts: [],
        ...storedData,
      };
      // Earlier versions of the app stored neither `attempts` nor `content`. Their posts must not count as discarded.
      const isOldFormat = !storedData?.attempts && Boolean(text || post.photo);
      return isOldFormat ? { ...post, content: getContentKey(post) } : post;
    }),
  );
}
