/** Link targets. The part before the first "/" must have an entry in the table of `services/links/linkTargets`. */
const links = {
  ABOUT_ME_MODAL: 'aboutMe',
  APP_REVIEW: 'appreview',
  CHATS: 'chats',
  CHAT_SCREEN_FROM_PUSH: 'chatScreenFromPush',
  COMMUNITY_SCREEN: 'communityScreen',
  DELETE_SPONSORED_MESSAGE: 'deleteSponsoredMessage',
  DISCOVER: 'discover',
  EDIT_PROFILE: 'yourProfileEdit',
  EDIT_PROFILE_MEDICATIONS: 'yourProfileEdit/medications',
  EDIT_PROFILE_MSTYPE: 'yourProfileEdit/msType',
  EDIT_PROFILE_MSYEARS: 'yourProfileEdit/msYears',
  EDIT_PROFILE_QUESTION: 'yourProfileEdit/question',
  EDIT_PROFILE_WHO_KNOWS: 'yourProfileEdit/public',
  GET_CHATS: 'getChats',
  GET_GROUPS: 'getGroups',
  GO_BACK: 'goBack',
  GROUPS: 'groups',
  GROUP_CHAT_CHANNEL: 'groupChatChannel',
  GROUP_NOTIFICATIONS: 'groupNotifications',
  HOME_FEED: 'homeFeed',
  MENTIONS: 'mentions',
  PODCASTS: 'podcasts',
  PROFILE: 'profile',
  PROFILE_MORE_INFO_RELATIONSHIP: 'yourProfileMoreInfo/relationship',
  SETTINGS: 'settings',
  SETTINGS_PRIVACY_POLICY: 'settings/privacyPolicy',
  SETTINGS_TERMS_OF_USE: 'settings/termsOfUse',
  SHOW_ALL_PODCASTS_SCREEN: 'allPodcasts',
  SHOW_PODCAST_DETAIL: 'SHOW_PODCAST_DETAIL',
  THREAD: 'thread',
  TODAYS_MATCH: 'todaysMatch',
  YOUR_PROFILE: 'yourProfile',
} as const;

/** Other events on the same event bus, and fixed parts of links. */
const otherEvents = {
  AUTHENTICATE_FACEBOOK: 'authenticateFacebook',
  BOTTOM_TAB_SELECTED: 'bottomTabSelected',
  /** Emitted before `BOTTOM_TAB_SELECTED` if the home tab was focused. */
  BOTTOM_TAB_ROOT_SELECTED: 'bottomTabRootSelected',
  HOME_TAB_SELECTED: 'homeTabSelected',
  GROUPS_TAB_SELECTED: 'groupsTabSelected',
  MEMBERS_TAB_SELECTED: 'membersTabSelected',
  MESSAGES_TAB_SELECTED: 'messagesTabSelected',
  DISCOVER_TAB_SELECTED: 'discoverTabSelected',
  EMAIL_DIGEST_FROM: 'email-digest',
  EMAIL_WELCOME_FROM: 'email-welcome',
  GROUP_CHAT_FROM_BLOCK: 'groupChatFromBlock',
  GROUP_CHAT_FROM_REPORT: 'groupChatFromReport',
  IN_APP_BROWSER_PREFIX: 'browser?',
  IN_APP_BROWSER_PUSH_PREFIX: 'pushBrowser?',
  NAVBAR_PODCAST_PLAYER_BUTTON_PRESSED: 'NAVBAR_PODCAST_PLAYER_BUTTON_PRESSED',
  NEW_MATCH_NOTIFICATION_RECEIVED: 'NEW_MATCH_NOTIFICATION_RECEIVED',
  REFRESH_TODAYS_MATCH: 'refreshTodaysMatch',
  REFRESH_YOUR_PROFILE: 'refreshYourProfile',
  SIGN_IN: 'signIn',
  /** Does the same as `SIGN_IN`. */
  SIGN_IN_ANIMATED_POP: 'signInAnimatedPop',
  UPDATE_PODCAST_PLAYBACK_INFO: 'UPDATE_PODCAST_PLAYBACK_INFO',
} as const;

/**
 * Both parts are spread into one flat object, so a key present in both would silently take its
 * value from `otherEvents`. Keep the values distinct too: two names with the same string would be
 * one event on the bus.
 */
export const appEvents = { ...links, ...otherEvents };

/**
 * Distributes over a union, so each link is cut separately. `Target` stops at the first "/":
 * 'yourProfileEdit/msType' gives 'yourProfileEdit', while 'goBack' has no slash and stays whole.
 */
type FirstSegment<Link> = Link extends `${infer Target}/${string}` ? Target : Link;
/**
 * Built from `links` alone, so names in `otherEvents` aren't targets. Links with the same first
 * part collapse into one member: 'settings', 'settings/privacyPolicy' and 'settings/termsOfUse'
 * all give 'settings'. 'yourProfileMoreInfo' is a target although it only occurs with a suffix.
 * This depends on `as const` above; without it the values would widen to `string`, and so would
 * this type.
 */
export type LinkTarget = FirstSegment<(typeof links)[keyof typeof links]>;
