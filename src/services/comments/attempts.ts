import { randomId } from '@/platform/randomId';
import { deletePhotoDraft, getPhotoDraft } from '@/services/drafts/photoDrafts';
import {
  clearMessageFromAsyncStorage,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
  saveDraftNow,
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
  photo?: string;
}

const getAttemptKey = (threadId: string) => `sent in ${threadId}`;

/** Returns the comment's id. If the same comment was sent before without a response, reuses that id, even after a restart. */
export async function getCommentId(comment: OutgoingComment): Promise<string> {
  const { activity, text, mentionedUsers, replyToActivity } = comment;
  const photo = getPhotoId(comment.photo);
  const mentionedIds = mentionedUsers.map(({ id }) => id);
  const content = JSON.stringify([text, mentionedIds, photo, replyToActivity?.id]);
  const key = getAttemptKey(activity.id);
  const stored = await getMessageFromAsyncStorage(key);
  const lastAttempt = stored?.about as Attempt | string | undefined;
  const lastId = typeof lastAttempt === 'string' ? lastAttempt : lastAttempt?.id; // earlier versions only stored the id
  if (lastId && stored?.text === content && !isDeleted(lastId)) return lastId;
  const about: Attempt = { id: randomId(), draft: getCommentDraftId(comment), text, photo };
  saveMessageInAsyncStorage(key, { text: content, about });
  await saveDraftNow(key); // the app may be closed before the response
  return about.id;
}

export const deleteAttempt = (threadId: string): void =>
  void clearMessageFromAsyncStorage(getAttemptKey(threadId));

/**
 * Deletes the draft of the last comment if the service has stored the comment although the response was lost. Returns the
 * draft's id.
 */
export async function deleteSentDraft(threadId: string): Promise<string | undefined> {
  const attempt = (await getMessageFromAsyncStorage(getAttemptKey(threadId)))?.about as
    | Attempt
    | string
    | undefined;
  if (!attempt || typeof attempt === 'string') return undefined;
  const client = feedClient(member().streamToken);
  if (!client) return undefined;
  try {
    const response: unknown = await client.reactions.get(attempt.id);
    const { parent, data } = response as FeedReaction;
    // The app may have been closed before the reply was counted at the post.
    if (parent && data) addReplyCopy(client, threadId, attempt.id, data);
  } catch {
    return undefined; // the comment doesn't exist, or the request failed
  }
  const draft = await getMessageFromAsyncStorage(attempt.draft);
  const photo = getPhotoId(await getPhotoDraft(threadId));
  // When sending a reply, a mention may have been added before the text.
  if (photo !== attempt.photo || !attempt.text.endsWith(draft?.text.trim() ?? '')) return undefined;
  await clearMessageFromAsyncStorage(attempt.draft);
  deletePhotoDraft(threadId);
  deleteAttempt(threadId);
  return attempt.draft;
}
