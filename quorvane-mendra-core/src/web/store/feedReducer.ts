/*
 * Turns feed actions into new versions of the `feedState` slice, which holds the home feed in
 * `items` and the opened groups in `groupFeeds`, keyed by group id. Load actions build whole
 * lists. Edits, comments, reactions and promotion tags instead pass a `Change` function through
 * `changeHomeItem` or `changeGroupItem`, which both use `changeItem` to find the post by id. State
 * is copied and not mutated, so untouched posts keep their identity between states. The home feed
 * and a group hold separate copies of a post, so a change to one list does not reach the other.
 */
import { ActivityType, ReactionType, StreamPinType } from '../../stream/constants';
import type { FeedComment, FeedPageItem, FeedThread } from '../feeds';
import { createReducer, withSlice, type FeedTargets } from './actions';
import { withOwnReaction, withoutReaction, withReaction, withTemporaryReaction } from './reactions';
import type { PackageState } from './state';

/**
 * Must return a new object and leave its argument alone, because the previous state still refers
 * to that post.
 */
type Change = (post: FeedThread) => FeedThread;

/**
 * Gives undefined for null entries and for items without an id, so neither matches a real post id.
 */
const idOf = (item: FeedPageItem): unknown => (item && 'id' in item ? item.id : undefined);
const isPost = (item: FeedPageItem): boolean => item?.type === ActivityType.ACTIVITY;

/** Returns the list with one item changed. All other items stay the same objects. */
const changeItem = (items: readonly FeedPageItem[], id: string, change: Change): FeedPageItem[] =>
  items.map((item) => (item && idOf(item) === id ? change(item as FeedThread) : item));

const changeHomeItem = (state: PackageState, id: string, change: Change): PackageState =>
  withSlice(state, 'feedState', { items: changeItem(state.feedState.items, id, change) });

/**
 * Returns the same state object if the group has no loaded feed or no id is given, so a late
 * action for an unopened group has no effect.
 */
export function changeGroupItem(
  state: PackageState,
  groupId: string | undefined,
  id: string,
  change: Change,
): PackageState {
  const { groupFeeds } = state.feedState;
  const entry = groupId === undefined ? undefined : groupFeeds[groupId];
  // The second check changes nothing at run time, as `entry` is already undefined then. It narrows
  // the type of `groupId` for the computed key below.
  if (!entry || groupId === undefined) return state;
  const changedEntry = { ...entry, items: changeItem(entry.items, id, change) };
  return withSlice(state, 'feedState', { groupFeeds: { ...groupFeeds, [groupId]: changedEntry } });
}

/**
 * Puts the comment first and raises both counters, with a missing counter taken as 0. A post with
 * `numComments` 2 and no `totalResponses` ends up with 3 and 1.
 */
const withComment =
  (comment: unknown): Change =>
  (post) => ({
    ...post,
    comments: [comment as FeedComment, ...(post.comments ?? [])],
    numComments: (post.numComments ?? 0) + 1,
    totalResponses: (post.totalResponses ?? 0) + 1,
  });
/** Feeds don't show replies, they only count them. */
const withCountedReply: Change = (post) => ({ ...post, numComments: (post.numComments ?? 0) + 1 });
/**
 * Takes only the content from the edited post, so the loaded post keeps its comments, reactions
 * and counters.
 */
const withContent =
  ({ content }: FeedThread): Change =>
  (post) => ({ ...post, content });
/** Removes a reaction. Comments are reactions as well, but are counted in `numComments`. */
const withoutReactionOfKind =
  (kind: string): Change =>
  (post) => {
    // The new comment count is based on `post`, not on `changed`, and it stops at 0 when the
    // counter is missing or already 0.
    const changed = withoutReaction(post, kind);
    return kind === ReactionType.COMMENT
      ? { ...changed, numComments: Math.max(0, (post.numComments ?? 0) - 1) }
      : changed;
  };

