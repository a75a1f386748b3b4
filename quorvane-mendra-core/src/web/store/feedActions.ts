import { getPlatform } from '../../platform';
import {
  editStreamActivityText,
  getUnregisteredFeed,
  getUnregisteredGroupFeed,
  isLoggedIn,
  sendMentionNotification,
  verifyUserIsLoggedIn,
  type ChatGroup,
} from '../../services';
import { getClient } from '../../stream';
import { FeedSort } from '../../stream/vocabulary';
import type { UserRole } from '../../model';
import {
  convertActivityToThread,
  createStreamActivity,
  getFeedItemForGroup,
  loadRegisteredFeed,
  loadRegisteredGroup,
  removeReactionFromStream,
  sendReactionToStream,
  type FeedPageItem,
  type FeedThread,
  type Mention,
  type StreamPost,
} from '../feeds';
import type { ActionOf, FeedTargets, PackageAction } from './actions';
import { appCode, attempt, inSession, isSameSession, sorry } from './attempt';
import { packageStore } from './packageStore';
import type { Reply } from './state';

export const clearAllFeeds = async (): Promise<ActionOf<'CLEAR_ALL_FEEDS'>> => ({
  type: 'CLEAR_ALL_FEEDS',
});

const NO_FEED = "We're unable to load your feed at this time. Please try again.";

/** `replaces` says whether the page takes the place of those shown, for members and visitors alike. */
export async function loadFeed(
  startIndex: number,
  pageSize: number,
  replaces = false,
  feedSort: FeedSort = FeedSort.NEW,
): Promise<ActionOf<'LOAD_REGISTERED_FEED' | 'LOAD_UNREGISTERED_FEED'> | undefined> {
  getPlatform();
  const isMember = await isLoggedIn();
  return attempt({ log: `${NO_FEED} - `, alert: sorry(NO_FEED) }, async () => {
    const blockStatus =
      packageStore.getCurrentState().userState.userAccount?.blockStatus ?? undefined;
    const page = await inSession(async () => {
      const { items } = isMember
        ? await loadRegisteredFeed(startIndex, pageSize, blockStatus, feedSort)
        : await getUnregisteredFeed(startIndex, pageSize, await appCode());
      return { items };
    });
    return (
      page && {
        type: replaces ? 'LOAD_REGISTERED_FEED' : 'LOAD_UNREGISTERED_FEED',
        feedItems: page.items as FeedPageItem[],
        startIndex,
        pageSize,
        feedSort,
      }
    );
  });
}

const NO_POSTS = "We're unable to load group posts at this time. Please try again.";

export async function loadGroupFeed(
  groupId: string,
  startIndex: number,
  pageSize: number,
  sort: FeedSort = FeedSort.NEW,
  resetItems = false,
  pinnedActivityId: string | null = null,
): Promise<ActionOf<'LOAD_GROUP_FEED'> | undefined> {
  const isMember = await isLoggedIn();
  getPlatform();
  const log = `${NO_POSTS} - unregistered view ${groupId}- `;
  const read = async (): Promise<ActionOf<'LOAD_GROUP_FEED'>> => {
    const toAction = (
      groupFeedItems: FeedPageItem[],
      groupDetails: ChatGroup | undefined,
      pinnedActivity: FeedPageItem,
    ): ActionOf<'LOAD_GROUP_FEED'> => ({
      type: 'LOAD_GROUP_FEED',
      groupId,
      groupFeedItems,
      startIndex,
      pageSize,
      groupDetails,
      resetItems,
      pinnedActivity,
    });
    if (!isMember) {
      const answer = await getUnregisteredGroupFeed(groupId, startIndex, pageSize, await appCode());
      return toAction(answer.items as FeedPageItem[], answer.chatGroup, null);
    }
    const user = await verifyUserIsLoggedIn();
    const blockStatus = user?.userAccount.blockStatus ?? undefined;
    const { items } = await loadRegisteredGroup(groupId, startIndex, pageSize, blockStatus, sort);
    const pinnedActivity = pinnedActivityId
      ? await getFeedItemForGroup(groupId, pinnedActivityId, blockStatus)
      : null;
    return toAction(items, undefined, pinnedActivity);
  };
  return attempt({ log, alert: sorry(NO_POSTS) }, () => inSession(read));
}

export const addItemToFeed = async (item: FeedThread): Promise<ActionOf<'ADD_HOME_FEED_ITEM'>> => ({
  type: 'ADD_HOME_FEED_ITEM',
  item,
});
export const editPostInHomeFeed = async (
  item: FeedThread,
): Promise<ActionOf<'UPDATE_HOME_FEED_ITEM'>> => ({ type: 'UPDATE_HOME_FEED_ITEM', item });
export const addItemToGroup = async (
  item: FeedThread,
  groupId: string,
): Promise<ActionOf<'ADD_GROUP_FEED_ITEM'>> => ({ type: 'ADD_GROUP_FEED_ITEM', groupId, item });
export const editItemInGroup = async (
  item: FeedThread,
  groupId: string,
): Promise<ActionOf<'UPDATE_GROUP_FEED_ITEM'>> => ({
  type: 'UPDATE_GROUP_FEED_ITEM',
  groupId,
  item,
});
export const addCommentToFeedPost = async (
  item: Reply,
  activityId: string,
): Promise<ActionOf<'ADD_FEED_COMMENT_ITEM'>> => ({
  type: 'ADD_FEED_COMMENT_ITEM',
  activityId,
  item,
});
export const addCommentToGroupPost = async (
  item: Reply,
  activityId: string,
  groupId: string,
): Promise<ActionOf<'ADD_GROUP_COMMENT_ITEM'>> => ({
  type: 'ADD_GROUP_COMMENT_ITEM',
  activityId,
  groupId,
  item,
});
export const addSecondLevelCommentToFeedPost = async (
  item: Reply,
  activityId: string,
): Promise<ActionOf<'ADD_FEED_SECOND_LEVEL_COMMENT_ITEM'>> => ({
  type: 'ADD_FEED_SECOND_LEVEL_COMMENT_ITEM',
  activityId,
  item,
});
export const addSecondLevelCommentToGroupPost = async (
  item: Reply,
  activityId: string,
  groupId: string,
): Promise<ActionOf<'ADD_GROUP_SECOND_LEVEL_COMMENT_ITEM'>> => ({
  type: 'ADD_GROUP_SECOND_LEVEL_COMMENT_ITEM',
  activityId,
  groupId,
  item,
});

