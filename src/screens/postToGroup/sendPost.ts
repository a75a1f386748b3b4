import { checkIfUserCanPostInGroup, getGroupTypeFromId } from '@/lib/groupRules';
import { askTwice, doOnce } from '@/lib/lostAnswers';
import { announce } from '@/platform/announce';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { formatString, strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { attach } from '@/services/comments/attachments';
import { reportCreated } from '@/services/comments/reports';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import { waitForPhoto, type PickedPhoto } from '@/services/drafts/photos';
import type { KnownGroup } from '@/services/navigation/routeParams';
import { watchPage } from '@/services/navigation/watchPage';
import { showOwnPost } from '@/services/posts/ownPosts';
import { member } from '@/services/session/appStore';
import { feeds, findPublished, findSettled, withdraw } from './published';
import {
  attemptAt,
  contentOf,
  keepPost,
  underWay,
  writePostDown,
  type Attempt,
  type Draft,
  type NewPost,
  type UnsentPost,
} from './unsentPosts';

export function mayPostIn(group: KnownGroup): boolean {
  const { id, state, canUserPost, canUserPostNew } = group;
  return (
    state !== 'ARCHIVED' &&
    canUserPost !== false &&
    canUserPostNew !== false &&
    checkIfUserCanPostInGroup(getGroupTypeFromId([group], id), member().permissions)
  );
}

/** Returns the post as the service has it. */
async function write(
  { text, photo, group }: NewPost,
  attempt: Attempt,
): Promise<object | undefined> {
  const { permissions } = member();
  const client = feeds();
  const { text: object, attachments } = await attach(client, text.trim(), photo);
  const activity = {
    time: attempt.time,
    actor: client.currentUser ?? '',
    verb: 'post',
    object: object || ' ', // the service takes no empty one
    feedId: group.id,
    feedName: group.name,
    mentionedUsers: [],
    to: [`${constants.STREAM_GROUP}:${group.id}`],
    foreign_id: attempt.id,
    is_pinned: false,
    is_pinned_live: false,
    permissions: permissions ? StreamHelper.sanitizePermissions(permissions) : null,
    ...(attachments && { attachments }),
    level: 0,
  };
  let published: object | undefined;
  await doOnce(
    async () => {
      published = await askTwice(() =>
        client.feed(constants.STREAM_USER_FEED_PRIVATE).addActivity({ ...activity }),
      );
    },
    async () => {
      [published] = await findPublished([attempt]);
      return published !== undefined;
    },
  );
  return published;
}

/** Ends when it is published, with nothing, or when the member has given up for now. */
async function deliver(
  post: NewPost,
  draft: Draft,
  isLeft: () => boolean,
  by?: string,
): Promise<UnsentPost | undefined> {
  const isStillThere = () => member().oauthId === by;
  const content = contentOf(post);
  const attempt = attemptAt(content, draft);
  const attempts = [...draft.attempts.filter(({ id }) => id !== attempt.id), attempt];
  const kept = { ...post, id: draft.id, attempts };
  underWay.add(kept.id);
  try {
    keepPost(kept);
    await writePostDown(kept.id); // the app may end before there is an answer
    let published: object | undefined = await findSettled(draft, content);
    if (!isStillThere()) return undefined;
    if (!published) {
      published = await write(post, attempt);
      void withdraw({ id: kept.id, attempts: attempts.filter((sent) => sent !== attempt) }, by);
    }
    if (!isStillThere()) return undefined;
    announce(strings.groups.isPosted);
    if (published) showOwnPost(published);
    return undefined;
  } catch (failure) {
    if (!isStillThere()) return undefined;
    QVErrorTracker.notify(failure);
  } finally {
    underWay.delete(kept.id);
  }

  const again = () => {
    if (!isStillThere()) return undefined;
    if (mayPostIn(post.group)) return sendPost(post, kept, undefined, isLeft);
    void QVAlerts.showAlert(strings.errors.wereBummedToo, strings.errors.postToFeed);
    return kept;
  };
  const { messageSend, postSendIn, smallSnafuTryAgain } = strings.errors;
  return new Promise((resolve) => {
    // The page that it was written on may be closed, so this question waits until it can be asked.
    QVAlerts.whenFree(() => {
      if (!isStillThere()) {
        resolve(undefined);
        return;
      }
      QVAlerts.showAlertWithRetry(
        isLeft() ? formatString(postSendIn, post.group.name) : messageSend,
        smallSnafuTryAgain,
        () => resolve(again()),
        () => resolve(kept),
      );
    });
  });
}

/**
 * Sends a post on its way, whatever becomes of the page it was written on. Gives it back when it could not be published: it is
 * kept until then. A photo that is still being picked goes with it.
 */
export async function sendPost(
  { photo, ...post }: NewPost,
  draft: Draft,
  comingPhoto?: Promise<PickedPhoto | undefined>,
  isLeft = watchPage(),
): Promise<UnsentPost | undefined> {
  const by = member().oauthId;
  let picked: PickedPhoto | undefined;
  if (comingPhoto) {
    underWay.add(draft.id);
    picked = await waitForPhoto(comingPhoto);
    if (member().oauthId !== by) {
      underWay.delete(draft.id);
      return undefined;
    }
  }
  const { name } = post.group;
  reportCreated({ Forum: name, Location: 'Feed', postType: 'Main' });
  QVAnalytics.event(analyticsEvents.FEED.POST_TO_FEED_COMPLETE, { GroupType: name });
  return deliver({ ...post, photo: picked ?? photo }, draft, isLeft, by);
}
