import type { StreamClient, StreamFeed } from 'getstream';
import { getStreamPostDetails } from '../../services';
import {
  getClient,
  StreamFeeds,
  StreamVerb,
  type FeedActivity,
  type FeedReaction,
} from '../../stream';
import {
  convertActivityToThread,
  processIndividualComment,
  processSecondLevelComment,
  type BlockStatus,
  type FeedComment,
  type FeedThread,
  type SecondLevelComment,
} from './converters';
import { isBlocked } from './converters/blocked';

/** So long a subscription lasts before the next one takes its place. */
const RENEWAL = 300_000;

/** What the service tells of a feed at once. */
interface RealtimeMessage {
  new?: FeedActivity[];
  deleted?: string[];
  /** Of each deleted activity its foreign id, and a time. */
  deleted_foreign_ids?: [string, ...unknown[]][];
  feed?: string;
}

/** The kit's own type promises a result that never comes. */
type Subscription = PromiseLike<void> & { cancel(): void };

interface Listener {
  subscription?: Subscription;
  stop: () => void;
}

/** The running listeners by what they follow. */
const listeners = new Map<string, Listener>();

type OnMessage = (message: RealtimeMessage) => void | Promise<void>;

/**
 * Follows a feed until `resetListeners`. One listener runs for each key; its subscription is renewed, and the former one
 * goes on until the new one is up. Ends with the first renewal, or with the listener.
 */
async function follow(
  key: string,
  feedOf: (client: StreamClient) => StreamFeed,
  onMessage: OnMessage,
): Promise<void> {
  if (listeners.has(key)) return;
  let isStopped = false;
  let wake: () => void = () => {};
  const listener: Listener = {
    stop: () => {
      isStopped = true;
      wake();
    },
  };
  listeners.set(key, listener); // at once: another call may come before the client
  const handle = async (message: RealtimeMessage) => {
    try {
      if (!isStopped) await onMessage(message);
    } catch (error) {
      console.error('A realtime message was not understood', error); // the next one may be
    }
  };
  const cycle = async (): Promise<void> => {
    const client = await getClient();
    if (isStopped) return;
    if (!client) {
      // Another call may begin anew, unless a subscription goes on that can't be renewed.
      if (!listener.subscription) listeners.delete(key);
      return;
    }
    const former = listener.subscription;
    const answer: unknown = feedOf(client).subscribe((message: unknown) => {
      void handle(message as RealtimeMessage);
    });
    const subscription = answer as Subscription;
    listener.subscription = subscription;
    subscription.then(
      () => former?.cancel(),
      () => {
        if (isStopped) former?.cancel();
        else if (former) listener.subscription = former;
      },
    );
    await new Promise<void>((resolve) => {
      const timer = setTimeout(resolve, RENEWAL);
      wake = () => {
        clearTimeout(timer);
        resolve();
      };
    });
    if (!isStopped) void cycle();
  };
  await cycle();
}

/** Ends all listeners: those that are still starting as well. */
export async function resetListeners(): Promise<void> {
  const running = [...listeners.values()];
  listeners.clear();
  for (const { stop, subscription } of running) {
    stop();
    subscription?.cancel();
  }
}

export interface DeletedItem {
  activityId: string;
  foreignId?: string;
  feed?: string;
  verb?: string;
  post?: string;
}

/** What the deleted activities belonged to. Who can't be asked about is left out. */
export async function prepareDeletedData(
  deleted: readonly string[],
  foreignIds?: RealtimeMessage['deleted_foreign_ids'],
  feed?: string,
): Promise<DeletedItem[]> {
  const items: DeletedItem[] = [];
  for (const [place, activityId] of deleted.entries()) {
    const foreignId = foreignIds?.[place]?.[0].replace('reaction:', '');
    const details = await getStreamPostDetails(activityId);
    if (details) {
      items.push({ ...details, activityId, ...(foreignId && feed && { foreignId, feed }) });
    }
  }
  return items;
}

type OnDeleted = (deleted: DeletedItem[]) => void;

/** Whose activities a listener passes on. */
const isShown = (userId: string | undefined, memberId: string, blockStatus?: BlockStatus) =>
  userId !== undefined && userId !== memberId && !isBlocked(userId, blockStatus);

/** Tells when one of the member's own posts was deleted. */
export const initRealtimeUserListener = (
  memberId: string,
  onDeleted: (isDeleted: true) => void,
): Promise<void> =>
  follow(
    StreamFeeds.STREAM_USER_FEED_PRIVATE,
    (client) => client.feed(StreamFeeds.STREAM_USER_FEED_PRIVATE, memberId),
    ({ deleted }) => {
      if (deleted?.length) onDeleted(true);
    },
  );

