import type { ProfileScreenEntry } from '@/config/profileConfig';
import type { FeedActivity, FeedReaction, FeedUser } from '@/services/feeds/types';
import type { DiscoverItem } from '@/lib/discoverItems';
import type { MemberProfile } from '@/lib/memberRecords';
import type { GroupRecord } from '@/store';

/** Parameters of a question screen: either its index in one of the questionnaires, or `editProfile`. */
export type ProfileStepParams = {
  /** All indexes start at 1. */
  onboardingIndex?: number;
  moreInfoIndex?: number;
  completeProfileIndex?: number;
  /** The complete-profile questions that are still unanswered. */
  screens?: ProfileScreenEntry[];
  /** The page edits a single answer of the profile. */
  editProfile?: boolean;
  /** With `editProfile`: saves the answer when the page closes. Otherwise, it is saved together with the other edits. */
  saveOnClose?: boolean;
  /** Analytics source. */
  from?: string;
};

export type PhoneVerificationRouteParams = ProfileStepParams & {
  /** Verifies the second factor of a sign-in, not the phone number of a new account. */
  isSignInFlow?: boolean;
  email?: string;
  /** Digits only. */
  phoneNumber?: string;
  /** Without "+". */
  countryDialingCode?: string;
  /** For signed-in members whose phone number isn't verified yet. */
  forUnverifiedUser?: boolean;
  /** With `forUnverifiedUser`: a constant that stands for the screen to return to. */
  phoneVerificationPath?: string;
  /** Repeats the verification during a sign-up, because the first one has expired. */
  modal?: boolean;
};

export type NowPlayingParams = {
  item: DiscoverItem;
  /** The member has tapped a Play/Pause button: starts the episode, or pauses it if it is already playing. */
  autoPlay?: boolean;
  /** Analytics source. */
  previousComponent?: string;
  /** The podcast screen below the player, if any, and its episode. The player closes instead of opening that screen again. */
  currentScreen?: string;
  currentScreenPodcastUrl?: string;
};

export type PodcastDetailParams = {
  item?: DiscoverItem;
  /** Replaces `item`: the episode's id or audio URL. */
  podcastId?: string;
  /** Opens the player immediately. */
  autoPlay?: boolean;
  /** Analytics source. */
  previousComponent?: string;
};

export type DiscoverCategoryParams = {
  /** Shown in the header. */
  title?: string;
  /** The category's name for analytics. */
  categoryTitle?: string;
  categoryId?: string;
  items?: readonly DiscoverItem[];
  /** Analytics source. */
  previousScreen?: string;
};

export type WebBrowserParams = {
  url?: string;
  /** Shown in the header until the web page's own title is known. */
  title?: string;
  /** Shows a Close button instead of the Back button. */
  showCloseButton?: boolean;
  /** Going back also leaves the settings screen below. */
  fromDrawer?: boolean;
  /** The article on the page. If set, its reading progress is reported to the feed service's analytics. */
  item?: { id?: string };
};

export type EditProfileParams = {
  /** The part of the screen to scroll to, for deep links. */
  section?: 'medications' | 'msType' | 'msYears' | 'question' | 'public';
  focusDisplayName?: boolean;
  /** Index of the photo that was being picked when Android killed the app. */
  photoSlot?: number;
};

export type SettingsParams = {
  headerTitle?: string;
  /** The legal page to open, for deep links. */
  page?: 'privacyPolicy' | 'termsOfUse';
};

/** A member as the author of a post or comment, or as the other member in a chat. */
export type ModeratedMember = {
  id?: string;
  data?: { name?: string };
  displayName?: string;
  name?: string;
};

/** Parameters of the screens that report, support, block or hide a member. */
export type ModerationRouteParams = {
  userToReport?: ModeratedMember;
  userToSupport?: ModeratedMember;
  userToBlock?: ModeratedMember;
  userToHide?: ModeratedMember;
  /** Text of the post or comment in question. */
  message?: string;
  messageId?: string;
  /** Epoch milliseconds. */
  messageCreatedAt?: number;
  /** The feed that contains the post or comment. */
  channelId?: string | null;
  channelName?: string | null;
  /** Where the signed-in member saw the other member: "group", "feed" or "one-to-one". */
  channelType?: string;
  /** The selected reason for a report. */
  reportCode?: string;
  /** The report also blocks the member. */
  shouldBlock?: boolean;
};

