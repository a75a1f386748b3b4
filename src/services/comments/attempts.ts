import { randomId } from '@/platform/randomId';
import { dropPhoto, getKeptPhoto } from '@/services/drafts/keptPhotos';
import {
  clearMessageFromAsyncStorage,
  getMessageFromAsyncStorage,
  saveMessageInAsyncStorage,
  writeDown,
} from '@/services/drafts/messageDrafts';
import { photoMark } from '@/services/drafts/photos';
import { feedClient } from '@/services/feeds/feedClient';
import type { FeedReaction } from '@/services/feeds/types';
import { isGone } from '@/services/posts/posts';
import { member } from '@/services/session/appStore';
import { draftOf } from './draftId';
import type { OutgoingComment } from './types';
import { countAtPost } from './writeComment';

/** What was sent last in a thread, until there is an answer. */
interface Attempt {
  /** The comment's. */
  id: string;
  /** Where its text is kept. */
  draft: string;
  text: string;
  photo?: string;
}

const attemptIn = (threadId: string) => `sent in ${threadId}`;

/** An answer may just have been lost: sent again, also by an app that was started anew, it is still the same comment. */
export async function attemptAt(comment: OutgoingComment): Promise<string> {
  const { activity, text, mentionedUsers, replyToActivity } = comment;
  const photo = photoMark(comment.photo);
  const mentioned = mentionedUsers.map(({ id }) => id);
  const content = JSON.stringify([text, mentioned, photo, replyToActivity?.id]);
  const key = attemptIn(activity.id);
  const before = await getMessageFromAsyncStorage(key);
  const sent = before?.about as Attempt | string | undefined;
  const sentId = typeof sent === 'string' ? sent : sent?.id; // an earlier version kept the id alone
  if (sentId && before?.text === content && !isGone(sentId)) return sentId;
  const about: Attempt = { id: randomId(), draft: draftOf(comment), text, photo };
  saveMessageInAsyncStorage(key, { text: content, about });
  await writeDown(key); // the app may end before there is an answer
  return about.id;
}

export const forgetAttempt = (threadId: string): void =>
  void clearMessageFromAsyncStorage(attemptIn(threadId));

/**
 * Drops what the device keeps of a comment that turns out to be written, though its answer was lost. Gives the draft that it
 * was.
 */
export async function dropWritten(threadId: string): Promise<string | undefined> {
  const sent = (await getMessageFromAsyncStorage(attemptIn(threadId)))?.about as
    | Attempt
    | string
    | undefined;
  if (!sent || typeof sent === 'string') return undefined;
  const client = feedClient(member().streamToken);
  if (!client) return undefined;
  try {
    const answer: unknown = await client.reactions.get(sent.id);
    const { parent, data } = answer as FeedReaction;
    // The app may have ended before the post could count the reply.
    if (parent && data) countAtPost(client, threadId, sent.id, data);
  } catch {
    return undefined; // it isn't there, or nobody knows
  }
  const kept = await getMessageFromAsyncStorage(sent.draft);
  const photo = photoMark(await getKeptPhoto(threadId));
  // Whoever is answered may have been mentioned before the text.
  if (photo !== sent.photo || !sent.text.endsWith(kept?.text.trim() ?? '')) return undefined;
  await clearMessageFromAsyncStorage(sent.draft);
  dropPhoto(threadId);
  forgetAttempt(threadId);
  return sent.draft;
}
