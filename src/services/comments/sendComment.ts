import { getFailureKind } from '@/lib/failures';
import { announce } from '@/platform/announce';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { pause } from '@/platform/pause';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { formatString, strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { deletePhotoDraft, savePhotoDraft } from '@/services/drafts/photoDrafts';
import { clearMessageFromAsyncStorage } from '@/services/drafts/messageDrafts';
import { showUnusablePhotoAlert } from '@/services/drafts/showUnusablePhotoAlert';
import { waitForPhoto, type PendingPhoto } from '@/services/drafts/photos';
import { TextTooLongError } from '@/services/feeds/recordSize';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { changeText, applyDeletion, applyReaction } from '@/services/posts/postCache';
import { refetchPosts } from '@/services/posts/refetchPosts';
import { isBlocked } from '@/services/members/isBlocked';
import { waitForTypingPause } from '@/services/navigation/openOnPage';
import { watchForPageChange } from '@/services/navigation/watchForPageChange';
import { actions, member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import { saveAttempt, deleteAttempt } from './attempts';
import { getCommentDraftId } from './draftId';
import { trackComment, trackEngagement, trackMentions } from './commentAnalytics';
import type { OutgoingComment, SentComment } from './types';
import { withReplyMention } from './withReplyMention';
import { writeComment } from './writeComment';

const RETRY_DELAY_MS = 250;

type Listener = (threadId: string, sent?: SentComment, comment?: OutgoingComment) => void;
const listeners = new Set<Listener>();
/** Ids of the threads in which a comment or an edit is being sent. */
const sendingThreads = new Set<string>();
/** Ids of the posts that the member has commented on in this session. Needed because `reaction_counts` may be outdated. */
const commentedPosts = new Set<string>();

onSessionEnd(() => commentedPosts.clear());

export const isThreadSending = (threadId: string): boolean => sendingThreads.has(threadId);

/**
 * Calls the listener when a thread starts or stops sending. On success, passes the response and the comment. Returns a cleanup
 * function.
 */
export function onSendingChange(listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

function notifyListeners(...args: Parameters<Listener>): void {
  for (const listener of [...listeners]) {
    try {
      listener(...args);
    } catch (failure) {
      QVErrorTracker.notify(failure); // the comment itself was sent
    }
  }
}

/** Whether this is the first comment on the post, or the first reply to the comment. False if the counts are unknown. */
const isFirstComment = ({ activity, replyToActivity: parent }: OutgoingComment): boolean => {
  const counts = parent ? parent.children_counts : activity.reaction_counts;
  return (
    counts !== undefined && !counts.comment && (Boolean(parent) || !commentedPosts.has(activity.id))
  );
};

async function sendEdit(
  { activityId, activityLevel }: NonNullable<OutgoingComment['editing']>,
  text: string,
): Promise<SentComment> {
  const { editActivityText, editActivityComment } = actions();
  const editedRecord: unknown = await (activityLevel === 0
    ? editActivityText(activityId, text)
    : editActivityComment(activityId, text));
  if (!editedRecord) throw new Error('Sending message failed.');
  changeText(activityId, text);
  return activityLevel === 0
    ? { kind: 'edit', activityLevel, activity: editedRecord as FeedActivity }
    : { kind: 'edit', activityLevel, reaction: editedRecord as FeedReaction };
}

async function sendRequest(comment: OutgoingComment): Promise<SentComment> {
  const { activity, editing, replyToActivity } = comment;
  if (editing) return sendEdit(editing, comment.text);
  const reaction = await writeComment(comment, await saveAttempt(comment));
  applyReaction(reaction);
  deleteAttempt(activity.id);
  return { kind: replyToActivity ? 'reply' : 'comment', reaction };
}

async function notifyMentioned(comment: OutgoingComment): Promise<void> {
  const ids = [...new Set(comment.mentionedUsers.map(({ id }) => id))];
  if (ids.length === 0) return;
  QVErrorTracker.leaveBreadcrumb(analyticsEvents.GROUP_CHAT_MENTION_SENDING);
  await actions().sendMention(ids, comment.feedName ?? '');
  QVErrorTracker.leaveBreadcrumb(analyticsEvents.GROUP_CHAT_MENTION_SENT);
  trackMentions(comment, ids);
}

/** Runs after the service has stored the comment. `send` doesn't retry after errors in here, which would send the comment again. */
function handleSent(comment: OutgoingComment, sent: SentComment): void {
  const { id } = comment.activity;
  sendingThreads.delete(id);
  notifyListeners(id, sent, comment);
  void clearMessageFromAsyncStorage(getCommentDraftId(comment));
  if (sent.kind !== 'edit') {
    deletePhotoDraft(id);
    trackComment(comment, isFirstComment(comment));
    if (sent.kind === 'comment') commentedPosts.add(id);
    notifyMentioned(comment).catch((failure: unknown) => QVErrorTracker.notify(failure));
  }
  trackEngagement(comment);
  QVErrorTracker.leaveBreadcrumb(analyticsEvents.GROUP_THREAD_MESSAGE_SENT);
}

/**
 * Called when the service responds that a record no longer exists. The response doesn't say which one: the post, or the comment
 * that was edited or replied to. Refetching the post removes it from all lists if it was deleted. The comment is removed in both
 * cases: either it was deleted itself, or together with its post. If the refetch fails, nothing is removed.
 */
async function removeDeleted({
  activity,
  replyToActivity,
  editing,
}: OutgoingComment): Promise<void> {
  const didRefetchSucceed = await refetchPosts([activity.id]);
  const commentId = editing?.activityId ?? replyToActivity?.id;
  if (didRefetchSucceed && commentId) applyDeletion(commentId);
}

/** Returns the title of an alert for a member who has left the thread. It contains the forum's name. */
function getTitleWithForum({ editing, feedName }: OutgoingComment): string {
  const { commentSendIn, postSendIn, unknownForum } = strings.errors;
  const title = editing?.activityLevel === 0 ? postSendIn : commentSendIn;
  return formatString(title, feedName ?? unknownForum);
}

/**
 * Sends a comment, and retries once after an error, unless it is too long, or the post or comment no longer exists. `memberId` is
 * the author: once they have signed out, nothing is sent or shown. If `hasLeftPage` returns true, alerts name the forum.
 */
async function send(
  writtenComment: OutgoingComment,
  hasLeftPage: () => boolean,
  memberId?: string,
  pendingPhoto?: PendingPhoto,
): Promise<void> {
  const { id } = writtenComment.activity;
  if (sendingThreads.has(id)) return;
  sendingThreads.add(id);
  notifyListeners(id);

  const pickedPhoto = pendingPhoto && (await waitForPhoto(pendingPhoto));
  if (pickedPhoto === null) {
    // The comment may make no sense without its photo. It stays in the composer, and an alert asks for another photo.
    sendingThreads.delete(id);
    notifyListeners(id);
    if (hasLeftPage()) showUnusablePhotoAlert(getTitleWithForum(writtenComment), memberId);
    return;
  }
  const comment = pickedPhoto ? { ...writtenComment, photo: pickedPhoto } : writtenComment;
  // Save the photo, in case the comment can't be sent. The composer does this too, but only while the thread is open.
  if (pickedPhoto && member().oauthId === memberId) savePhotoDraft(id, pickedPhoto);
  const sendIfSignedIn = () => (member().oauthId === memberId ? sendRequest(comment) : undefined);
  let sent: SentComment | undefined;
  let failure: unknown;
  try {
    sent = await sendIfSignedIn();
  } catch (firstFailure) {
    failure = firstFailure;
  }
  const isTooLong = () => failure instanceof TextTooLongError;
  if (failure && !isTooLong() && getFailureKind(failure) !== 'gone') {
    await pause(RETRY_DELAY_MS);
    try {
      sent = await sendIfSignedIn();
      failure = undefined;
    } catch (secondFailure) {
      failure = secondFailure;
    }
  }
  if (sent) {
    handleSent(comment, sent);
    if (sent.kind !== 'edit' && member().oauthId === memberId)
      announce(strings.groups.commentIsPosted);
    return;
  }
  if (failure) await waitForTypingPause(); // the comment can't be changed or sent again before the alert
  sendingThreads.delete(id);
  notifyListeners(id);
  if (!failure) return; // the member has signed out
  if (getFailureKind(failure) === 'gone') {
    void removeDeleted(comment);
    QVAlerts.whenFree(() => {
      if (member().oauthId !== memberId) return;
      if (hasLeftPage())
        void QVAlerts.showAlert(getTitleWithForum(comment), strings.errors.postIsGone);
      else void QVAlerts.showAlert(strings.errors.postIsGone, '');
    });
    return;
  }
  QVErrorTracker.notify(failure);
  const { messageSend, smallSnafuTryAgain, textTooLong } = strings.errors;
  const retry = () => void send(comment, hasLeftPage, memberId);
  QVAlerts.whenFree(() => {
    if (member().oauthId !== memberId) return;
    const title = hasLeftPage() ? getTitleWithForum(comment) : messageSend;
    if (isTooLong()) void QVAlerts.showAlert(title, textTooLong);
    else QVAlerts.showAlertWithRetry(title, smallSnafuTryAgain, retry);
  });
}

/**
 * Sends a comment or an edit, even if the member leaves the thread. If it fails twice, an alert offers to retry. Does nothing
 * while the thread is already sending. A comment that the service has stored is never sent again. A photo that is still being
 * picked or prepared is included. If it can't be used, nothing is sent.
 */
export function sendComment(comment: OutgoingComment, pendingPhoto?: PendingPhoto): void {
  const text = comment.text.trim();
  if (!text && !comment.photo) return;
  const memberId = member().oauthId;
  // Members may have been blocked after they were mentioned.
  const mentionedUsers = comment.mentionedUsers.filter(({ id }) => !isBlocked(id));
  const trimmedComment = { ...comment, text, mentionedUsers };
  const commentToSend = comment.editing
    ? trimmedComment
    : withReplyMention(trimmedComment, memberId);
  void send(commentToSend, watchForPageChange(), memberId, pendingPhoto);
}