/** The member's own role, which is stored with what they write. */
export function ownRole(): UserRole {
  const role = packageStore.getCurrentState().userState.userAccount?.role;
  if (!role) throw new Error('The member has no role');
  return role;
}

/** Gives the new post. Where it is shown is up to the host. */
export const sendGroupMessageToStream = (
  text: string,
  image: unknown,
  mentions: readonly Mention[],
  groupId: string,
  groupName: string,
): Promise<FeedThread | undefined> =>
  attempt(
    { log: `Failed to send group message to Group: ${groupId}- `, isCaptured: false },
    async () => {
      const post = await createStreamActivity(text, image, mentions, groupId, groupName, ownRole());
      if (mentions.length > 0) {
        const ids = mentions.map(({ userId }) => userId);
        const appName = await appCode();
        void sendMentionNotification(ids, groupName, appName).catch(() => {}); // it has been logged
      }
      return convertActivityToThread(post);
    },
  );

export const editGroupMessageInStream = (
  activityId: string,
  text: string,
): Promise<FeedThread | undefined> =>
  attempt(
    { log: `Failed to edit Stream activity, id: ${activityId}- `, isCaptured: false },
    async () => {
      const answer: unknown = await editStreamActivityText(activityId, text, await appCode());
      return convertActivityToThread(answer as StreamPost);
    },
  );

/**
 * Shows the member's reaction at once. The service's answer gives it its id, and a refusal takes it back.
 */
export async function react(
  log: string,
  add: PackageAction,
  send: () => Promise<{ id: string }>,
  confirm: (reactionId: string) => PackageAction,
  undo: PackageAction,
): Promise<void> {
  packageStore.dispatch(add);
  const client = await getClient();
  const reaction = await attempt({ log, isCaptured: false }, send);
  if (await isSameSession(client)) packageStore.dispatch(reaction ? confirm(reaction.id) : undo);
}

export function sendReactionToStreamAction(
  reactionType: string,
  groupId: string,
  targets: FeedTargets,
): Promise<void> {
  const { targetId } = targets;
  const about = { reactionType, groupId, targetId };
  return react(
    `Failed to add reaction ${reactionType} to Group: ${groupId}, Activity ${targetId}-`,
    { type: 'ADD_OWN_REACTION', ...about },
    () => sendReactionToStream(reactionType, targets, 1),
    (reactionId) => ({ type: 'UPDATE_REACTION', reactionId, ...about }),
    { type: 'REMOVE_REACTION', ...about },
  );
}

export function sendFeedReactionToStreamAction(
  reactionType: string,
  targets: FeedTargets,
): Promise<void> {
  const { targetId } = targets;
  const about = { reactionType, targetId };
  return react(
    `Failed to add reaction ${reactionType} to Feed: Activity ${targetId}-`,
    { type: 'ADD_OWN_FEED_REACTION', ...about },
    () => sendReactionToStream(reactionType, targets, 1),
    (reactionId) => ({ type: 'UPDATE_FEED_REACTION', reactionId, ...about }),
    { type: 'REMOVE_FEED_REACTION', ...about },
  );
}

const NO_UPDATE = "We're unable to update your reaction at this time. Please try again later.";

/** Answers whether it is gone at the service. */
export const takeReactionBack = async (reactionId: string): Promise<boolean> =>
  (await attempt({ log: `${NO_UPDATE} - `, alert: sorry(NO_UPDATE) }, async () => {
    await removeReactionFromStream(reactionId);
    return true;
  })) ?? false;

/** The host dispatches the removal itself. */
export async function removeReactionFromStreamAction(
  _reactionType: string,
  _groupId: string,
  _targets: FeedTargets,
  reactionId: string,
): Promise<void> {
  await takeReactionBack(reactionId);
}

export async function removeFeedReactionFromStreamAction(
  _reactionType: string,
  _targets: FeedTargets,
  reactionId: string,
): Promise<void> {
  await takeReactionBack(reactionId);
}

export const setForumFeedSort = (sort: FeedSort): ActionOf<'SET_FORUM_FEED_SORT'> => ({
  type: 'SET_FORUM_FEED_SORT',
  sort,
});
export const setHomeFeedSort = (sort: FeedSort): ActionOf<'SET_HOME_FEED_SORT'> => ({
  type: 'SET_HOME_FEED_SORT',
  sort,
});
