import { watchConnection } from '@/platform/connection';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { FeedClient } from '@/services/feeds/feedClient';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { FeedReaction, FeedReactionData } from '@/services/feeds/types';
import { getCurrentRecord, isCached, applyReaction } from '@/services/posts/postCache';
import { putReaction } from '@/services/posts/putReaction';
import { member } from '@/services/session/appStore';
import { createAttachments } from './attachments';
import type { OutgoingComment } from './types';

const {
  ALL_REACTIONS_FEED_ID,
  COMMENTS_FEED_GROUP_NAME: COMMENTS,
  NOTIFICATION_FEED_GROUP_NAME: NOTIFICATION,
  REACTION_TIME_THRESHOLD_MS,
  REACTIONS_FEED_GROUP_NAME: REACTIONS,
  ROLE_NAME_UNVERIFIED_USER,
  ROLE_NAME_USER,
  STREAM_REACTION_COMMENT_LEVEL_2,
} = constants;

const COMMENT_KIND = 'comment';
const allReactionsFeed = `${REACTIONS}:${ALL_REACTIONS_FEED_ID}`;
/** Roles of ordinary members. The service has renamed them over time. */
const ordinaryRoles = [ROLE_NAME_USER, ROLE_NAME_UNVERIFIED_USER, 'verified_user'];

/** Returns the post's author if they should be notified. Team members shouldn't, since their posts get too many comments. */
function getAuthorToNotify({ activity: { actor } }: OutgoingComment): string | undefined {
  const role = actor?.data?.permissions?.roleName;
  const isOrdinary = !role || ordinaryRoles.includes(role);
  return isOrdinary && actor?.id !== member().oauthId ? actor?.id : undefined;
}

/** If the request took too long, reports its duration and whether the phone is online. */
function reportSlowRequest(startTime: number): void {
  const time = Date.now() - startTime;
  if (time <= REACTION_TIME_THRESHOLD_MS) return;
  const error = new Error(`Reaction (2nd level comment) is taking too long. ${time}ms`);
  const stop = watchConnection((isConnected) => {
    QVErrorTracker.notify(error, { connection: JSON.stringify({ isConnected }) });
    setTimeout(() => stop()); // the first call may come before `stop` has a value
  });
}

/** Derives the id of a reply's copy from the reply's id, by flipping a bit. So a retry doesn't add a second copy. */
const getCopyId = (id: string): string =>
  (parseInt(id.charAt(0), 16) ^ 8).toString(16) + id.slice(1);

/** Adds a copy of a reply to the post, which counts its replies by these copies. */
export function addReplyCopy(
  client: FeedClient,
  postId: string,
  id: string,
  data: FeedReactionData,
): void {
  const copy = { activity_id: postId, kind: STREAM_REACTION_COMMENT_LEVEL_2, data };
  putReaction(client, getCopyId(id), { ...copy, target_feeds: [allReactionsFeed] })
    .then(applyReaction)
    .catch((failure: Error) => console.warn('The post does not count the reply', failure.message));
}

/** Writes a comment or a reply. Safe to retry with the same id: it is only stored once. */
export async function writeComment(comment: OutgoingComment, id: string): Promise<FeedReaction> {
  const { activity, feedId, feedName, mentionedUsers, replyToActivity: parent } = comment;
  const { streamToken, permissions } = member();
  const client = StreamHelper.client(streamToken);
  if (!client) throw new Error('There is no way to the feeds');

  if (isCached(id)) {
    // The response was lost, but the comment has arrived as a realtime event.
    const storedComment = getCurrentRecord({ id } as FeedReaction);
    if (parent && storedComment.data) addReplyCopy(client, activity.id, id, storedComment.data);
    return storedComment;
  }
  const { text, attachments } = await createAttachments(client, comment.text, comment.photo);
  const data: FeedReactionData = {
    object: text,
    feedId,
    feedName,
    mentionedUsers: [...mentionedUsers],
    permissions: permissions ? StreamHelper.sanitizePermissions(permissions) : null,
    ...(attachments && { attachments }),
    level: parent ? 2 : 1,
  };
  const targetFeeds = [
    `${COMMENTS}:${activity.id}`,
    allReactionsFeed,
    ...mentionedUsers.map((mentioned) => `${NOTIFICATION}:${mentioned.id}`),
  ];

  if (parent) {
    const start = Date.now();
    const reply = { parent: parent.id, kind: COMMENT_KIND, data, target_feeds: targetFeeds };
    const storedReply = await putReaction(client, id, reply);
    reportSlowRequest(start);
    addReplyCopy(client, activity.id, id, data);
    return storedReply;
  }
  const author = getAuthorToNotify(comment);
  if (author) targetFeeds.push(`${NOTIFICATION}:${author}`);
  return putReaction(client, id, {
    activity_id: activity.id,
    kind: COMMENT_KIND,
    data,
    target_feeds: targetFeeds,
  });
}
