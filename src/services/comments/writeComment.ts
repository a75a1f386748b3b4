import { watchConnection } from '@/platform/connection';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { FeedClient } from '@/services/feeds/feedClient';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { FeedReaction, FeedReactionData } from '@/services/feeds/types';
import { currentRecord, isKnown, noteReaction } from '@/services/posts/posts';
import { putReaction } from '@/services/posts/putReaction';
import { member } from '@/services/session/appStore';
import { attach } from './attachments';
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

const COMMENT = 'comment';
const allReactions = `${REACTIONS}:${ALL_REACTIONS_FEED_ID}`;
/** The service has come to call ordinary members by the other names. */
const ordinaryRoles = [ROLE_NAME_USER, ROLE_NAME_UNVERIFIED_USER, 'verified_user'];

/** The team's posts get more comments than anybody wants to be told of. Who has no role isn't of the team. */
function authorToTell({ activity: { actor } }: OutgoingComment): string | undefined {
  const role = actor?.data?.permissions?.roleName;
  const isOrdinary = !role || ordinaryRoles.includes(role);
  return isOrdinary && actor?.id !== member().oauthId ? actor?.id : undefined;
}

function reportSlowness(since: number): void {
  const time = Date.now() - since;
  if (time <= REACTION_TIME_THRESHOLD_MS) return;
  const error = new Error(`Reaction (2nd level comment) is taking too long. ${time}ms`);
  const stop = watchConnection((isConnected) => {
    QVErrorTracker.notify(error, { connection: JSON.stringify({ isConnected }) });
    setTimeout(() => stop());
  });
}

/** The copy of a reply has an id that follows from the reply's: however often it is sent, there is one. */
const copyOf = (id: string): string => (parseInt(id.charAt(0), 16) ^ 8).toString(16) + id.slice(1);

/** Posts count their replies by these copies. */
export function countAtPost(
  client: FeedClient,
  postId: string,
  id: string,
  data: FeedReactionData,
): void {
  const copy = { activity_id: postId, kind: STREAM_REACTION_COMMENT_LEVEL_2, data };
  putReaction(client, copyOf(id), { ...copy, target_feeds: [allReactions] })
    .then(noteReaction)
    .catch((failure: Error) => console.warn('The post does not count the reply', failure.message));
}

/** Writes a comment, or a reply to one. As long as the id is the same it is written once, however often this is tried. */
export async function writeComment(comment: OutgoingComment, id: string): Promise<FeedReaction> {
  const { activity, feedId, feedName, mentionedUsers, replyToActivity: parent } = comment;
  const { streamToken, permissions } = member();
  const client = StreamHelper.client(streamToken);
  if (!client) throw new Error('There is no way to the feeds');

  if (isKnown(id)) {
    // Its answer was lost, but the realtime channel has told of it.
    const written = currentRecord({ id } as FeedReaction);
    if (parent && written.data) countAtPost(client, activity.id, id, written.data);
    return written;
  }
  const { text, attachments } = await attach(client, comment.text, comment.photo);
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
    allReactions,
    ...mentionedUsers.map((mentioned) => `${NOTIFICATION}:${mentioned.id}`),
  ];

  if (parent) {
    const start = Date.now();
    const reply = { parent: parent.id, kind: COMMENT, data, target_feeds: targetFeeds };
    const written = await putReaction(client, id, reply);
    reportSlowness(start);
    countAtPost(client, activity.id, id, data);
    return written;
  }
  const author = authorToTell(comment);
  if (author) targetFeeds.push(`${NOTIFICATION}:${author}`);
  return putReaction(client, id, {
    activity_id: activity.id,
    kind: COMMENT,
    data,
    target_feeds: targetFeeds,
  });
}
