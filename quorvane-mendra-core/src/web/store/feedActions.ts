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
import { FeedSort } from '../../stream/constants';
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
import { getAppName, attempt, inSession, isSameSession, errorAlert } from './attempt';
import { packageStore } from './packageStore';
import { getMemberId, type Reply, type StoredAccount } from './state';

export const clearAllFeeds = async (): Promise<ActionOf<'CLEAR_ALL_FEEDS'>> => ({
  type: 'CLEAR_ALL_FEEDS',
});

/** Returns the account that the store contains, or null if the member's data isn't loaded. */
function getStoredAccount(): StoredAccount | null {
  const state = packageStore.getCurrentState();
  return getMemberId(state) ? state.userState.userAccount : null;
}

const fetchAccount = async (): Promise<StoredAccount | undefined> =>
  (await verifyUserIsLoggedIn())?.userAccount;

/** Throws if the account isn't known: without its block lists, the feeds would show posts by blocked members. */
function getBlockStatus(account: StoredAccount | null | undefined) {
  if (!account) throw new Error('The block lists are not known');
  return account.blockStatus ?? undefined;
}

const FEED_ERROR = "We're unable to load your feed at this time. Please try again.";

/**
 * Loads a page of the home feed, or of the public feed for visitors. If `replaces` is true, the action replaces the loaded
 * feed, otherwise it appends to it. The action's type only depends on `replaces`, not on whether the member is signed in.
 */
export async function loadFeed(
  startIndex: number,
  pageSize: number,
  replaces = false,
  feedSort: FeedSort = FeedSort.NEW,
): Promise<ActionOf<'LOAD_REGISTERED_FEED' | 'LOAD_UNREGISTERED_FEED'> | undefined> {
  getPlatform(); // throws if no platform is set
  const isMember = await isLoggedIn();
  return attempt({ log: `${FEED_ERROR} - `, alert: errorAlert(FEED_ERROR) }, async () => {
    const loadMemberPage = async () => {
      const blockStatus = getBlockStatus(getStoredAccount() ?? (await fetchAccount()));
      return loadRegisteredFeed(startIndex, pageSize, blockStatus, feedSort);
    };
    const page = await inSession(async () => {
      const { items } = isMember
        ? await loadMemberPage()
        : await getUnregisteredFeed(startIndex, pageSize, await getAppName());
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

const GROUP_FEED_ERROR = "We're unable to load group posts at this time. Please try again.";

/** If `resetItems` is true, the action replaces the loaded posts. If not, it appends to them. */
export async function loadGroupFeed(
  groupId: string,
  startIndex: number,
  pageSize: number,
  sort: FeedSort = FeedSort.NEW,
  resetItems = false,
  pinnedActivityId: string | null = null,
): Promise<ActionOf<'LOAD_GROUP_FEED'> | undefined> {
  const isMember = await isLoggedIn();
  getPlatform(); // throws if no platform is set
  const log = `${GROUP_FEED_ERROR} - unregistered view ${groupId}- `;
  const load = async (): Promise<ActionOf<'LOAD_GROUP_FEED'>> => {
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
      const response = await getUnregisteredGroupFeed(
        groupId,
        startIndex,
        pageSize,
        await getAppName(),
      );
      return toAction(response.items as FeedPageItem[], response.chatGroup, null);
    }
    // Here, the current lists come first, so that new blocks by other members take effect.
    const blockStatus = getBlockStatus((await fetchAccount()) ?? getStoredAccount());
    const { items } = await loadRegisteredGroup(groupId, startIndex, pageSize, blockStatus, sort);
    const pinnedActivity = pinnedActivityId
      ? await getFeedItemForGroup(groupId, pinnedActivityId, blockStatus)
      : null;
    return toAction(items, undefined, pinnedActivity);
  };
  return attempt({ log, alert: errorAlert(GROUP_FEED_ERROR) }, () => inSession(load));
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

/** Returns the member's role, which is stored with their posts and comments. */
export function getOwnRole(): UserRole {
  const role = packageStore.getCurrentState().userState.userAccount?.role;
  if (!role) throw new Error('The member has no role');
  return role;
}

/** Creates a post and returns it. Doesn't add it to the feeds in the store. */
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
      const post = await createStreamActivity(
        text,
        image,
        mentions,
        groupId,
        groupName,
        getOwnRole(),
      );
      if (mentions.length > 0) {
        const ids = mentions.map(({ userId }) => userId);
        const appName = await getAppName();
        void sendMentionNotification(ids, groupName, appName).catch(() => {}); // the post is published even if this fails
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
      const response: unknown = await editStreamActivityText(activityId, text, await getAppName());
      return convertActivityToThread(response as StreamPost);
    },
  );

/** Optimistic update: dispatches `add` at once, then `confirm` with the reaction's id, or `undo` on failure. */
export async function addReaction(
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
  const payload = { reactionType, groupId, targetId };
  return addReaction(
    `Failed to add reaction ${reactionType} to Group: ${groupId}, Activity ${targetId}-`,
    { type: 'ADD_OWN_REACTION', ...payload },
    () => sendReactionToStream(reactionType, targets, 1),
    (reactionId) => ({ type: 'UPDATE_REACTION', reactionId, ...payload }),
    { type: 'REMOVE_REACTION', ...payload },
  );
}

export function sendFeedReactionToStreamAction(
  reactionType: string,
  targets: FeedTargets,
): Promise<void> {
  const { targetId } = targets;
  const payload = { reactionType, targetId };
  return addReaction(
    `Failed to add reaction ${reactionType} to Feed: Activity ${targetId}-`,
    { type: 'ADD_OWN_FEED_REACTION', ...payload },
    () => sendReactionToStream(reactionType, targets, 1),
    (reactionId) => ({ type: 'UPDATE_FEED_REACTION', reactionId, ...payload }),
    { type: 'REMOVE_FEED_REACTION', ...payload },
  );
}

const REACTION_ERROR = "We're unable to update your reaction at this time. Please try again later.";

/** Returns whether the service deleted the reaction. */
export const deleteReaction = async (reactionId: string): Promise<boolean> =>
  (await attempt({ log: `${REACTION_ERROR} - `, alert: errorAlert(REACTION_ERROR) }, async () => {
    await removeReactionFromStream(reactionId);
    return true;
  })) ?? false;

/**
 * Only deletes the reaction at the service. The caller dispatches the action that removes it from the store. The unused
 * parameters stay, because the web front end passes them.
 */
export async function removeReactionFromStreamAction(
  _reactionType: string,
  _groupId: string,
  _targets: FeedTargets,
  reactionId: string,
): Promise<void> {
  await deleteReaction(reactionId);
}

export async function removeFeedReactionFromStreamAction(
  _reactionType: string,
  _targets: FeedTargets,
  reactionId: string,
): Promise<void> {
  await deleteReaction(reactionId);
}

export const setForumFeedSort = (sort: FeedSort): ActionOf<'SET_FORUM_FEED_SORT'> => ({
  type: 'SET_FORUM_FEED_SORT',
  sort,
});
export const setHomeFeedSort = (sort: FeedSort): ActionOf<'SET_HOME_FEED_SORT'> => ({
  type: 'SET_HOME_FEED_SORT',
  sort,
});
