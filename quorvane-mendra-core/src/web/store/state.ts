import type { Image, UserAccount, UserProfile } from '../../model';
import type { ChatGroup, FeatureFlagConfig } from '../../services';
import { FeedSort } from '../../stream/vocabulary';
import type {
  FeedComment,
  FeedNotification,
  FeedPageItem,
  FeedThread,
  SecondLevelComment,
} from '../feeds';

// What the store holds. Hosts read the slices and keep some of them as JSON, so all of it is plain records.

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

/** A group with what is known of the member's visits to it. One that isn't in the list has little more than its id. */
export interface KnownChatGroup extends Partial<ChatGroup> {
  _id: string;
  lastViewed?: Time;
  /** Of a group that isn't in the list. Misspelt for good: hosts read it. */
  lastVisisted?: Time;
  hasNew?: boolean;
}

/** The home feed has no id. */
export interface SelectedChatGroup extends Omit<KnownChatGroup, '_id'> {
  _id: string | null;
}

export type Reply = FeedComment | SecondLevelComment;

/** A thread as it was opened. One that only has a draft wasn't loaded yet. */
export interface StoredThread extends Partial<Omit<FeedThread, 'hasPrevious'>> {
  hasPrevious?: boolean | null;
  draft?: unknown;
  newComment?: (Reply & { parentCommentIndex?: number }) | null;
}

export interface GroupFeedEntry {
  items: FeedPageItem[];
  /** Only visitors' pages bring it. */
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
    checkToken: boolean;
    hideHeader: boolean;
    loading: boolean;
    loggedIn: boolean;
    featureFlagsConfig: FeatureFlagConfig | null | undefined;
    lastContentPath: string | null;
    toast: Toast | null;
    errorModal: ErrorModal | null;
  };
  chatGroupState: {
    chatGroups: KnownChatGroup[];
    selectedChatGroup: SelectedChatGroup | null | undefined;
    pinnedActivities: null;
    /** By the post's id. */
    promoteStatusMap: Record<string, boolean>;
  };
  feedState: {
    items: FeedPageItem[];
    /** Of the last page loaded, wherever. */
    startIndex: number;
    pageSize: number;
    /** By the group's id. */
    groupFeeds: Record<string, GroupFeedEntry>;
    homeFeedSort: FeedSort;
    forumFeedSort: FeedSort;
  };
  testimonialState: { testimonials: unknown[] };
  /** By the post's id. */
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
    age: unknown;
  };
  notificationState: {
    unseenCount: number;
    unreadCount: number;
    notifications: FeedNotification[];
    nextId?: string | null;
  };
}

/** Whose state it is. After a log-out the id stays, with an empty profile. */
export function memberOf({ globalState, userState }: PackageState): string | null {
  const { userId, userProfile } = userState;
  const isLeft = !globalState.loggedIn && userProfile && Object.keys(userProfile).length === 0;
  return isLeft ? null : userId;
}

/** New lists and maps each time: no two states share one. */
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
