import type { BaseData, TokenData, UserResponseObject } from 'quorvane-mendra-core';
import type { DiscoverItem } from '@/lib/discoverItems';
import type { ChatMessage, GroupChannel, ThreadPost } from './chat/types';
import type { CommunityUsersPage, GroupRecord, OnlineUsersPage, Pin } from './community/types';
import type { DiscoverCategory, DiscoverFeedSection, PlayedPodcast } from './discover/types';
import type { SavedState } from './types';
import type { SettingName } from './user/settings';
import type {
  BasicProfile,
  ChatGroupActivity,
  Diagnosis,
  EmailAndPassword,
  IcebreakerQuestion,
  LoginData,
  MatchedMember,
  MatchHistoryEntry,
  MentionRecord,
  MentionsPage,
  ProfileEdits,
  SocialProfile,
  UserFields,
  UserSettings,
  UserState,
} from './user/types';
import type { FeedSort, MatchStatus, WhatsNewPopup } from './util/types';

/**
 * All action types. Each value equals its key, except for the action that restores the saved slices. Whether it is called "set" or
 * "update", an action only changes the store: requests are sent by action creators. Unless a comment says otherwise, "notification"
 * stands for a mention of the signed-in member, and "message" for a whole conversation.
 */
export const actionTypes = {
  // The signed-in member
  ADD_RECENT_SEARCH: 'ADD_RECENT_SEARCH',
  CLEAR_NOTIFICATIONS: 'CLEAR_NOTIFICATIONS', // also resets the badge in the header
  CLEAR_RECENT_SEARCHES: 'CLEAR_RECENT_SEARCHES',
  CLEAR_UNREAD_NOTIFICATIONS_COUNT: 'CLEAR_UNREAD_NOTIFICATIONS_COUNT', // only resets the badge: the mentions stay unread
  SET_ALL_NOTIFICATION_READ: 'SET_ALL_NOTIFICATION_READ',
  SET_USER_LOGGED_IN: 'SET_USER_LOGGED_IN',
  SET_OAUTH_PROVIDER: 'SET_OAUTH_PROVIDER',
  TOGGLE_NEWSLETTER_OPT_IN: 'TOGGLE_NEWSLETTER_OPT_IN',
  SET_LOGIN_DATA: 'SET_LOGIN_DATA', // option lists from the back end, stored as `user.auth`
  SET_SHOW_ADS: 'SET_SHOW_ADS',
  SET_USER_EMAIL_AND_PASSWORD: 'SET_USER_EMAIL_AND_PASSWORD',
  SET_USER_PROFILE: 'SET_USER_PROFILE', // merges any fields into the member's record
  SET_USER_QV_PROFILE: 'SET_USER_QV_PROFILE', // the member's profile as received from the back end
  SET_USER_FACEBOOK_PROFILE: 'SET_USER_FACEBOOK_PROFILE', // only the id and email address of the Facebook account
  SET_USER_GOOGLE_PROFILE: 'SET_USER_GOOGLE_PROFILE', // only the id and email address of the Google account
  SET_USER_BASIC_PROFILE: 'SET_USER_BASIC_PROFILE', // name, gender, birth date, photos, location and email address
  SET_USER_DIAGNOSIS: 'SET_USER_DIAGNOSIS',
  RESET_USER_DATA: 'RESET_USER_DATA', // only clears medications, topics and personality type
  SET_USER_MEDICATIONS: 'SET_USER_MEDICATIONS',
  SET_USER_NOTIFICATIONS: 'SET_USER_NOTIFICATIONS', // appends a page of mentions
  SET_USER_NOTIFICATION_UNREAD_COUNT: 'SET_USER_NOTIFICATION_UNREAD_COUNT', // the badge in the header
  SET_USER_SYMPTOMS: 'SET_USER_SYMPTOMS',
  SET_USER_ICEBREAKER_QUESTION: 'SET_USER_ICEBREAKER_QUESTION', // the question that the member has chosen for their profile
  SET_USER_MESSAGES: 'SET_USER_MESSAGES', // the list of conversations
  SET_USER_INITIAL_MESSAGE_COUNT: 'SET_USER_INITIAL_MESSAGE_COUNT', // number of conversations when the list was first loaded
  SET_USER_MATCH_HISTORY: 'SET_USER_MATCH_HISTORY', // leaves out matches that have expired or have a conversation
  REFRESH_USER_MATCH_HISTORY: 'REFRESH_USER_MATCH_HISTORY', // removes matches that have expired or have a conversation by now
  SET_USER_SETTINGS: 'SET_USER_SETTINGS', // merges any number of settings
  UPDATE_USER_SETTING: 'UPDATE_USER_SETTING', // changes a single setting
  SET_USER_DEVICE_TOKEN: 'SET_USER_DEVICE_TOKEN', // push token
  SET_USER_APNS_TOKEN: 'SET_USER_APNS_TOKEN', // token for Apple's push service
  SET_USER_ACCESS_TOKEN: 'SET_USER_ACCESS_TOKEN', // token for the legacy service, used for the core service as well
  SET_USER_CORE_TOKEN_DATA: 'SET_USER_CORE_TOKEN_DATA', // tokens for the core service, with their expiration times
  SET_USER_SENDBIRD_TOKEN: 'SET_USER_SENDBIRD_TOKEN', // token for the chat service
  SET_MESSAGE_READ: 'SET_MESSAGE_READ', // toggles `readUnreadMessage`, which only sample data of sister apps has
  DELETE_MESSAGE: 'DELETE_MESSAGE', // removes a whole conversation from the list
  DELETE_NOTIFICATION: 'DELETE_NOTIFICATION',
  SET_AUTO_LOGGED_IN: 'SET_AUTO_LOGGED_IN', // whether the app has restored the session at start-up
  SET_USER_MORE_INFO: 'SET_USER_MORE_INFO', // does the same as SET_USER_PROFILE
  SET_SHOW_MORE_INFO_BUTTON: 'SET_SHOW_MORE_INFO_BUTTON', // "more info" is a questionnaire with optional profile questions
  SET_LAST_MESSAGE_FOR_CHANNEL: 'SET_LAST_MESSAGE_FOR_CHANNEL', // stores a conversation's newest chat message
  UPDATE_NOTIFICATION_STATUS: 'UPDATE_NOTIFICATION_STATUS', // marks a mention as read or unread
  SET_USER_CHAT_GROUP_ACTIVITIES: 'SET_USER_CHAT_GROUP_ACTIVITIES', // the member's last visits to groups

  // Groups and lists of other members
  RESET_COMMUNITY_DATA: 'RESET_COMMUNITY_DATA', // only clears the dates set by SET_TODAYS_MESSAGE_BANNER_DATE
  SET_ONLINE_USERS: 'SET_ONLINE_USERS', // appends a page
  SET_COMMUNITY_USERS: 'SET_COMMUNITY_USERS', // appends a page to the list of all members
  SET_FEED_COMMUNITY_MEMBERS: 'SET_FEED_COMMUNITY_MEMBERS', // replaces the members shown in the home feed
  SET_GROUPS: 'SET_GROUPS',
  SET_TODAYS_MESSAGE_BANNER_DATE: 'SET_TODAYS_MESSAGE_BANNER_DATE', // when each group last showed the banner above today's posts
  CLEAR_ONLINE_USERS: 'CLEAR_ONLINE_USERS', // clears both paged lists: members online, and all members
  REMOVE_USER_FROM_MEMBER_LISTS: 'REMOVE_USER_FROM_MEMBER_LISTS',
  UPDATE_USER_MATCH_DATA: 'UPDATE_USER_MATCH_DATA', // whether another member is a match, or has sent or received a match request
  PIN_ACTIVITY: 'PIN_ACTIVITY', // stores which post is pinned in a group
  UNPIN_ACTIVITY: 'UNPIN_ACTIVITY',

  // Chat and thread on screen, and today's match
  SET_CURRENT_CHAT_CHANNEL: 'SET_CURRENT_CHAT_CHANNEL', // the open conversation
  SET_CURRENT_THREAD: 'SET_CURRENT_THREAD', // the post whose comments are open
  SET_TODAYS_MATCH: 'SET_TODAYS_MATCH',
  // Like SET_CURRENT_CHAT_CHANNEL. Not dispatched by this app, which has no placeholder for today's match.
  SET_CHAT_CHANNEL_AND_MATCH_PLACEHOLDER: 'SET_CHAT_CHANNEL_AND_MATCH_PLACEHOLDER',
  SET_SENDBIRD_CONNECTION_STATUS: 'SET_SENDBIRD_CONNECTION_STATUS', // whether the chat service is connected

  // Articles and podcasts
  SET_DISCOVER_NEWSFEED: 'SET_DISCOVER_NEWSFEED', // all articles, by category
  SET_PODCASTS: 'SET_PODCASTS',
  SET_DISCOVER_CATEGORY_NEWSFEED: 'SET_DISCOVER_CATEGORY_NEWSFEED', // the articles of one category
  SET_DISCOVER_CATEGORY_LIST: 'SET_DISCOVER_CATEGORY_LIST',
  UPDATE_PODCAST_PLAYBACK_INFO: 'UPDATE_PODCAST_PLAYBACK_INFO', // stores the podcast played last, and its playback position

  // Everything else
  PERSIST_REHYDRATE: 'persist/REHYDRATE', // restores the slices that are saved on the device
  INCREMENT_AD_TRACKING_MODAL_COUNTER: 'INCREMENT_AD_TRACKING_MODAL_COUNTER', // counts page changes, see `UtilState`
  SET_AD_TRACKING_SEEN: 'SET_AD_TRACKING_SEEN', // the ad tracking prompt was shown
  SET_INITIAL_DEEP_LINK: 'SET_INITIAL_DEEP_LINK', // only used to clear the link: nothing in this app sets one
  SET_INITIAL_PUSH_NOTIFICATION: 'SET_INITIAL_PUSH_NOTIFICATION', // not dispatched by this app, but kept for its sister apps
  CLEAR_TMP_MORE_INFO: 'CLEAR_TMP_MORE_INFO', // removes all unsaved answers of questionnaires
  SET_SHOW_GROUPS_BADGE: 'SET_SHOW_GROUPS_BADGE', // the forums tab's badge for new posts
  SET_TMP_MORE_INFO: 'SET_TMP_MORE_INFO', // adds unsaved answers of a questionnaire
  SET_TMP_SYMPTOMS: 'SET_TMP_SYMPTOMS', // like SET_TMP_MORE_INFO, for the question about symptoms
  SET_PROFILE_EDITS: 'SET_PROFILE_EDITS', // adds unsaved changes of the profile editor
  FORGET_EDITS: 'FORGET_EDITS', // removes answers and changes that were saved or discarded
  ADD_AD_EXCLUSION_VALUE: 'ADD_AD_EXCLUSION_VALUE', // a sponsor whose messages the member has hidden
  SET_WHATS_NEW_POPUP_SEEN: 'SET_WHATS_NEW_POPUP_SEEN',
  SET_IS_FIRST_TIME_REGISTERED_USER: 'SET_IS_FIRST_TIME_REGISTERED_USER', // true from the sign-up until the groups are first loaded
  SET_MATCH_STATUS: 'SET_MATCH_STATUS', // whether the member gets daily matches, as last reported to analytics
  SET_PERSONALIZED_FEED_SETTING: 'SET_PERSONALIZED_FEED_SETTING',
  SET_FORUM_FEED_SORT: 'SET_FORUM_FEED_SORT',
  SET_HOME_FEED_SORT: 'SET_HOME_FEED_SORT',

  USER_LOGOUT: 'USER_LOGOUT', // resets all slices

  // Kept for sister apps, which share this code. No reducer of this app handles these actions, so dispatching them changes nothing.
  SET_USER_MUTUAL_INTERESTS: 'SET_USER_MUTUAL_INTERESTS',
  CLEAR_AD_COUNTERS: 'CLEAR_AD_COUNTERS',
  INCREMENT_COMMUNITY_AD_COUNT: 'INCREMENT_COMMUNITY_AD_COUNT',
  INCREMENT_PROFILE_AD_COUNT: 'INCREMENT_PROFILE_AD_COUNT',
  LOGIN_WITH_EMAIL: 'LOGIN_WITH_EMAIL',
  SET_HINTS_SEEN: 'SET_HINTS_SEEN',
  SET_NATIVE_PUSH_PERMISSION: 'SET_NATIVE_PUSH_PERMISSION',
  SET_OS_CONTROLS_THEME: 'SET_OS_CONTROLS_THEME',
  SET_PHONE_VERIFICATION_ID: 'SET_PHONE_VERIFICATION_ID',
  SET_THEME: 'SET_THEME', // this app's theme is in `ThemeProvider`
} as const;