/** Marks the posts and comments of a blocked member. */
export const blockHelper = (items: readonly FeedPageItem[], userId: string): FeedPageItem[] =>
  items.map((post) => {
    // Null entries and other item types pass through, including posts that an earlier block has
    // already marked.
    if (post?.type !== ActivityType.ACTIVITY) return post;
    if (post.userId === userId) return { ...post, type: ActivityType.BLOCKED_ACTIVITY };
    // Blocked comments stay in the list with another type, and their number is added to the
    // earlier total: with `numBlockedResponses` 1 and two matching comments, the result is 3.
    const blockedComments = (post.comments ?? []).filter((comment) => comment.userId === userId);
    return {
      ...post,
      comments: (post.comments ?? []).map((comment) =>
        blockedComments.includes(comment)
          ? { ...comment, type: ReactionType.BLOCKED_COMMENT }
          : comment,
      ),
      numBlockedResponses: (post.numBlockedResponses ?? 0) + blockedComments.length,
    };
  });

const isNotTarget =
  ({ targetId }: FeedTargets) =>
  (item: FeedPageItem): boolean =>
    !item || idOf(item) !== targetId;

/** Handles the home feed and the feeds of opened groups. */
export const feedReducer = createReducer({
  CLEAR_ALL_FEEDS: (state) =>
    withSlice(state, 'feedState', { items: [], groupFeeds: {}, startIndex: 0 }),
  // Replaces the home feed, and `LOAD_UNREGISTERED_FEED` appends to it. `loadFeed` uses both for members and visitors.
  LOAD_REGISTERED_FEED: (state, { feedItems, startIndex, pageSize }) =>
    withSlice(state, 'feedState', { items: [...(feedItems ?? [])], startIndex, pageSize }),
  LOAD_UNREGISTERED_FEED: (state, { feedItems, startIndex, pageSize }) =>
    withSlice(state, 'feedState', {
      items: [...state.feedState.items, ...(feedItems ?? [])],
      startIndex,
      pageSize,
    }),
  // Builds the group's list with the pinned post first and without a second copy of it. With A and
  // B loaded, a page of C and P, and P pinned, the result is P, A, B, C.
  LOAD_GROUP_FEED: (state, action) => {
    const { groupId, groupFeedItems, groupDetails, resetItems, pinnedActivity } = action;
    const { startIndex, pageSize } = action;
    const { groupFeeds } = state.feedState;
    const existingItems = resetItems ? [] : (groupFeeds[groupId]?.items ?? []);
    const items = [...existingItems, ...(groupFeedItems ?? [])];
    const pinnedId = pinnedActivity ? idOf(pinnedActivity) : undefined;
    const entry = {
      items: pinnedActivity
        ? [pinnedActivity, ...items.filter((item) => !item || idOf(item) !== pinnedId)]
        : items,
      groupDetails,
    };
    // `startIndex` and `pageSize` are shared with the home feed, so they describe whichever page
    // was loaded last.
    return withSlice(state, 'feedState', {
      groupFeeds: { ...groupFeeds, [groupId]: entry },
      startIndex,
      pageSize,
    });
  },
  ADD_HOME_FEED_ITEM: (state, { item }) =>
    withSlice(state, 'feedState', { items: [item, ...(state.feedState.items ?? [])] }),
  // A post that was marked as blocked no longer counts as a post here and keeps its content.
  UPDATE_HOME_FEED_ITEM: (state, { item }) =>
    changeHomeItem(state, item.id, (post) => (isPost(post) ? withContent(item)(post) : post)),
  // Unlike `changeGroupItem`, this creates the entry if the group has no loaded feed yet.
  ADD_GROUP_FEED_ITEM: (state, { groupId, item }) => {
    const { groupFeeds } = state.feedState;
    const entry = groupFeeds[groupId];
    const changedEntry = { ...entry, items: [item, ...(entry?.items ?? [])] };
    return withSlice(state, 'feedState', {
      groupFeeds: { ...groupFeeds, [groupId]: changedEntry },
    });
  },
  UPDATE_GROUP_FEED_ITEM: (state, { groupId, item }) =>
    changeGroupItem(state, groupId, item.id, withContent(item)),
  ADD_GROUP_COMMENT_ITEM: (state, { groupId, activityId, item }) =>
    changeGroupItem(state, groupId, activityId, withComment(item)),
  ADD_GROUP_SECOND_LEVEL_COMMENT_ITEM: (state, { groupId, activityId }) =>
    changeGroupItem(state, groupId, activityId, withCountedReply),
  ADD_FEED_COMMENT_ITEM: (state, { activityId, item }) =>
    changeHomeItem(state, activityId, withComment(item)),
  ADD_FEED_SECOND_LEVEL_COMMENT_ITEM: (state, { activityId }) =>
    changeHomeItem(state, activityId, withCountedReply),
  ADD_REACTION: (state, { groupId, targetId, reactionType }) =>
    changeGroupItem(state, groupId, targetId, (post) => withReaction(post, reactionType)),
  // First step of the optimistic update in `addReaction`. `UPDATE_REACTION` follows with the id
  // from the service, or `REMOVE_REACTION` if the request fails.
  ADD_OWN_REACTION: (state, { groupId, targetId, reactionType }) =>
    changeGroupItem(state, groupId, targetId, (post) => withTemporaryReaction(post, reactionType)),
  UPDATE_REACTION: (state, { groupId, targetId, reactionType, reactionId }) =>
    changeGroupItem(state, groupId, targetId, (post) =>
      withOwnReaction(post, reactionType, reactionId),
    ),
  REMOVE_REACTION: (state, { groupId, targetId, reactionType }) =>
    changeGroupItem(state, groupId, targetId, withoutReactionOfKind(reactionType)),
  ADD_FEED_REACTION: (state, { targetId, reactionType }) =>
    changeHomeItem(state, targetId, (post) => withReaction(post, reactionType)),
  ADD_OWN_FEED_REACTION: (state, { targetId, reactionType }) =>
    changeHomeItem(state, targetId, (post) => withTemporaryReaction(post, reactionType)),
  UPDATE_FEED_REACTION: (state, { targetId, reactionType, reactionId }) =>
    changeHomeItem(state, targetId, (post) => withOwnReaction(post, reactionType, reactionId)),
  REMOVE_FEED_REACTION: (state, { targetId, reactionType }) =>
    changeHomeItem(state, targetId, withoutReactionOfKind(reactionType)),
  // Goes through the home feed and all loaded groups, since the member may have written in
  // several. `appReducer` handles the same action for the block list.
  BLOCK_USER: (state, { userId }) => {
    const { items, groupFeeds } = state.feedState;
    const entries = Object.entries(groupFeeds).map(([groupId, entry]) => [
      groupId,
      { ...entry, items: blockHelper(entry.items, userId) },
    ]);
    return withSlice(state, 'feedState', {
      items: blockHelper(items, userId),
      groupFeeds: Object.fromEntries(entries),
    });
  },
  // Sets one of two separate flags, so unpinning a live pin leaves `isPinned` as it was.
  UPDATE_PIN: (state, { activityId, pinned, pinType }) =>
    changeHomeItem(state, activityId, (post) => ({
      ...post,
      [pinType === StreamPinType.LIVE ? 'isPinnedLive' : 'isPinned']: pinned,
    })),
  UPDATE_PROMOTION_TAG: (state, { activityId, promoted }) =>
    changeHomeItem(state, activityId, (post) => ({ ...post, isPromoted: promoted })),
  // The home feed loses the target only if it is an unblocked post, while the group's list drops
  // any item with that id. Without a loaded feed for the group, `groupFeeds` stays the same
  // object.
  REMOVE_POST: (state, { targets, groupId }) => {
    const { items, groupFeeds } = state.feedState;
    const entry = groupFeeds[groupId];
    const shouldStay = isNotTarget(targets);
    return withSlice(state, 'feedState', {
      items: items.filter((item) => !isPost(item) || shouldStay(item)),
      groupFeeds: entry
        ? { ...groupFeeds, [groupId]: { ...entry, items: entry.items.filter(shouldStay) } }
        : groupFeeds,
    });
  },
  // Only stores the choice. Loaded posts keep their order, as sorting happens through the argument
  // passed to `loadGroupFeed`.
  SET_FORUM_FEED_SORT: (state, { sort }) => withSlice(state, 'feedState', { forumFeedSort: sort }),
  SET_HOME_FEED_SORT: (state, { sort }) => withSlice(state, 'feedState', { homeFeedSort: sort }),
});
