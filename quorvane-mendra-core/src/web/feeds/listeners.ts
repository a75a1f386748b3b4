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

/** Subscriptions are replaced by a new one after this time. */
const RENEWAL_INTERVAL_MS = 300_000;

/** Realtime message about changes in a feed. */
interface RealtimeMessage {
  new?: FeedActivity[];
  deleted?: string[];
  /** Foreign id and time of each deleted activity. */
  deleted_foreign_ids?: [string, ...unknown[]][];
  feed?: string;
}

/** The SDK's type declares a result, but the promise resolves without one. */
type Subscription = PromiseLike<void> & { cancel(): void };

interface Listener {
  subscription?: Subscription;
  stop: () => void;
}

/** Running listeners by key. */
const listeners = new Map<string, Listener>();

type OnMessage = (message: RealtimeMessage) => void | Promise<void>;

/**
 * Listens to a feed until `resetListeners` is called. There is only one listener per key. The listener regularly
 * replaces its subscription, and cancels the old one as soon as the new one is active. The promise resolves at the
 * first replacement, or when the listener stops.
 */
async function listenToFeed(
  key: string,
  getFeed: (client: StreamClient) => StreamFeed,
  onMessage: OnMessage,
): Promise<void> {
  if (listeners.has(key)) return;
  let isStopped = false;
  let endWait: () => void = () => {};
  const listener: Listener = {
    stop: () => {
      isStopped = true;
      endWait();
    },
  };
  listeners.set(key, listener); // before the client is ready, so that another call doesn't add a second listener
  const handleMessage = async (message: RealtimeMessage) => {
    try {
      if (!isStopped) await onMessage(message);
    } catch (error) {
      console.error('A realtime message was not understood', error); // continue with the next one
    }
  };
  const subscribeAndRenew = async (): Promise<void> => {
    const client = await getClient();
    if (isStopped) return;
    if (!client) {
      // Let the next call start a new listener, unless the previous subscription is still active.
      if (!listener.subscription) listeners.delete(key);
      return;
    }
    const previous = listener.subscription;
    const result: unknown = getFeed(client).subscribe((message: unknown) => {
      void handleMessage(message as RealtimeMessage);
    });
    const subscription = result as Subscription;
    listener.subscription = subscription;
    // Cancel the previous subscription only when the new one is active. If the new one fails, keep the previous one.
    subscription.then(
      () => previous?.cancel(),
      () => {
        if (isStopped) previous?.cancel();
        else if (previous) listener.subscription = previous;
      },
    );
    await new Promise<void>((resolve) => {
      const timer = setTimeout(resolve, RENEWAL_INTERVAL_MS);
      endWait = () => {
        clearTimeout(timer);
        resolve();
      };
    });
    if (!isStopped) void subscribeAndRenew();
  };
  await subscribeAndRenew();
}

/** Stops all listeners, including those that are still starting. */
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
  /** Id of the deleted post, or of the post that the deleted comment or reaction belongs to. */
  post?: string;
}

/** Loads the details of deleted activities. Activities without details are omitted. */
export async function prepareDeletedData(
  deleted: readonly string[],
  foreignIds?: RealtimeMessage['deleted_foreign_ids'],
  feed?: string,
): Promise<DeletedItem[]> {
  const items: DeletedItem[] = [];
  for (const [index, activityId] of deleted.entries()) {
    const foreignId = foreignIds?.[index]?.[0].replace('reaction:', '');
    const details = await getStreamPostDetails(activityId);
    if (details) {
      items.push({ ...details, activityId, ...(foreignId && feed && { foreignId, feed }) });
    }
  }
  return items;
}

type OnDeleted = (deleted: DeletedItem[]) => void;

/** Whether to report a user's activity to the callbacks: not the signed-in member's own, nor that of blocked members. */
const isShown = (userId: string | undefined, memberId: string, blockStatus?: BlockStatus) =>
  userId !== undefined && userId !== memberId && !isBlocked(userId, blockStatus);

/** Calls `onDeleted` when one of the member's own posts is deleted. */
export const initRealtimeUserListener = (
  memberId: string,
  onDeleted: (isDeleted: true) => void,
): Promise<void> =>
  listenToFeed(
    StreamFeeds.STREAM_USER_FEED_PRIVATE,
    (client) => client.feed(StreamFeeds.STREAM_USER_FEED_PRIVATE, memberId),
    ({ deleted }) => {
      if (deleted?.length) onDeleted(true);
    },
  );

/** Calls `onNew` for each message, with true if it contains new activities by members who aren't blocked. */
export const initRealtimeNotificationsListener = (
  memberId: string,
  blockStatus: BlockStatus | undefined,
  onNew: (isNew: boolean) => void,
): Promise<void> =>
  listenToFeed(
    StreamFeeds.NOTIFICATION,
    (client) => client.feed(StreamFeeds.NOTIFICATION, memberId),
    ({ new: newActivities = [] }) =>
      onNew(
        newActivities.some(({ actor }) => Boolean(actor?.id) && !isBlocked(actor?.id, blockStatus)),
      ),
  );

