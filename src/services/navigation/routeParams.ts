import type { ProfileScreenEntry } from '@/config/profileConfig';
import type { FeedActivity, FeedReaction, FeedUser } from '@/services/feeds/types';
import type { DiscoverItem } from '@/lib/discoverItems';
import type { MemberProfile } from '@/lib/memberRecords';
import type { GroupRecord } from '@/store';

/** What a question step is told: its place in one of the question lists, or that it edits the profile. */
export type ProfileStepParams = {
  /** Places count from 1. */
  onboardingIndex?: number;
  moreInfoIndex?: number;
  completeProfileIndex?: number;
  /** The complete-profile steps still to answer. */
  screens?: ProfileScreenEntry[];
  editProfile?: boolean;
  saveOnClose?: boolean;
  /** The analytics source. */
  from?: string;
};

export type PhoneVerificationRouteParams = ProfileStepParams & {
  isSignInFlow?: boolean;
  email?: string;
  /** Digits only. */
  phoneNumber?: string;
  /** Without "+". */
  countryDialingCode?: string;
  forUnverifiedUser?: boolean;
  phoneVerificationPath?: string;
  modal?: boolean;
};

export type NowPlayingParams = {
  item: DiscoverItem;
  /** Plays it; what is playing already is paused. */
  autoPlay?: boolean;
  /** The analytics source. */
  previousComponent?: string;
  /** Which of the podcast pages lies below, if one does, and of which episode. */
  currentScreen?: string;
  currentScreenPodcastUrl?: string;
};

export type PodcastDetailParams = {
  item?: DiscoverItem;
  /** In the place of the episode itself: its id, or the address of its sound. */
  podcastId?: string;
  /** Opens the player at once. */
  autoPlay?: boolean;
  /** The analytics source. */
  previousComponent?: string;
};

export type DiscoverCategoryParams = {
  title?: string;
  categoryTitle?: string;
  categoryId?: string;
  items?: readonly DiscoverItem[];
  /** The analytics source. */
  previousScreen?: string;
};

export type WebBrowserParams = {
  url?: string;
  /** Stands in the header until the page has its own. */
  title?: string;
  showCloseButton?: boolean;
  /** Back leaves the settings below the page as well. */
  fromDrawer?: boolean;
  item?: { id?: string };
};

export type EditProfileParams = {
  /** A link opens the page at that part of it. */
  section?: 'medications' | 'msType' | 'msYears' | 'question' | 'public';
  focusDisplayName?: boolean;
  /** The place of a photo that was being chosen when Android ended the app. */
  photoSlot?: number;
};

export type SettingsParams = {
  headerTitle?: string;
  /** A link leads on to one of the legal pages. */
  page?: 'privacyPolicy' | 'termsOfUse';
};

/** A member as the author of a post or comment, or as the partner in a chat. */
export type ModeratedMember = {
  id?: string;
  data?: { name?: string };
  displayName?: string;
  name?: string;
};

/** What the screens are opened with that report, support, block or hide a member. */
export type ModerationRouteParams = {
  userToReport?: ModeratedMember;
  userToSupport?: ModeratedMember;
  userToBlock?: ModeratedMember;
  userToHide?: ModeratedMember;
  /** The text of the post or comment that it is about. */
  message?: string;
  messageId?: string;
  /** Epoch milliseconds. */
  messageCreatedAt?: number;
  /** The feed it stands in. */
  channelId?: string | null;
  channelName?: string | null;
  /** Where the member was: "group", "feed" or "one-to-one". */
  channelType?: string;
  /** The reason that was chosen for a report. */
  reportCode?: string;
};

/** Whose profile it is: a record that is known already, or the member's id. */
export type ProfileParams = {
  user?: Partial<MemberProfile>;
  userId?: string;
  /** Offers to say hello. */
  showMessageButton?: boolean;
  /** The screens on the way here, the earliest first. */
  previousComponents?: string[];
  /** The analytics source, where the way doesn't say it. */
  from?: string | null;
};

/** A post, or as much of it as a link names. */
type KnownPost = Partial<FeedActivity> & { id?: string };

/** A group, or as much of it as a post tells. */
export type KnownGroup = Partial<GroupRecord> & Pick<GroupRecord, 'id' | 'name'>;

export type GroupFeedParams = {
  group?: KnownGroup;
  /** Opens the group at this post. */
  activityId?: string | null;
  /** The same from a link or a push; "pinned" stands for the group's pinned post. */
  deeplinkActivityId?: string | null;
  /** Opens the thread of that post as well. A link has a text here, and any text counts. */
  openThread?: boolean | string;
  /** What a push was about. An answer to the post is then shown in its thread. */
  activity?: FeedActivity;
  feedForceRefresh?: boolean;
  isFromNotifications?: boolean;
  isLive?: boolean;
  /** The analytics source. */
  previousScreen?: string;
  /** Finds the group again after a reload in a browser, which keeps no records. */
  groupId?: string;
};

export type GroupThreadParams = {
  activity?: KnownPost;
  /** Opens the thread at this comment; with the other one, at that reply to it. */
  commentId?: string | null;
  commentLevel2Id?: string | null;
  /** The same by the record: a reply, or a feeling about one, which then names the comment as well. */
  secondLevelReaction?: (FeedReaction & { grandParent?: string }) | null;
  /** Begins an answer to this member. */
  replyTo?: FeedUser | false | null;
  feedId?: string;
  feedName?: string;
  groupType?: string;
  homeOrForum?: 'home' | 'forum';
  autoScrollToBottom?: boolean;
  isFromNotifications?: boolean;
  /** The analytics source. */
  previousScreen?: string;
  title?: string;
  /** Finds the post again after a reload in a browser, which keeps no records. */
  postId?: string;
};

export type ReactionsListParams = {
  /** Whose likes are listed. */
  activity: FeedActivity | FeedReaction;
  /** Where the member came from. */
  previousComponents?: string[];
};

export type PostToGroupParams = {
  /** The group to post in. Without one the member chooses. */
  selectedGroup?: KnownGroup | null;
  text?: string;
  /** The text of the post `activityId` is changed. */
  isEditing?: boolean;
  activityId?: string;
  /** Gets the post as it is after the change. */
  onEdit?: (activity: FeedActivity) => void;
  /** Begins with the choice of a photo. */
  showImageOptions?: boolean;
};

/** What opens a conversation: its address, the other member, or both. */
export type ChatParams = {
  channelUrl?: string;
  /** Given by pushes, and not needed. */
  channelName?: string;
  /** A push knows the id alone. */
  chatUser?: Partial<MemberProfile>;
  /** The other member's id, which stays in a browser's address. */
  userId?: string;
  /** Stands in the header until the profile has come. */
  title?: string;
  /** The screens that led here, the first one first. */
  previousComponents?: string[];
  /** For a push that says only that there is somebody new. */
  loadTodaysMatchUser?: boolean;
};

export type SearchParams = {
  /** 0 begins with the forums, 1 with members, 2 with articles and podcasts. */
  initialIndex?: number;
  /** The analytics source. */
  from?: string;
  /** A group whose posts come first. */
  groupFeedId?: string;
};