/** The member to show: a record that is already loaded, or their id. */
export type ProfileParams = {
  user?: Partial<MemberProfile>;
  userId?: string;
  /** Shows a button to say hello. */
  showMessageButton?: boolean;
  /** The screens that led here, oldest first. */
  previousComponents?: string[];
  /** Analytics source, unless `previousComponents` implies it. */
  from?: string | null;
};

/** A post. From a deep link, only its id is known. */
type PartialPost = Partial<FeedActivity> & { id?: string };

/** A group. From a post, only its id and name are known. */
export type PartialGroup = Partial<GroupRecord> & Pick<GroupRecord, 'id' | 'name'>;

export type GroupFeedParams = {
  group?: PartialGroup;
  /** Scrolls to this post. */
  activityId?: string | null;
  /** Scrolls to this post, for deep links and pushes. "pinned" means the group's pinned post. */
  deeplinkActivityId?: string | null;
  /** Also opens the thread of `deeplinkActivityId`. Deep links pass a string: any non-empty one counts as true. */
  openThread?: boolean | string;
  /** The post that a push is about. If it contains a comment, the thread opens at that comment. */
  activity?: FeedActivity;
  /** Passed to the feed service as the option `refresh`. */
  feedForceRefresh?: boolean;
  isFromNotifications?: boolean;
  /** For analytics: whether the post that the member came from is pinned as live. */
  isLive?: boolean;
  /** Analytics source. */
  previousScreen?: string;
  /** Identifies the group after a browser reload, which drops object parameters. */
  groupId?: string;
};

export type GroupThreadParams = {
  activity?: PartialPost;
  /** Scrolls to this comment. With `commentLevel2Id`, scrolls to that reply to the comment. */
  commentId?: string | null;
  commentLevel2Id?: string | null;
  /** The reply to scroll to, or a reaction to that reply. In a reaction, `grandParent` is the comment's id. */
  secondLevelReaction?: (FeedReaction & { grandParent?: string }) | null;
  /** Starts a reply to this member. */
  replyTo?: FeedUser | false | null;
  feedId?: string;
  feedName?: string;
  /** Decides who may comment. By default, the type of the group `feedId`. */
  groupType?: string;
  /** "home" shows the group's name above the post. */
  homeOrForum?: 'home' | 'forum';
  /** Opens the thread at its end. */
  autoScrollToBottom?: boolean;
  isFromNotifications?: boolean;
  /** Analytics source. */
  previousScreen?: string;
  title?: string;
  /** Identifies the post after a browser reload, which drops object parameters. */
  postId?: string;
};

export type ReactionsListParams = {
  /** The post or comment whose likes are listed. */
  activity: FeedActivity | FeedReaction;
  /** The screens that led here. */
  previousComponents?: string[];
};

export type PostToGroupParams = {
  /** The group to post in. If missing, the member selects one. */
  selectedGroup?: PartialGroup | null;
  text?: string;
  /** Edits the text of the post `activityId`. */
  isEditing?: boolean;
  activityId?: string;
  /** Called with the edited post. */
  onEdit?: (activity: FeedActivity) => void;
  /** Opens the photo options immediately. */
  showImageOptions?: boolean;
};

/** Identifies a conversation: by its URL, the other member, or both. */
export type ChatParams = {
  channelUrl?: string;
  /** Part of the data of a push. Not needed to open the conversation. */
  channelName?: string;
  /** From a push, only the id is known. */
  chatUser?: Partial<MemberProfile>;
  /** The other member's id. Unlike `chatUser`, it is kept in the browser's URL. */
  userId?: string;
  /** Shown in the header until the member's profile has loaded. */
  title?: string;
  /** The screens that led here, oldest first. */
  previousComponents?: string[];
  /** Loads today's match first: a push about a new match doesn't say who it is. */
  loadTodaysMatchUser?: boolean;
};

export type SearchParams = {
  /** The selected tab: 0 for forums, 1 for members, 2 for articles and podcasts. */
  initialIndex?: number;
  /** Analytics source. */
  from?: string;
  /** The group whose posts are listed first. */
  groupFeedId?: string;
};