/** Tells of each message whether it brings something new to see. */
export const initRealtimeNotificationsListener = (
  memberId: string,
  blockStatus: BlockStatus | undefined,
  onNew: (isNew: boolean) => void,
): Promise<void> =>
  follow(
    StreamFeeds.NOTIFICATION,
    (client) => client.feed(StreamFeeds.NOTIFICATION, memberId),
    ({ new: arrived = [] }) =>
      onNew(arrived.some(({ actor }) => Boolean(actor?.id) && !isBlocked(actor?.id, blockStatus))),
  );

/** A feeling about a post, comment or reply. */
export interface ReactionChange {
  id: string;
  type: string;
  groupId: string | undefined;
  targets: {
    targetId: string | undefined;
    targetUserId: string | undefined;
    parentId?: string;
    grandparentId?: string;
  };
  userId: string | undefined;
}

type ArrivedReaction = FeedReaction & { actor?: { id?: string } };

function targetsOf(
  { parent, activity_id, actor, data }: ArrivedReaction,
  postId: string | undefined,
): ReactionChange['targets'] {
  const targetUserId = actor?.id;
  const above = parent ?? undefined;
  if (data?.level === 2) return { targetId: above, targetUserId, parentId: postId };
  if (data?.level === 3) {
    const { grandParent } = data;
    return { targetId: above, targetUserId, parentId: grandParent, grandparentId: activity_id };
  }
  return { targetId: activity_id, targetUserId };
}

type Arrived = FeedComment | SecondLevelComment | ReactionChange;

function toArrived(activity: FeedActivity): Arrived | undefined {
  const { id, verb, actor } = activity;
  const reaction = activity.reaction as ArrivedReaction | undefined;
  // Each reply leaves a second reaction on its post, which is nothing to show.
  if (!reaction || verb === StreamFeeds.STREAM_REACTION_COMMENT_LEVEL_2) return undefined;
  const post = typeof activity.object === 'object' ? activity.object : undefined;
  if (verb !== StreamVerb.COMMENT) {
    return {
      id,
      type: verb,
      groupId: post?.feedId,
      targets: targetsOf(reaction, post?.id),
      userId: actor?.id,
    };
  }
  switch (reaction.data?.level) {
    case 1:
      return processIndividualComment(activity, reaction);
    case 2:
      return processSecondLevelComment(post, { id: reaction.parent ?? undefined }, reaction);
    default:
      return undefined;
  }
}

/** Hands over the comments, replies and feelings of others, wherever they are, and what was deleted. */
export const initRealtimeReactionsListener = (
  memberId: string,
  blockStatus: BlockStatus | undefined,
  onNew: (arrived: Arrived[]) => void,
  onDeleted: OnDeleted,
): Promise<void> =>
  follow(
    StreamFeeds.ALL_REACTIONS_FEED_ID,
    (client) =>
      client.feed(StreamFeeds.REACTIONS_FEED_GROUP_NAME, StreamFeeds.ALL_REACTIONS_FEED_ID),
    async ({ new: arrived = [], deleted = [], deleted_foreign_ids, feed }) => {
      if (arrived.length > 0) {
        const all = arrived.flatMap((activity) => toArrived(activity) ?? []);
        onNew(all.filter(({ userId }) => isShown(userId, memberId, blockStatus)));
      } else if (deleted.length > 0) {
        onDeleted(await prepareDeletedData(deleted, deleted_foreign_ids, feed));
      }
    },
  );

/** Hands over the new posts of others in a group, and what was deleted there. */
export const initRealtimeGroupListener = (
  memberId: string,
  groupId: string,
  blockStatus: BlockStatus | undefined,
  onNew: (posts: FeedThread[]) => void,
  onDeleted: OnDeleted,
): Promise<void> =>
  follow(
    groupId,
    (client) => client.feed(StreamFeeds.STREAM_GROUP, groupId),
    async ({ new: arrived = [], deleted = [] }) => {
      if (arrived.length > 0) {
        const posts = arrived.filter(
          ({ actor, verb }) =>
            verb === StreamVerb.POST && isShown(actor?.id, memberId, blockStatus),
        );
        onNew(posts.map((post) => convertActivityToThread(post)));
      } else if (deleted.length > 0) onDeleted(await prepareDeletedData(deleted));
    },
  );

/** Hands over the groups in which others have written, and what was deleted from the home timeline. */
export const initRealtimeFeedListener = (
  memberId: string,
  blockStatus: BlockStatus | undefined,
  onNew: (groupIds: (string | undefined)[]) => void,
  onDeleted: OnDeleted,
): Promise<void> =>
  follow(
    StreamFeeds.TIMELINE,
    (client) => client.feed(StreamFeeds.TIMELINE, memberId),
    async ({ new: arrived = [], deleted = [], deleted_foreign_ids }) => {
      if (arrived.length > 0) {
        const shown = arrived.filter(({ actor }) => isShown(actor?.id, memberId, blockStatus));
        onNew(shown.map(({ feedId }) => feedId));
      } else if (deleted.length > 0) {
        onDeleted(await prepareDeletedData(deleted, deleted_foreign_ids));
      }
    },
  );
