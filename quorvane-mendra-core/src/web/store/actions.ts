import type { UserRole } from '../../model';
import type { ChatGroup, FeatureFlagConfig } from '../../services';
import type { FeedSort, StreamPinType } from '../../stream/constants';
import type { CommentPage, FeedPageItem, FeedThread, NotificationPage, ReplyPage } from '../feeds';
import type { ActionType } from './actionType';
import type {
  ErrorModal,
  KnownChatGroup,
  PackageState,
  Reply,
  StoredAccount,
  StoredProfile,
  StoredThread,
  Toast,
} from './state';

/**
 * The post, comment or reply that an action is about. For a comment, `parentId` is the post. For a reply, `parentId` is
 * the comment and `grandparentId` is the post.
 */
export interface FeedTargets {
  targetId: string;
  parentId?: string | null;
  grandparentId?: string | null;
  /** Author of the target. */
  targetUserId?: string;
}

interface ReactionPayload {
  reactionType: string;
  targetId: string;
}
interface GroupReactionPayload extends ReactionPayload {
  groupId: string;
}
interface ThreadReactionPayload {
  reactionType: string;
  threadId: string;
  targets: FeedTargets;
  /**
   * Only set by actions that the web front end creates itself. If it is the id of the author of the post or comment, the
   * reaction also counts as the member's own. Don't change this odd rule: the front end isn't in this repository, and may
   * rely on it.
   */
  loggedInUserId?: string;
}
type WithReactionId<Payload> = Payload & { reactionId: string };

interface FeedPagePayload {
  feedItems: FeedPageItem[];
  startIndex: number;
  pageSize: number;
  feedSort?: FeedSort;
}
interface CommentPayload {
  activityId: string;
  item: Reply;
}
interface ThreadCommentPayload {
  threadId: string;
  targets: FeedTargets;
  item: Reply;
}
interface CommentPagePayload {
  threadId: string;
  /** A page of the thread's comments. */
  thread: Partial<CommentPage>;
}
interface ReplyPagePayload {
  threadId: string;
  /** Id of the comment that the replies belong to. */
  replyId: string;
  /** A page of replies. */
  comment: Partial<ReplyPage>;
}
type NoPayload = Record<never, never>;

/**
 * Payload of each action. Some actions, such as `SUPPORT_USER`, change nothing in the state: they only tell the caller that
 * the request has succeeded.
 */
