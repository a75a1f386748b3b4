import { checkIfUserCanPostInGroup, getGroupTypeFromId } from '@/lib/groupRules';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { attach } from '@/services/comments/attachments';
import { reportCreated } from '@/services/comments/reports';
import { readFeed } from '@/services/feeds/readFeed';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { KnownGroup } from '@/services/navigation/routeParams';
import { changeText } from '@/services/posts/posts';
import { actions, member } from '@/services/session/appStore';
import {
  dropPost,
  keepPost,
  underWay,
  type NewPost,
  type PostIdentity,
  type UnsentPost,
} from './unsentPosts';

/** Of a post that comes twice with both of these the service keeps one. */
type Sending = PostIdentity & { time: string };

export function mayPostIn(group: KnownGroup): boolean {
  const { id, state, canUserPost, canUserPostNew } = group;
  return (
    state !== 'ARCHIVED' &&
    canUserPost !== false &&
    canUserPostNew !== false &&
    checkIfUserCanPostInGroup(getGroupTypeFromId([group], id), member().permissions)
  );
}

async function write({ text, photo, group }: NewPost, { id, time }: Sending): Promise<void> {
  const { streamToken, permissions } = member();
  const client = StreamHelper.client(streamToken);
  if (!client) throw new Error('There is no way to the feeds');
  const { text: object, attachments } = await attach(client, text.trim(), photo);
  await client.feed(constants.STREAM_USER_FEED_PRIVATE).addActivity({
    time,
    actor: client.currentUser ?? '',
    verb: 'post',
    object: object || ' ', // the service takes no empty one
    feedId: group.id,
    feedName: group.name,
    mentionedUsers: [],
    to: [`${constants.STREAM_GROUP}:${group.id}`],
    foreign_id: id,
    is_pinned: false,
    is_pinned_live: false,
    permissions: permissions ? StreamHelper.sanitizePermissions(permissions) : null,
    ...(attachments && { attachments }),
    level: 0,
  });
}

/** Whether the post has been published after all, though its answer was lost. Then it gets the text that it has now. */
async function wasPublished({ text }: NewPost, { id, sentText }: Sending): Promise<boolean> {
  if (sentText === undefined) return false;
  const client = StreamHelper.client(member().streamToken);
  if (!client) return false;
  const own = await readFeed(client, constants.STREAM_USER_FEED_PRIVATE, undefined, { limit: 25 });
  const published = own.results.find(({ foreign_id }) => foreign_id === id);
  if (published && text !== sentText) {
    const trimmed = text.trim();
    await actions().editActivityText(published.id, trimmed);
    changeText(published.id, trimmed);
  }
  return published !== undefined;
}

/** Ends when it is published, with nothing, or when the member has given up for now. */
async function deliver(
  post: NewPost,
  sending: Sending,
  by?: string,
): Promise<UnsentPost | undefined> {
  const isStillThere = () => member().oauthId === by;
  const { id, sentText = post.text } = sending;
  const kept = { ...post, id, sentText };
  underWay.add(kept.id);
  keepPost(kept); // the app may end before there is an answer
  try {
    if (!(await wasPublished(post, sending))) await write(post, sending);
    dropPost(kept.id);
    return undefined;
  } catch (failure) {
    if (!isStillThere()) return undefined;
    QVErrorTracker.notify(failure);
  } finally {
    underWay.delete(kept.id);
  }

  const again = () => {
    if (!isStillThere()) return undefined;
    if (mayPostIn(post.group)) return send(post, sending);
    void QVAlerts.showAlert(strings.errors.wereBummedToo, strings.errors.postToFeed);
    return kept;
  };
  const { messageSend, smallSnafuTryAgain } = strings.errors;
  return new Promise((resolve) => {
    // The page that it was written on may be closed, so this question waits until it can be asked.
    QVAlerts.whenFree(() =>
      QVAlerts.showAlertWithRetry(
        messageSend,
        smallSnafuTryAgain,
        () => resolve(again()),
        () => resolve(kept),
      ),
    );
  });
}

function send(post: NewPost, sending: Sending) {
  const { name } = post.group;
  reportCreated({ Forum: name, Location: 'Feed', postType: 'Main' });
  QVAnalytics.event(analyticsEvents.FEED.POST_TO_FEED_COMPLETE, { GroupType: name });
  return deliver(post, sending, member().oauthId);
}

/**
 * Sends a post on its way, whatever becomes of the page it was written on. Gives it back when it could not be published: it is
 * kept until then.
 */
export const sendPost = (post: NewPost, identity: PostIdentity): Promise<UnsentPost | undefined> =>
  send(post, { ...identity, time: new Date().toISOString() });
