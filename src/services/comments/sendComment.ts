import { kindOf } from '@/lib/failures';
import { announce } from '@/platform/announce';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { pause } from '@/platform/pause';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { formatString, strings } from '@/resources/strings';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { dropPhoto, keepPhoto } from '@/services/drafts/keptPhotos';
import { clearMessageFromAsyncStorage } from '@/services/drafts/messageDrafts';
import { waitForPhoto, type PickedPhoto } from '@/services/drafts/photos';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { changeText, noteDeletion, noteReaction } from '@/services/posts/posts';
import { readAgain } from '@/services/posts/readAgain';
import { isBlocked } from '@/services/members/isBlocked';
import { watchPage } from '@/services/navigation/watchPage';
import { actions, member } from '@/services/session/appStore';
import { onSessionEnd } from '@/services/session/logOut';
import { attemptAt, forgetAttempt } from './attempts';
import { draftOf } from './draftId';
import { reportComment, reportEngagement, reportMentions } from './reports';
import type { OutgoingComment, SentComment } from './types';
import { withReplyMention } from './withReplyMention';
import { writeComment } from './writeComment';

const RETRY_DELAY = 250;

type Listener = (threadId: string, sent?: SentComment) => void;
const listeners = new Set<Listener>();
/** The threads with something on its way. */
const underWay = new Set<string>();
/** Where the member has commented already. */
const commented = new Set<string>();

onSessionEnd(() => commented.clear());

export const isUnderWay = (threadId: string): boolean => underWay.has(threadId);

