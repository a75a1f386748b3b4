import type { UserRole } from '../../model';
import type { ChatGroup, FeatureFlagConfig } from '../../services';
import type { FeedSort, StreamPinType } from '../../stream/vocabulary';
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

/** What an action is about: a post by `targetId` alone, a comment with `parentId`, a reply with `grandparentId` too. */
export interface FeedTargets {
  targetId: string;
  parentId?: string | null;
  grandparentId?: string | null;
  targetUserId?: string;
}

interface Reacting {
  reactionType: string;
  targetId: string;
}
interface ReactingInGroup extends Reacting {
  groupId: string;
}
interface ReactingInThread {
  reactionType: string;
  threadId: string;
  targets: FeedTargets;
  /** Only hosts set it. */
  loggedInUserId?: string;
}
type Confirmed<Change> = Change & { reactionId: string };

interface FeedPageLoaded {
  feedItems: FeedPageItem[];
  startIndex: number;
  pageSize: number;
  feedSort?: FeedSort;
}
interface Commenting {
  activityId: string;
  item: Reply;
}
interface Answering {
  threadId: string;
  targets: FeedTargets;
  item: Reply;
}
interface ThreadPage {
  threadId: string;
  thread: Partial<CommentPage>;
}
interface RepliesPage {
  threadId: string;
  replyId: string;
  comment: Partial<ReplyPage>;
}
type Nothing = Record<never, never>;

