import { watchConnection } from '@/platform/connection';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { FeedClient } from '@/services/feeds/feedClient';
import { StreamHelper } from '@/services/feeds/StreamHelper';
import type { FeedReaction, FeedReactionData } from '@/services/feeds/types';
import { member } from '@/services/session/appStore';
import { attach } from './attachments';
import type { OutgoingComment } from './types';

const {
  ALL_REACTIONS_FEED_ID,
  COMMENTS_FEED_GROUP_NAME: COMMENTS,
  NOTIFICATION_FEED_GROUP_NAME: NOTIFICATION,
  REACTION_TIME_THRESHOLD_MS,
  REACTIONS_FEED_GROUP_NAME: REACTIONS,
  ROLE_NAME_USER,
  STREAM_REACTION_COMMENT_LEVEL_2,
} = constants;

const COMMENT = 'comment';
const allReactions = `${REACTIONS}:${ALL_REACTIONS_FEED_ID}`;
/** The service has come to call ordinary members by the second name. */
const ordinaryRoles = [ROLE_NAME_USER, 'verified_user'];

/** The team's posts get more comments than anybody wants to be told of. */
function authorToTell({ activity: { actor, permissions } }: OutgoingComment): string | undefined {
  const isOrdinary = ordinaryRoles.includes(permissions?.roleName ?? '');
  return isOrdinary && actor?.id !== member().oauthId ? actor?.id : undefined;
}

/** Posts a reaction under an id of ours. One that is there already was sent before, and its answer lost. */
async function put(client: FeedClient, id: string, reaction: object): Promise<FeedReaction> {
  const { reactions } = client;
  try {
    // The kit's own operations give no id to a reply.
    return await client.post<FeedReaction>({
      url: reactions.buildURL(),
      body: { id, ...reaction },
      token: reactions.token,
    });
  } catch (failure) {
    if ((failure as { response?: { status?: number } }).response?.status !== 409) throw failure;
    const known: unknown = await reactions.get(id);
    return known as FeedReaction;
  }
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

/** Posts count their replies by these copies. */
function countAtPost(client: FeedClient, postId: string, data: FeedReactionData): void {
  client.reactions
    .add(STREAM_REACTION_COMMENT_LEVEL_2, postId, data, { targetFeeds: [allReactions] })
    .catch((failure: Error) => console.warn('The post does not count the reply', failure.message));
}

/** Writes a comment, or a reply to one. As long as the id is the same it is written once, however often this is tried. */
export async function writeComment(comment: OutgoingComment, id: string): Promise<FeedReaction> {
  const { activity, feedId, feedName, mentionedUsers, replyToActivity: parent } = comment;
  const { streamToken, permissions } = member();
  const client = StreamHelper.client(streamToken);
  if (!client) throw new Error('There is no way to the feeds');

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
    const written = await put(client, id, reply);
    reportSlowness(start);
    countAtPost(client, activity.id, data);
    return written;
  }
  const author = authorToTell(comment);
  if (author) targetFeeds.push(`${NOTIFICATION}:${author}`);
  return put(client, id, {
    activity_id: activity.id,
    kind: COMMENT,
    data,
    target_feeds: targetFeeds,
  });
}