type ActionType = (typeof actionTypes)[keyof typeof actionTypes];

/** Fields of the actions besides `type`. Actions that aren't listed have none. */
type Payloads = {
  ADD_RECENT_SEARCH: { search: string };
  SET_OAUTH_PROVIDER: { data: string };
  SET_LOGIN_DATA: { data: Partial<BaseData> };
  SET_SHOW_ADS: { data: boolean };
  SET_USER_EMAIL_AND_PASSWORD: { data: EmailAndPassword };
  SET_USER_PROFILE: { data: UserFields };
  SET_USER_QV_PROFILE: {
    data: UserResponseObject;
    matchStatus: MatchStatus;
    hasPushPermission: boolean;
  };
  SET_USER_FACEBOOK_PROFILE: { data: SocialProfile };
  SET_USER_GOOGLE_PROFILE: { data: SocialProfile };
  SET_USER_BASIC_PROFILE: { data: BasicProfile };
  SET_USER_DIAGNOSIS: { data: Diagnosis };
  SET_USER_MEDICATIONS: { data: Pick<UserState, 'selectedMedications'> };
  SET_USER_NOTIFICATIONS: { data: MentionsPage };
  SET_USER_NOTIFICATION_UNREAD_COUNT: { data: number };
  SET_USER_SYMPTOMS: { data: Pick<UserState, 'selectedSymptoms'> };
  SET_USER_ICEBREAKER_QUESTION: { data: IcebreakerQuestion };
  SET_USER_MESSAGES: { data: GroupChannel[] };
  SET_USER_INITIAL_MESSAGE_COUNT: { data: number | null };
  SET_USER_MATCH_HISTORY: { data?: MatchHistoryEntry[] };
  SET_USER_SETTINGS: { data: Partial<UserSettings> };
  UPDATE_USER_SETTING: { data: { setting: SettingName; value: boolean } };
  SET_USER_DEVICE_TOKEN: { data: string };
  SET_USER_APNS_TOKEN: { data: string };
  SET_USER_ACCESS_TOKEN: { data: string };
  SET_USER_CORE_TOKEN_DATA: { data: TokenData };
  SET_USER_SENDBIRD_TOKEN: { data: string };
  SET_MESSAGE_READ: { data: GroupChannel['messageId'] };
  DELETE_MESSAGE: { data: GroupChannel };
  DELETE_NOTIFICATION: { data: MentionRecord };
  SET_AUTO_LOGGED_IN: { data: boolean };
  SET_USER_MORE_INFO: { data: UserFields };
  SET_SHOW_MORE_INFO_BUTTON: { data: boolean };
  SET_LAST_MESSAGE_FOR_CHANNEL: {
    data: { channel?: GroupChannel | null; lastMessage?: ChatMessage | null };
  };
  UPDATE_NOTIFICATION_STATUS: { data: MentionRecord };
  SET_USER_CHAT_GROUP_ACTIVITIES: { data: ChatGroupActivity[] };

  // `authData` contains the option lists from `user.auth`, not credentials.
  SET_ONLINE_USERS: { data: OnlineUsersPage; authData: LoginData };
  SET_COMMUNITY_USERS: { data: CommunityUsersPage; authData: LoginData };
  SET_FEED_COMMUNITY_MEMBERS: { data: CommunityUsersPage; authData: LoginData };
  SET_GROUPS: { data: GroupRecord[] };
  SET_TODAYS_MESSAGE_BANNER_DATE: { data: Record<string, string> }; // days by group id
  REMOVE_USER_FROM_MEMBER_LISTS: { userId: string };
  UPDATE_USER_MATCH_DATA: {
    userId: string;
    matchRequestSent: boolean;
    matchRequestReceived: boolean;
    isMatch: boolean;
  };
  PIN_ACTIVITY: { payload: Pin };
  UNPIN_ACTIVITY: { payload: Pin };

  SET_CURRENT_CHAT_CHANNEL: { data: GroupChannel | '' | null };
  SET_CURRENT_THREAD: { data: ThreadPost | null };
  SET_TODAYS_MATCH: { data: MatchedMember | null };
  SET_CHAT_CHANNEL_AND_MATCH_PLACEHOLDER: {
    data: { channel: GroupChannel | '' | null; showTodaysMatchPlaceholder: boolean };
  };
  SET_SENDBIRD_CONNECTION_STATUS: { data: boolean };

  // `user` is the signed-in member, whose diagnosis is added to the links of articles.
  SET_DISCOVER_NEWSFEED: { data: DiscoverFeedSection[]; user: UserState };
  SET_PODCASTS: { data: DiscoverFeedSection[]; user: UserState };
  SET_DISCOVER_CATEGORY_NEWSFEED: { data: DiscoverItem[] };
  SET_DISCOVER_CATEGORY_LIST: { data: DiscoverCategory[] };
  UPDATE_PODCAST_PLAYBACK_INFO: { data: PlayedPodcast };

  'persist/REHYDRATE': { payload: SavedState };
  SET_INITIAL_DEEP_LINK: { data: string };
  SET_INITIAL_PUSH_NOTIFICATION: { data: object | null };
  SET_SHOW_GROUPS_BADGE: { data: boolean };
  SET_TMP_MORE_INFO: { data: ProfileEdits };
  SET_PROFILE_EDITS: { data: ProfileEdits };
  FORGET_EDITS: { data: ProfileEdits };
  SET_TMP_SYMPTOMS: { data: Pick<UserState, 'selectedSymptoms'> };
  ADD_AD_EXCLUSION_VALUE: { data: string };
  SET_WHATS_NEW_POPUP_SEEN: { data: WhatsNewPopup };
  SET_IS_FIRST_TIME_REGISTERED_USER: { data: boolean };
  SET_MATCH_STATUS: { data: MatchStatus };
  SET_PERSONALIZED_FEED_SETTING: { data: boolean };
  SET_FORUM_FEED_SORT: { data: FeedSort };
  SET_HOME_FEED_SORT: { data: FeedSort };

  SET_USER_MUTUAL_INTERESTS: { data: unknown[] };
};

export type Action = {
  [Type in ActionType]: { type: Type } & (Type extends keyof Payloads ? Payloads[Type] : unknown);
}[ActionType];
