import { randomId } from '@/platform/randomId';
import { deletePhotoDraft, getPhotoDraft } from '@/services/drafts/photoDrafts';
import {
  clearMessageFromAsyncStorage,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
  flushDraft,
} from '@/services/drafts/messageDrafts';
import { getPhotoId } from '@/services/drafts/photos';
import { feedClient } from '@/services/feeds/feedClient';
import type { FeedReaction } from '@/services/feeds/types';
import { isDeleted } from '@/services/posts/postCache';
import { member } from '@/services/session/appStore';
import { getCommentDraftId } from './draftId';
import type { OutgoingComment } from './types';
import { addReplyCopy } from './writeComment';

/** The last comment that was sent in a thread, stored on the device until the response. */
interface Attempt {
  /** Id of the comment. */
  id: string;
  /** Id of the draft with the comment's text. */
  draft: string;
  text: string;
  /** Result of `getPhotoId`. */
  photo?: string;
}

/** Attempts are stored in the same way as drafts: `about` contains the attempt, and `text` a fingerprint of the comment. */
const getAttemptKey = (threadId: string) => `sent in ${threadId}`;

/**
 * Stores that a comment is being sent, and returns the comment's id. If the same comment was sent before without a response,
 * reuses its id, even after a restart: the service stores each id only once.
 */
export async function saveAttempt(comment: OutgoingComment): Promise<string> {
  const { activity, text, mentionedUsers, replyToActivity } = comment;
  const photo = getPhotoId(comment.photo);
  const mentionedIds = mentionedUsers.map(({ id }) => id);
  const fingerprint = JSON.stringify([text, mentionedIds, photo, replyToActivity?.id]);
  const key = getAttemptKey(activity.id);
  const storedEntry = await getMessageFromAsyncStorage(key);
  const lastAttempt = storedEntry?.about as Attempt | string | undefined;
  const lastId = typeof lastAttempt === 'string' ? lastAttempt : lastAttempt?.id; // earlier versions only stored the id
  if (lastId && storedEntry?.text === fingerprint && !isDeleted(lastId)) return lastId;
  const attempt: Attempt = { id: randomId(), draft: getCommentDraftId(comment), text, photo };
  saveMessageInAsyncStorage(key, { text: fingerprint, about: attempt });
  await flushDraft(key); // without the usual delay: the app may be closed before the response
  return attempt.id;
}

export const deleteAttempt = (threadId: string): void =>
  void clearMessageFromAsyncStorage(getAttemptKey(threadId));

/**
 * Deletes the draft of the last comment if the service has stored that comment, but its response was lost. Otherwise the member
 * might send it again. Returns the id of the deleted draft, or undefined if no draft was deleted.
 */
export async function deleteSentDraft(threadId: string): Promise<string | undefined> {
  const attempt = (await getMessageFromAsyncStorage(getAttemptKey(threadId)))?.about as
    | Attempt
    | string
    | undefined;
  if (!attempt || typeof attempt === 'string') return undefined; // earlier versions didn't store which draft it was
  const client = feedClient(member().streamToken);
  if (!client) return undefined;
  try {
    const response: unknown = await client.reactions.get(attempt.id);
    const { parent, data } = response as FeedReaction;
    // A post counts its replies by copies (see `addReplyCopy`). The app may have been closed before it added this reply's copy.
    if (parent && data) addReplyCopy(client, threadId, attempt.id, data);
  } catch {
    return undefined; // the comment doesn't exist, or the request failed
  }
  const currentDraft = await getMessageFromAsyncStorage(attempt.draft);
  const photo = getPhotoId(await getPhotoDraft(threadId));
  // Keep a draft that has changed since the attempt. Only the end of the sent text is compared, because `withReplyMention` may have
  // put a mention in front of it.
  if (photo !== attempt.photo || !attempt.text.endsWith(currentDraft?.text.trim() ?? ''))
    return undefined;
  await clearMessageFromAsyncStorage(attempt.draft);
  deletePhotoDraft(threadId);
  deleteAttempt(threadId);
  return attempt.draft;
}