/** Tells when a thread begins or ends to send, and what the service has then. */
export function watchSending(listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

function tell(threadId: string, sent?: SentComment): void {
  for (const listener of [...listeners]) {
    try {
      listener(threadId, sent);
    } catch (failure) {
      QVErrorTracker.notify(failure); // it is written all the same
    }
  }
}

const isFirst = ({ activity, replyToActivity: parent }: OutgoingComment): boolean => {
  const counts = parent ? parent.children_counts : activity.reaction_counts;
  return (
    counts !== undefined && !counts.comment && (Boolean(parent) || !commented.has(activity.id))
  );
};

async function edit(
  { activityId, activityLevel }: NonNullable<OutgoingComment['editing']>,
  text: string,
): Promise<SentComment> {
  const { editActivityText, editActivityComment } = actions();
  const edited: unknown = await (activityLevel === 0
    ? editActivityText(activityId, text)
    : editActivityComment(activityId, text));
  if (!edited) throw new Error('Sending message failed.');
  changeText(activityId, text);
  return activityLevel === 0
    ? { kind: 'edit', activityLevel, activity: edited as FeedActivity }
    : { kind: 'edit', activityLevel, reaction: edited as FeedReaction };
}

async function write(comment: OutgoingComment): Promise<SentComment> {
  const { activity, editing, replyToActivity } = comment;
  if (editing) return edit(editing, comment.text);
  const reaction = await writeComment(comment, await attemptAt(comment));
  noteReaction(reaction);
  forgetAttempt(activity.id);
  return { kind: replyToActivity ? 'reply' : 'comment', reaction };
}

async function tellMentioned(comment: OutgoingComment): Promise<void> {
  const ids = [...new Set(comment.mentionedUsers.map(({ id }) => id))];
  if (ids.length === 0) return;
  QVErrorTracker.leaveBreadcrumb(analyticsEvents.GROUP_CHAT_MENTION_SENDING);
  await actions().sendMention(ids, comment.feedName ?? '');
  QVErrorTracker.leaveBreadcrumb(analyticsEvents.GROUP_CHAT_MENTION_SENT);
  reportMentions(comment, ids);
}

/** What follows once the service has it. Nothing of this sends it again. */
function finish(comment: OutgoingComment, sent: SentComment): void {
  const { id } = comment.activity;
  underWay.delete(id);
  tell(id, sent);
  void clearMessageFromAsyncStorage(draftOf(comment));
  if (sent.kind !== 'edit') {
    dropPhoto(id);
    reportComment(comment, isFirst(comment));
    if (sent.kind === 'comment') commented.add(id);
    tellMentioned(comment).catch((failure: unknown) => QVErrorTracker.notify(failure));
  }
  reportEngagement(comment);
  QVErrorTracker.leaveBreadcrumb(analyticsEvents.GROUP_THREAD_MESSAGE_SENT);
}

/** Finds out whether it was the post or the comment that is no longer there. */
async function dropGone({ activity, replyToActivity, editing }: OutgoingComment): Promise<void> {
  const isAsked = await readAgain([activity.id]);
  const answered = editing?.activityId ?? replyToActivity?.id;
  if (isAsked && answered) noteDeletion(answered);
}

/** For an alert on another page. */
function titleElsewhere({ editing, feedName }: OutgoingComment): string {
  const { commentSendIn, postSendIn, unknownForum } = strings.errors;
  const title = editing?.activityLevel === 0 ? postSendIn : commentSendIn;
  return formatString(title, feedName ?? unknownForum);
}

async function send(
  written: OutgoingComment,
  isLeft: () => boolean,
  by?: string,
  pendingPhoto?: Promise<PickedPhoto | undefined>,
): Promise<void> {
  const { id } = written.activity;
  if (underWay.has(id)) return;
  underWay.add(id);
  tell(id);

  const pickedPhoto = pendingPhoto && (await waitForPhoto(pendingPhoto));
  const comment = pickedPhoto ? { ...written, photo: pickedPhoto } : written;
  // The composer saves it, too, unless the thread was left.
  if (pickedPhoto && member().oauthId === by) keepPhoto(id, pickedPhoto);
  const attempt = () => (member().oauthId === by ? write(comment) : undefined);
  let sent: SentComment | undefined;
  let failure: unknown;
  try {
    sent = await attempt();
  } catch (first) {
    failure = first;
  }
  if (failure && kindOf(failure) !== 'gone') {
    await pause(RETRY_DELAY);
    try {
      sent = await attempt();
      failure = undefined;
    } catch (second) {
      failure = second;
    }
  }
  if (sent) {
    finish(comment, sent);
    if (sent.kind !== 'edit' && member().oauthId === by) announce(strings.groups.commentIsPosted);
    return;
  }
  underWay.delete(id);
  tell(id);
  if (!failure) return; // the member has signed out
  if (kindOf(failure) === 'gone') {
    void dropGone(comment);
    QVAlerts.whenFree(() => {
      if (member().oauthId !== by) return;
      if (isLeft()) void QVAlerts.showAlert(titleElsewhere(comment), strings.errors.postIsGone);
      else void QVAlerts.showAlert(strings.errors.postIsGone, '');
    });
    return;
  }
  QVErrorTracker.notify(failure);
  const { messageSend, smallSnafuTryAgain } = strings.errors;
  const retry = () => void send(comment, isLeft, by);
  QVAlerts.whenFree(() => {
    if (member().oauthId !== by) return;
    const title = isLeft() ? titleElsewhere(comment) : messageSend;
    QVAlerts.showAlertWithRetry(title, smallSnafuTryAgain, retry);
  });
}

/**
 * Sends what the member wrote in a thread, whether or not they stay there. It is tried twice, then they are asked. One
 * thread sends one thing at a time, and what the service has taken is never sent again. The comment waits for a photo that is
 * still being picked or prepared.
 */
export function sendComment(
  comment: OutgoingComment,
  pendingPhoto?: Promise<PickedPhoto | undefined>,
): void {
  const text = comment.text.trim();
  if (!text && !comment.photo) return;
  const memberId = member().oauthId;
  // Somebody may have been blocked since their name was written.
  const mentionedUsers = comment.mentionedUsers.filter(({ id }) => !isBlocked(id));
  const trimmed = { ...comment, text, mentionedUsers };
  const whole = comment.editing ? trimmed : withReplyMention(trimmed, memberId);
  void send(whole, watchPage(), memberId, pendingPhoto);
}