/** What travels with each action. */
export interface Payloads {
  LOAD_FEATURE_FLAGS: { featureFlagsConfig: FeatureFlagConfig | undefined };
  LOAD_USER_DATA: Partial<PackageState['userState']> & { chatGroups?: KnownChatGroup[] };
  INIT: PackageState['userState'] & { chatGroups: KnownChatGroup[]; isLoggedIn: boolean };
  SAVE_FROM_PATH: { path: string };
  SET_HIDE_HEADER: { hideHeader: boolean };
  SET_LOADING: { loading: boolean };
  SET_ERROR_MODAL: ErrorModal;
  VERIFYING_TOKEN: { checking: boolean };
  LOAD_USER_TESTIMONIAL: { userTestimonials: unknown[] };
  LOGIN: PackageState['userState'] & { proxyLogin?: boolean | null };
  LOGOUT: Nothing;
  SAVE_REGISTRATION_DATA: PackageState['registrationState'];
  UPDATE_PIN: { groupId: string; activityId: string; pinned: boolean; pinType: StreamPinType };
  UPDATE_PROMOTION_TAG: { activityId: string; promoted: boolean };
  BLOCK_USER: { userId: string };
  EDIT_ACCOUNT: { userAccount: StoredAccount };
  EDIT_PROFILE: { userProfile: StoredProfile };
  EDIT_PROFILE_PHOTO: { profilePhoto: NonNullable<StoredProfile['profilePhotos']>[number] };
  HIDE_USER_POSTS: { success: boolean; userId: string };
  REPORT_USER: { postId: string };
  SEND_PHONE_PASSCODE: Nothing;
  UNHIDE_USER_POSTS: { success: boolean; userId: string };
  VERIFY_USER: { verified?: boolean; role?: UserRole | null; userId?: string };
  SUPPORT_USER: Nothing;
  DELETE_PROFILE_PHOTO: Nothing;
  CLEAR_ALL_FEEDS: Nothing;
  LOAD_UNREGISTERED_FEED: FeedPageLoaded;
  LOAD_REGISTERED_FEED: FeedPageLoaded;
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
  ADD_GROUP_COMMENT_ITEM: Commenting & { groupId: string };
  ADD_GROUP_SECOND_LEVEL_COMMENT_ITEM: Commenting & { groupId: string };
  ADD_FEED_COMMENT_ITEM: Commenting;
  ADD_FEED_SECOND_LEVEL_COMMENT_ITEM: Commenting;
  ADD_REACTION: ReactingInGroup;
  ADD_OWN_REACTION: ReactingInGroup;
  REMOVE_REACTION: ReactingInGroup;
  UPDATE_REACTION: Confirmed<ReactingInGroup>;
  ADD_FEED_REACTION: Reacting;
  ADD_OWN_FEED_REACTION: Reacting;
  REMOVE_FEED_REACTION: Reacting;
  UPDATE_FEED_REACTION: Confirmed<Reacting>;
  SET_FORUM_FEED_SORT: { sort: FeedSort };
  SET_HOME_FEED_SORT: { sort: FeedSort };
  SET_CHAT_GROUP_NEW: { chatGroupId: string };
  CLEAR_CHAT_GROUP: { chatGroups: KnownChatGroup[] };
  LOAD_CHAT_GROUP: { chatGroups: KnownChatGroup[] };
  SELECT_CHAT_GROUP: { chatGroupId: string | null };
  SET_PINNED_ACTIVITIES: Nothing;
  LOAD_REGISTERED_THREAD: { thread: StoredThread };
  LOAD_UNREGISTERED_THREAD: { thread: StoredThread };
  LOAD_PREVIOUS_THREAD_COMMENTS: ThreadPage;
  LOAD_NEXT_THREAD_COMMENTS: ThreadPage;
  LOAD_PREVIOUS_SECOND_LEVEL_THREAD_COMMENTS: RepliesPage;
  LOAD_NEXT_SECOND_LEVEL_THREAD_COMMENTS: RepliesPage;
  ADD_THREAD_REACTION: ReactingInThread;
  REMOVE_THREAD_REACTION: ReactingInThread;
  REMOVE_THREAD_REACTION_BY_REALTIME_LISTENER: Nothing;
  UPDATE_THREAD_REACTION: Confirmed<ReactingInThread>;
  ADD_THREAD_COMMENT_REACTION: ReactingInThread;
  UPDATE_THREAD_COMMENT_REACTION: Confirmed<ReactingInThread>;
  REMOVE_THREAD_COMMENT_REACTION: ReactingInThread;
  ADD_THREAD_RESPONSE_REACTION: ReactingInThread;
  UPDATE_THREAD_RESPONSE_REACTION: Confirmed<ReactingInThread>;
  REMOVE_THREAD_RESPONSE_REACTION: ReactingInThread;
  POST_TO_THREAD: Answering;
  POST_SECOND_LEVEL_THREAD: Answering;
  SAVE_THREAD_DRAFT: { threadId: string; draft?: unknown };
  CLEAR_THREAD_DRAFT: { threadId: string };
  UPDATE_THREAD_COMMENT: { threadId: string; item: Reply; level: number | string };
  UPDATE_THREAD: { threadId: string; item: FeedThread };
  RESET_NEW_COMMENT: { threadId: string };
  LOAD_NOTIFICATION_COUNT: Partial<NotificationPage>;
  LOAD_NOTIFICATIONS: Partial<NotificationPage>;
  LOAD_MORE_NOTIFICATIONS: Partial<NotificationPage>;
  MARK_ALL_NOTIFICATIONS_READ: Nothing;
  MARK_NOTIFICATION_READ: { notificationId: string };
  DELETE_NOTIFICATION: { notificationId: string | null };
  REMOVE_POST: { targets: FeedTargets; groupId: string };
  REMOVE_POST_BY_REALTIME_LISTENER: { threadId: string; targetId: string };
  SET_TOAST: Toast;
}

export type ActionOf<Type extends ActionType> = { type: Type } & Payloads[Type];
export type PackageAction = { [Type in ActionType]: ActionOf<Type> }[ActionType];

export type Reducer = (action: PackageAction, state: PackageState) => PackageState;

/** A reducer from a table of what single actions change. All others leave the state as it is. */
export function createReducer(changes: {
  [Type in ActionType]?: (state: PackageState, action: ActionOf<Type>) => PackageState;
}): Reducer {
  return (action, state) => {
    const change = changes[action.type] as
      | ((state: PackageState, action: PackageAction) => PackageState)
      | undefined;
    return change ? change(state, action) : state;
  };
}

/** The state with some fields of a slice changed. */
export const withSlice = <Slice extends keyof PackageState>(
  state: PackageState,
  slice: Slice,
  fields: Partial<PackageState[Slice]>,
): PackageState => ({ ...state, [slice]: { ...state[slice], ...fields } });
