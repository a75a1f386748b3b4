import type { Image, UserAccount, UserProfile } from '../../model';
import type { ChatGroup, FeatureFlagConfig } from '../../services';
import { FeedSort } from '../../stream/constants';
import type {
  FeedComment,
  FeedNotification,
  FeedPageItem,
  FeedThread,
  SecondLevelComment,
} from '../feeds';

// State of the store. `userState` and `chatGroupState` are stored as JSON, so they must only contain plain records.

export interface Toast {
  show: boolean;
  title?: string;
  description?: string;
  titleCallback?: () => void;
  cancelText?: string;
  cancelCallback?: () => void;
  /** Milliseconds. */
  timeout: number;
  theme: string;
}

export interface ErrorModal {
  title?: string;
  message?: string;
  buttonString?: string;
}

type Time = Date | string | number;

/**
 * Group with the member's last visit. A group that was selected or marked as new before it was loaded has little more
 * than an id.
 */
export interface KnownChatGroup extends Partial<ChatGroup> {
  _id: string;
  lastViewed?: Time;
  /** Replaces `lastViewed` in groups that aren't loaded. Keep the typo: the web front end reads this field. */
  lastVisisted?: Time;
  hasNew?: boolean;
}

/** `_id` is null for the home feed. */
export interface SelectedChatGroup extends Omit<KnownChatGroup, '_id'> {
  _id: string | null;
}

/** Comment or reply. */
export type Reply = FeedComment | SecondLevelComment;

/** Opened thread. If it isn't loaded yet, it only has a draft. */
export interface StoredThread extends Partial<Omit<FeedThread, 'hasPrevious'>> {
  hasPrevious?: boolean | null;
  draft?: unknown;
  /** The comment or reply that the member wrote last. The web front end resets it with `resetNewComment`. */
  newComment?: (Reply & { parentCommentIndex?: number }) | null;
}

export interface GroupFeedEntry {
  items: FeedPageItem[];
  /** Only loaded if nobody is signed in. */
  groupDetails?: ChatGroup;
}

export type StoredAccount = Partial<Omit<UserAccount, 'blockStatus' | 'reportStatus'>> & {
  blockStatus?: {
    blockedMe: string[];
    blockedByMe: string[];
    numBlockedMe?: number;
    numBlockedByMe?: number;
  } | null;
  reportStatus?: { reportedPosts?: string[]; supportedPosts?: string[] } | null;
};
export type StoredProfile = Partial<Omit<UserProfile, 'profilePhotos'>> & {
  profilePhotos?: Partial<Image>[];
};

export interface PackageState {
  globalState: {
    /** Whether the web front end is checking the token. */
    checkToken: boolean;
    hideHeader: boolean;
    loading: boolean;
    loggedIn: boolean;
    featureFlagsConfig: FeatureFlagConfig | null | undefined;
    /** Path of the page that a visitor wants to open after signing in. */
    lastContentPath: string | null;
    toast: Toast | null;
    errorModal: ErrorModal | null;
  };
  chatGroupState: {
    chatGroups: KnownChatGroup[];
    selectedChatGroup: SelectedChatGroup | null | undefined;
    /** Always null. Only kept for web front ends outside of this repository, which may read it. */
    pinnedActivities: null;
    /** Whether posts were added to the e-mail digest, by post id. */
    promoteStatusMap: Record<string, boolean>;
  };
  feedState: {
    items: FeedPageItem[];
    /** Start index of the page that was loaded last. The home feed and all group feeds share this value. */
    startIndex: number;
    pageSize: number;
    /** By group id. */
    groupFeeds: Record<string, GroupFeedEntry>;
    homeFeedSort: FeedSort;
    /** Sort order of all group feeds. */
    forumFeedSort: FeedSort;
  };
  testimonialState: { testimonials: unknown[] };
  /** By post id. */
  threadState: { threads: Record<string, StoredThread> };
  userState: {
    userId: string | null;
    userAccount: StoredAccount | null;
    userProfile: StoredProfile | null;
  };
  registrationState: {
    oauthType: string | null;
    username: string | null;
    country: string | null;
    email: string | null;
    idToken?: string | null;
    /** Answer to the age check of the registration form: a flag, not a number. Only the web front end sets and reads it. */
    age: unknown;
  };
  notificationState: {
    unseenCount: number;
    unreadCount: number;
    notifications: FeedNotification[];
    nextId?: string | null;
  };
}

/**
 * Returns the id of the member whose data the state contains, or null after a log-out. In that case, `userState` still
 * contains an id, but an empty profile.
 */
export function getMemberId({ globalState, userState }: PackageState): string | null {
  const { userId, userProfile } = userState;
  const isLoggedOut = !globalState.loggedIn && userProfile && Object.keys(userProfile).length === 0;
  return isLoggedOut ? null : userId;
}

/** Creates new lists and maps each time, so that states never share them. */
export const getInitialState = (): PackageState => ({
  globalState: {
    checkToken: false,
    hideHeader: false,
    loading: false,
    loggedIn: false,
    featureFlagsConfig: null,
    lastContentPath: null,
    toast: null,
    errorModal: null,
  },
  chatGroupState: {
    chatGroups: [],
    selectedChatGroup: null,
    pinnedActivities: null,
    promoteStatusMap: {},
  },
  feedState: {
    items: [],
    startIndex: 0,
    pageSize: 25,
    groupFeeds: {},
    homeFeedSort: FeedSort.NEW,
    forumFeedSort: FeedSort.NEW,
  },
  testimonialState: { testimonials: [] },
  threadState: { threads: {} },
  userState: { userId: null, userAccount: null, userProfile: null },
  registrationState: { oauthType: null, username: null, country: null, email: null, age: false },
  notificationState: { unseenCount: 0, unreadCount: 0, notifications: [] },
});
