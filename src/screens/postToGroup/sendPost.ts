import { getRandomBytes } from 'expo-crypto';
import { v1 } from 'uuid';
import { checkIfUserCanPostInGroup, getGroupTypeFromId } from '@/lib/groupRules';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { analyticsEvents } from '@/resources/analyticsEvents';
import { constants } from '@/resources/constants';
import { strings } from '@/resources/strings';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { attach } from '@/services/comments/attachments';
import { reportCreated } from '@/services/comments/reports';
import type { PickedPhoto } from '@/services/drafts/photos';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { KnownGroup } from '@/services/navigation/routeParams';
import { member } from '@/services/session/appStore';

interface NewPost {
  text: string;
  photo: PickedPhoto | null;
  group: KnownGroup;
}

/** By these the service knows a post that is sent again because its answer was lost. */
const newIdentity = () => ({
  time: new Date().toISOString(),
  foreign_id: v1({ random: getRandomBytes(16) }),
});
type Identity = ReturnType<typeof newIdentity>;

export function mayPostIn(group: KnownGroup): boolean {
  const { id, state, canUserPost, canUserPostNew } = group;
  return (
    state !== 'ARCHIVED' &&
    canUserPost !== false &&
    canUserPostNew !== false &&
    checkIfUserCanPostInGroup(getGroupTypeFromId([group], id), member().permissions)
  );
}

async function write({ text, photo, group }: NewPost, identity: Identity): Promise<void> {
  const { streamToken, permissions } = member();
  const client = StreamHelper.client(streamToken);
  if (!client) throw new Error('There is no way to the feeds');
  const { text: object, attachments } = await attach(client, text.trim(), photo);
  await client.feed(constants.STREAM_USER_FEED_PRIVATE).addActivity({
    time: identity.time,
    actor: client.currentUser ?? '',
    verb: 'post',
    object: object || ' ', // the service takes no empty one
    feedId: group.id,
    feedName: group.name,
    mentionedUsers: [],
    to: [`${constants.STREAM_GROUP}:${group.id}`],
    foreign_id: identity.foreign_id,
    is_pinned: false,
    is_pinned_live: false,
    permissions: permissions ? StreamHelper.sanitizePermissions(permissions) : null,
    ...(attachments && { attachments }),
    level: 0,
  });
}

async function deliver(post: NewPost, identity: Identity, by?: string): Promise<void> {
  const isStillThere = () => member().oauthId === by;
  const again = () => {
    if (!isStillThere()) return;
    if (mayPostIn(post.group)) send(post, identity);
    else void QVAlerts.showAlert(strings.errors.wereBummedToo, strings.errors.postToFeed);
  };
  try {
    await write(post, identity);
  } catch (failure) {
    if (!isStillThere()) return;
    QVErrorTracker.notify(failure);
    const { messageSend, smallSnafuTryAgain } = strings.errors;
    // The post is nowhere else any more, so this question waits until it can be asked.
    QVAlerts.whenFree(() => QVAlerts.showAlertWithRetry(messageSend, smallSnafuTryAgain, again));
  }
}

function send(post: NewPost, identity: Identity): void {
  const { name } = post.group;
  reportCreated({ Forum: name, Location: 'Feed', postType: 'Main' });
  QVAnalytics.event(analyticsEvents.FEED.POST_TO_FEED_COMPLETE, { GroupType: name });
  void deliver(post, identity, member().oauthId);
}

/** Sends a post on its way, whatever becomes of the page it was written on. */
export const sendPost = (post: NewPost): void => send(post, newIdentity());