/** Emoji reaction to a post, comment or reply. */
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

type NewReaction = FeedReaction & { actor?: { id?: string } };

/** The reaction's `level` tells what it belongs to: 1 is a post, 2 a comment, 3 a reply. */
function getTargets(
  { parent, activity_id, actor, data }: NewReaction,
  postId: string | undefined,
): ReactionChange['targets'] {
  const targetUserId = actor?.id;
  const parentReactionId = parent ?? undefined;
  if (data?.level === 2) return { targetId: parentReactionId, targetUserId, parentId: postId };
  if (data?.level === 3) {
    const { grandParent } = data;
    return {
      targetId: parentReactionId,
      targetUserId,
      parentId: grandParent,
      grandparentId: activity_id,
    };
  }
  return { targetId: activity_id, targetUserId };
}

type NewItem = FeedComment | SecondLevelComment | ReactionChange;

function toNewItem(activity: FeedActivity): NewItem | undefined {
  const { id, verb, actor } = activity;
  const reaction = activity.reaction as NewReaction | undefined;
  // Each reply adds a second reaction to its post, which isn't shown.
  if (!reaction || verb === StreamFeeds.STREAM_REACTION_COMMENT_LEVEL_2) return undefined;
  const post = typeof activity.object === 'object' ? activity.object : undefined;
  if (verb !== StreamVerb.COMMENT) {
    return {
      id,
      type: verb,
      groupId: post?.feedId,
      targets: getTargets(reaction, post?.id),
      userId: actor?.id,
    };
  }
  // Level 1 is a comment on a post, level 2 a reply to a comment.
  switch (reaction.data?.level) {
    case 1:
      return processIndividualComment(activity, reaction);
    case 2:
      return processSecondLevelComment(post, { id: reaction.parent ?? undefined }, reaction);
    default:
      return undefined;
  }
}

/** Listens for new comments, replies and emoji reactions by others in all groups, and for deleted ones. */
export const initRealtimeReactionsListener = (
  memberId: string,
  blockStatus: BlockStatus | undefined,
  onNew: (newItems: NewItem[]) => void,
  onDeleted: OnDeleted,
): Promise<void> =>
  listenToFeed(
    StreamFeeds.ALL_REACTIONS_FEED_ID,
    (client) =>
      client.feed(StreamFeeds.REACTIONS_FEED_GROUP_NAME, StreamFeeds.ALL_REACTIONS_FEED_ID),
    async ({ new: newActivities = [], deleted = [], deleted_foreign_ids, feed }) => {
      if (newActivities.length > 0) {
        const newItems = newActivities.flatMap((activity) => toNewItem(activity) ?? []);
        onNew(newItems.filter(({ userId }) => isShown(userId, memberId, blockStatus)));
      } else if (deleted.length > 0) {
        onDeleted(await prepareDeletedData(deleted, deleted_foreign_ids, feed));
      }
    },
  );

/** Listens for new posts by others in a group, and for deleted posts. */
export const initRealtimeGroupListener = (
  memberId: string,
  groupId: string,
  blockStatus: BlockStatus | undefined,
  onNew: (posts: FeedThread[]) => void,
  onDeleted: OnDeleted,
): Promise<void> =>
  listenToFeed(
    groupId,
    (client) => client.feed(StreamFeeds.STREAM_GROUP, groupId),
    async ({ new: newActivities = [], deleted = [] }) => {
      if (newActivities.length > 0) {
        const posts = newActivities.filter(
          ({ actor, verb }) =>
            verb === StreamVerb.POST && isShown(actor?.id, memberId, blockStatus),
        );
        onNew(posts.map((post) => convertActivityToThread(post)));
      } else if (deleted.length > 0) onDeleted(await prepareDeletedData(deleted));
    },
  );

/** Listens to the home timeline. `onNew` gets the ids of groups where others have posted, `onDeleted` the deleted items. */
export const initRealtimeFeedListener = (
  memberId: string,
  blockStatus: BlockStatus | undefined,
  onNew: (groupIds: (string | undefined)[]) => void,
  onDeleted: OnDeleted,
): Promise<void> =>
  listenToFeed(
    StreamFeeds.TIMELINE,
    (client) => client.feed(StreamFeeds.TIMELINE, memberId),
    async ({ new: newActivities = [], deleted = [], deleted_foreign_ids }) => {
      if (newActivities.length > 0) {
        const shownActivities = newActivities.filter(({ actor }) =>
          isShown(actor?.id, memberId, blockStatus),
        );
        onNew(shownActivities.map(({ feedId }) => feedId));
      } else if (deleted.length > 0) {
        onDeleted(await prepareDeletedData(deleted, deleted_foreign_ids));
      }
    },
  );