export interface Payloads {
  LOAD_FEATURE_FLAGS: { featureFlagsConfig: FeatureFlagConfig | undefined };
  LOAD_USER_DATA: Partial<PackageState['userState']> & { chatGroups?: KnownChatGroup[] };
  INIT: PackageState['userState'] & { chatGroups: KnownChatGroup[]; isLoggedIn: boolean };
  /** `path` is the page to open after the sign-in. */
  SAVE_FROM_PATH: { path: string };
  SET_HIDE_HEADER: { hideHeader: boolean };
  SET_LOADING: { loading: boolean };
  SET_ERROR_MODAL: ErrorModal;
  VERIFYING_TOKEN: { checking: boolean };
  LOAD_USER_TESTIMONIAL: { userTestimonials: unknown[] };
  LOGIN: PackageState['userState'] & { proxyLogin?: boolean | null };
  LOGOUT: NoPayload;
  SAVE_REGISTRATION_DATA: PackageState['registrationState'];
  UPDATE_PIN: { groupId: string; activityId: string; pinned: boolean; pinType: StreamPinType };
  /** Adds a post to the e-mail digest, or removes it. */
  UPDATE_PROMOTION_TAG: { activityId: string; promoted: boolean };
  BLOCK_USER: { userId: string };
  EDIT_ACCOUNT: { userAccount: StoredAccount };
  EDIT_PROFILE: { userProfile: StoredProfile };
  EDIT_PROFILE_PHOTO: { profilePhoto: NonNullable<StoredProfile['profilePhotos']>[number] };
  HIDE_USER_POSTS: { success: boolean; userId: string };
  REPORT_USER: { postId: string };
  SEND_PHONE_PASSCODE: NoPayload;
  UNHIDE_USER_POSTS: { success: boolean; userId: string };
  VERIFY_USER: { verified?: boolean; role?: UserRole | null; userId?: string };
  SUPPORT_USER: NoPayload;
  DELETE_PROFILE_PHOTO: NoPayload;
  CLEAR_ALL_FEEDS: NoPayload;
  /** Appends a page to the home feed. In spite of its name, used for members and visitors. */
  LOAD_UNREGISTERED_FEED: FeedPagePayload;
  /** Replaces the home feed. In spite of its name, used for members and visitors. */
  LOAD_REGISTERED_FEED: FeedPagePayload;
  LOAD_GROUP_FEED: {
    groupId: string;
    groupFeedItems: FeedPageItem[];
    startIndex: number;
    pageSize: number;
    groupDetails?: ChatGroup;
    resetItems?: boolean;
    pinnedActivity?: FeedPageItem;
  };
  ADD_HOME_FEED_ITEM: { item: FeedThread };
  UPDATE_HOME_FEED_ITEM: { item: FeedThread };
  ADD_GROUP_FEED_ITEM: { groupId: string; item: FeedThread };
  UPDATE_GROUP_FEED_ITEM: { groupId: string; item: FeedThread };
  ADD_GROUP_COMMENT_ITEM: CommentPayload & { groupId: string };
  ADD_GROUP_SECOND_LEVEL_COMMENT_ITEM: CommentPayload & { groupId: string };
  ADD_FEED_COMMENT_ITEM: CommentPayload;
  ADD_FEED_SECOND_LEVEL_COMMENT_ITEM: CommentPayload;
  ADD_REACTION: GroupReactionPayload;
  ADD_OWN_REACTION: GroupReactionPayload;
  REMOVE_REACTION: GroupReactionPayload;
  UPDATE_REACTION: WithReactionId<GroupReactionPayload>;
  ADD_FEED_REACTION: ReactionPayload;
  ADD_OWN_FEED_REACTION: ReactionPayload;
  REMOVE_FEED_REACTION: ReactionPayload;
  UPDATE_FEED_REACTION: WithReactionId<ReactionPayload>;
  SET_FORUM_FEED_SORT: { sort: FeedSort };
  SET_HOME_FEED_SORT: { sort: FeedSort };
  /** Marks a group as having new posts. */
  SET_CHAT_GROUP_NEW: { chatGroupId: string };
  /** Removes all groups: `chatGroups` is empty. */
  CLEAR_CHAT_GROUP: { chatGroups: KnownChatGroup[] };
  /** Replaces all groups. */
  LOAD_CHAT_GROUP: { chatGroups: KnownChatGroup[] };
  SELECT_CHAT_GROUP: { chatGroupId: string | null };
  SET_PINNED_ACTIVITIES: NoPayload;
  LOAD_REGISTERED_THREAD: { thread: StoredThread };
  LOAD_UNREGISTERED_THREAD: { thread: StoredThread };
  LOAD_PREVIOUS_THREAD_COMMENTS: CommentPagePayload;
  LOAD_NEXT_THREAD_COMMENTS: CommentPagePayload;
  LOAD_PREVIOUS_SECOND_LEVEL_THREAD_COMMENTS: ReplyPagePayload;
  LOAD_NEXT_SECOND_LEVEL_THREAD_COMMENTS: ReplyPagePayload;
  ADD_THREAD_REACTION: ThreadReactionPayload;
  REMOVE_THREAD_REACTION: ThreadReactionPayload;
  REMOVE_THREAD_REACTION_BY_REALTIME_LISTENER: NoPayload;
  UPDATE_THREAD_REACTION: WithReactionId<ThreadReactionPayload>;
  ADD_THREAD_COMMENT_REACTION: ThreadReactionPayload;
  UPDATE_THREAD_COMMENT_REACTION: WithReactionId<ThreadReactionPayload>;
  REMOVE_THREAD_COMMENT_REACTION: ThreadReactionPayload;
  ADD_THREAD_RESPONSE_REACTION: ThreadReactionPayload;
  UPDATE_THREAD_RESPONSE_REACTION: WithReactionId<ThreadReactionPayload>;
  REMOVE_THREAD_RESPONSE_REACTION: ThreadReactionPayload;
  POST_TO_THREAD: ThreadCommentPayload;
  POST_SECOND_LEVEL_THREAD: ThreadCommentPayload;
  SAVE_THREAD_DRAFT: { threadId: string; draft?: unknown };
  CLEAR_THREAD_DRAFT: { threadId: string };
  UPDATE_THREAD_COMMENT: { threadId: string; item: Reply; level: number | string };
  UPDATE_THREAD: { threadId: string; item: FeedThread };
  RESET_NEW_COMMENT: { threadId: string };
  /** Replaces the given fields of the notification state. In spite of its name, not only the counts. */
  LOAD_NOTIFICATION_COUNT: Partial<NotificationPage>;
  LOAD_NOTIFICATIONS: Partial<NotificationPage>;
  LOAD_MORE_NOTIFICATIONS: Partial<NotificationPage>;
  MARK_ALL_NOTIFICATIONS_READ: NoPayload;
  MARK_NOTIFICATION_READ: { notificationId: string };
  DELETE_NOTIFICATION: { notificationId: string | null };
  REMOVE_POST: { targets: FeedTargets; groupId: string };
  REMOVE_POST_BY_REALTIME_LISTENER: { threadId: string; targetId: string };
  SET_TOAST: Toast;
}

export type ActionOf<Type extends ActionType> = { type: Type } & Payloads[Type];
export type PackageAction = { [Type in ActionType]: ActionOf<Type> }[ActionType];

export type Reducer = (action: PackageAction, state: PackageState) => PackageState;

/** Creates a reducer from a table of handlers. Actions without a handler leave the state unchanged. */
export function createReducer(handlers: {
  [Type in ActionType]?: (state: PackageState, action: ActionOf<Type>) => PackageState;
}): Reducer {
  return (action, state) => {
    const handler = handlers[action.type] as
      | ((state: PackageState, action: PackageAction) => PackageState)
      | undefined;
    return handler ? handler(state, action) : state;
  };
}

/** Returns the state with some fields of one slice changed. */
export const withSlice = <Slice extends keyof PackageState>(
  state: PackageState,
  slice: Slice,
  fields: Partial<PackageState[Slice]>,
): PackageState => ({ ...state, [slice]: { ...state[slice], ...fields } });
