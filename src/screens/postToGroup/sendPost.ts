import { checkIfUserCanPostInGroup, getGroupTypeFromId } from '@/lib/groupRules';
import { retryOnce, sendOnce } from '@/lib/lostResponses';
import { announce } from '@/platform/announce';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { formatString, strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { createAttachments } from '@/services/comments/attachments';
import { trackPostCreated } from '@/services/comments/commentAnalytics';
import { requireAllowedSize, TextTooLongError } from '@/services/feeds/recordSize';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import { showUnusablePhotoAlert } from '@/services/drafts/showUnusablePhotoAlert';
import { waitForPhoto, type PendingPhoto, type PickedPhoto } from '@/services/drafts/photos';
import { waitForTypingPause } from '@/services/navigation/openOnPage';
import type { PartialGroup } from '@/services/navigation/routeParams';
import { watchForPageChange } from '@/services/navigation/watchForPageChange';
import { notifyOwnPost } from '@/services/posts/ownPosts';
import { member } from '@/services/session/appStore';
import {
  getFeedClient,
  findPublished,
  finishIfPublished,
  deleteUnwantedPosts,
} from './unconfirmedPosts';
import {
  createAttempt,
  getContentKey,
  savePost,
  sendingPostIds,
  savePostNow,
  type Attempt,
  type PostIdentity,
  type NewPost,
  type UnsentPost,
} from './unsentPosts';

export function canPostInGroup(group: PartialGroup): boolean {
  const { id, state, canUserPost, canUserPostNew } = group;
  return (
    state !== 'ARCHIVED' &&
    canUserPost !== false &&
    canUserPostNew !== false &&
    checkIfUserCanPostInGroup(getGroupTypeFromId([group], id), member().permissions)
  );
}

/** Publishes a post. Returns it as the service has stored it. */
async function publish(
  { text, photo, group }: NewPost,
  attempt: Attempt,
): Promise<object | undefined> {
  const { permissions } = member();
  const client = getFeedClient();
  const { text: object, attachments } = await createAttachments(client, text.trim(), photo);
  const activity = {
    time: attempt.time,
    actor: client.currentUser?.ref() ?? '',
    verb: 'post',
    object: object || ' ', // the service rejects an empty text
    feedId: group.id,
    feedName: group.name,
    mentionedUsers: [],
    to: [`${constants.STREAM_GROUP}:${group.id}`],
    foreign_id: attempt.id,
    is_pinned: false,
    is_pinned_live: false,
    permissions: permissions ? StreamHelper.sanitizePermissions(permissions) : null,
    ...(attachments && { attachments }),
    level: 0, // a post, not a comment
  };
  requireAllowedSize(activity);
  let publishedPost: object | undefined;
  await sendOnce(
    async () => {
      publishedPost = await retryOnce(() =>
        client.feed(constants.STREAM_USER_FEED_PRIVATE).addActivity({ ...activity }),
      );
    },
    async () => {
      [publishedPost] = await findPublished([attempt]);
      return publishedPost !== undefined;
    },
  );
  return publishedPost;
}

/**
 * Sends a post, and offers a retry if that fails. Resolves with the unsent post if it is too long, or if the member cancels the
 * retry. Resolves with undefined once the post is published, or if the member has signed out.
 */
async function sendWithRetries(
  post: NewPost,
  identity: PostIdentity,
  hasLeftPage: () => boolean,
  memberId?: string,
): Promise<UnsentPost | undefined> {
  const isSameMember = () => member().oauthId === memberId;
  const contentKey = getContentKey(post);
  const attempt = createAttempt(contentKey, identity);
  const attempts = [...identity.attempts.filter(({ id }) => id !== attempt.id), attempt];
  const unsentPost = { ...post, id: identity.id, attempts };
  let isTooLong = false;
  sendingPostIds.add(unsentPost.id);
  try {
    savePost(unsentPost);
    await savePostNow(unsentPost.id); // the app may be closed before the response arrives
    // The response to an earlier request may have been lost.
    let publishedPost: object | undefined = await finishIfPublished(identity, contentKey);
    if (!isSameMember()) return undefined;
    if (!publishedPost) {
      publishedPost = await publish(post, attempt);
      // Deletes posts that earlier attempts have published with other content, and removes the draft from the device.
      void deleteUnwantedPosts(
        { id: unsentPost.id, attempts: attempts.filter((previous) => previous !== attempt) },
        memberId,
      );
    }
    if (!isSameMember()) return undefined;
    announce(strings.groups.isPosted);
    if (publishedPost) notifyOwnPost(publishedPost);
    return undefined;
  } catch (failure) {
    if (!isSameMember()) return undefined;
    QVErrorTracker.notify(failure);
    isTooLong = failure instanceof TextTooLongError;
    await waitForTypingPause();
  } finally {
    sendingPostIds.delete(unsentPost.id);
  }

  const retry = () => {
    if (!isSameMember()) return undefined;
    if (canPostInGroup(post.group)) return sendPost(post, unsentPost, undefined, hasLeftPage);
    void QVAlerts.showAlert(strings.errors.wereBummedToo, strings.errors.postToFeed);
    return unsentPost;
  };
  const { messageSend, postSendIn, smallSnafuTryAgain, textTooLong } = strings.errors;
  return new Promise((resolve) => {
    // The composer may be closed by now, and another alert open.
    QVAlerts.whenFree(() => {
      if (!isSameMember()) {
        resolve(undefined);
        return;
      }
      const title = hasLeftPage() ? formatString(postSendIn, post.group.name) : messageSend;
      if (isTooLong) {
        void QVAlerts.showAlert(title, textTooLong).then(() => resolve(unsentPost));
        return;
      }
      QVAlerts.showAlertWithRetry(
        title,
        smallSnafuTryAgain,
        () => resolve(retry()),
        () => resolve(unsentPost),
      );
    });
  });
}

/**
 * Sends a post in the background: the composer may be closed meanwhile. Until the post is published, it is stored on the
 * device. If the member gives up, resolves with the unsent post. A photo that is still being picked is included. If it can't be used,
 * nothing is sent, and the promise resolves with the unsent post as well.
 */
export async function sendPost(
  { photo, ...post }: NewPost,
  identity: PostIdentity,
  pendingPhoto?: PendingPhoto,
  hasLeftPage = watchForPageChange(),
): Promise<UnsentPost | undefined> {
  const memberId = member().oauthId;
  let pickedPhoto: PickedPhoto | undefined;
  if (pendingPhoto) {
    sendingPostIds.add(identity.id);
    const result = await waitForPhoto(pendingPhoto);
    if (member().oauthId !== memberId || result === null) sendingPostIds.delete(identity.id);
    if (member().oauthId !== memberId) return undefined;
    if (result === null) {
      const title = formatString(strings.errors.postSendIn, post.group.name);
      if (hasLeftPage()) showUnusablePhotoAlert(title, memberId);
      return { ...post, ...identity, photo };
    }
    pickedPhoto = result;
  }
  const { name } = post.group;
  trackPostCreated({ Forum: name, Location: 'Feed', postType: 'Main' });
  QVAnalytics.event(analyticsEvents.FEED.POST_TO_FEED_COMPLETE, { GroupType: name });
  return sendWithRetries({ ...post, photo: pickedPhoto ?? photo }, identity, hasLeftPage, memberId);
}
