/*
 * Holds the strings for analytics and the error tracker, and ties many of them to the details that
 * an event carries. `event<Details>(name)` links a name to a type from `eventDetails` or to one
 * written in place, while plain strings serve as screen names, breadcrumbs, property names and
 * property values. The strings are first collected in `eventNames`, because the lists in the
 * exported `analyticsEvents` refer to them, and an object literal can't refer to itself while it
 * is being built. Both lists are widened to `readonly string[]`, so that `includes` accepts any
 * string and not just the listed literals.
 */
import {
  event,
  type MemberActionDetails,
  type AdSlot,
  type ArticleView,
  type ChatPush,
  type Failure,
  type FeedItem,
  type OptionalBoolean,
  type From,
  type OptionalString,
  type Trigger,
  type PostDetails,
} from './eventDetails';

export type { MemberActionDetails, AdSlot, AnyEvent, DetailsOf, EventName } from './eventDetails';

/**
 * `as const` keeps the literal type of each plain string, which would otherwise widen to `string`.
 * Look strings up by key and don't derive one from the other: `PERSONALITY_TRAITS` is
 * 'Onboarding:AboutMe:Viewed', and the member filter events end in 'Search' for age but in
 * 'Searched' for location. Values aren't unique either: 'Push' stands under both `FROM` and
 * `DISCOVER.FROM`, so a value doesn't tell which key it came from. Strings with `%1$s` are
 * templates: filled with 'x', 'Groups:Thread:Viewed:%1$s' becomes 'Groups:Thread:Viewed:x'.
 */
const eventNames = {
  // Screens
  BIRTH_DATE_SCREEN: 'Birthdate Screen',
  CAREGIVER_SCREEN: 'Caregiver screen',
  CAREGIVER_SUCCESS_SCREEN: 'Caregiver success screen',
  CHAT_SCREEN: 'Chat Message Screen',
  DISCOVER_SCREEN: 'Discover Screen',
  DISEASE_CONDITION_SCREEN: 'Disease type screen',
  EDIT_PROFILE_SCREEN: 'Edit Screen',
  FEEDBACK: 'Feedback',
  FOLLOW_ON_FACEBOOK: 'Follow on Facebook',
  FOLLOW_ON_TWITTER: 'Follow on Twitter',
  FORGOT_PASSWORD_SCREEN: 'Forgot Password Entry Screen',
  FORGOT_PASSWORD_SUCCESS_SCREEN: 'Forgot Password Success Screen',
  GENDER_SCREEN: 'Gender Screen',
  GROUPS_LIST_SCREEN: 'Groups List Screen',
  ICEBREAKER_QUESTION_SCREEN: 'Icebreaker Question screen',
  LOCATION_SCREEN: 'Location Screen',
  MEDICATIONS_SCREEN: 'Medications screen',
  MESSAGES_LIST_SCREEN: 'Chat Message List Screen',
  MORE_INFO_CHILDREN: 'More information - children',
  MORE_INFO_MARRIED: 'More information - married',
  MORE_INFO_SYMPTOMS: 'More information - symptoms',
  MORE_INFO_SEVERITY: 'More information - severity',
  MORE_INFO_TRIGGERS: 'More information - triggers',
  MORE_INFO_DIETS: 'More information - diets',
  MORE_INFO_COMORBIDITY: 'More information - comorbidity',
  MORE_INFO_CONDITION_TESTING: 'More information - condition testing',
  MORE_INFO_SUB_DISEASE_TYPE: 'More information - subDiseaseType',
  MORE_INFO_WORK: 'More information - work',
  NAME_SCREEN: 'Name screen',
  PRIVACY_POLICY_SCREEN: 'Privacy Policy Screen',
  PRIVACY_CHOICES_SCREEN: 'Privacy Choices Screen',
  CONSUMER_HEALTH_DATA_PRIVACY_SCREEN: 'Consumer Health Data Privacy Screen',
  PROFILE_PICTURE_COMPLETE_SCREEN: 'Profile Picture Complete',
  PROFILE_PICTURE_SCREEN: 'Profile Picture Screen',
  PROFILE_SCREEN: 'Profile View Screen',
  RATE_THE_APP: 'Rate the app',
  SETTINGS_SCREEN: 'Settings Screen',
  SIGN_IN_SCREEN: 'Sign-in Screen',
  SIGN_UP_SCREEN: 'Sign-up Screen',
  TERMS_OF_USE_SCREEN: 'Terms of Use Screen',
  USERNAME_SCREEN: 'Username Screen',
  WELCOME_SCREEN: 'Onboarding Sign In/Up Screen',
  YEAR_DIAGNOSED_SCREEN: 'Year Diagnosed',
  YOUR_PROFILE_SCREEN: 'Your Profile Screen',
  REQUEST_VERIFICATION: 'Verify Canadian Profile',

  // Breadcrumbs of the error tracker
  BLOCK_USER_SCREEN: 'Block user screen',
  HIDE_USER_SCREEN: 'Hide user screen',
  CHAT_SCREEN_MESSAGE_SENDING: 'User attempt to send a message',
  CHAT_SCREEN_MESSAGE_SENT: 'User successfully sent message',
  CHAT_SCREEN_PHOTO_SENDING: 'User attempted to send a photo',
  CHAT_SCREEN_PHOTO_SENT: 'User successfully sent a photo',
  CONSUMING_PUSH_NOTIFICATION_QUEUE: 'Consuming notification queue',
  GROUP_CHAT_MESSAGE_SENT: 'User sent message in groups',
  GROUP_CHAT_MENTION_SENDING: 'Sending mentions in groups',
  GROUP_CHAT_MENTION_SENT: 'Sent mentions in groups',
  HOME_FEED_VIEWED: 'Home Feed viewed',
  GROUP_THREAD_MESSAGE_SENT: 'User sent message in a thread',
  INAPP_NOTIFICATION_ONPRESS: 'Inapp notification onPress',
  MATCH_REQUEST_ACCEPTED: 'Accepted a match request',
  MATCH_REQUEST_ACCEPTING: 'Accepting a match request',
  MATCH_REQUEST_DECLINED: 'Declined a match request',
  MATCH_REQUEST_DECLINING: 'Declining a match request',
  MATCH_REQUEST_SENDING: 'Sending a match request',
  MATCH_REQUEST_SENT: 'Sent a match request',
  RECONNECTING_USER: 'Reconnecting logged in user',
  REAUTH_FACEBOOK: 'Re-authenticating Facebook user',
  REPORTED_A_USER: 'Reported a user',
  REPORTING_A_USER: 'Reporting a user',
  REPORTING_A_USER_OPTIONS: 'Report a user - options screen',
  SUPPORT_USER_SCREEN: 'Support user screen',
  SUPPORTED_A_USER: 'Supported a user',
  TODAYS_MATCH_SCREEN: "Today's Match Screen",

  // Events
  EMAIL_DIGEST_POST: event<{ Property: OptionalString }>('EmailDigestPost'),
  ACCOUNT_DELETED: event('Account Deleted'),
  DISPLAY_NAME_ERROR: event<{ Type: unknown }>('DisplayName:Error'),
  ELEMENT_CLICKED: event<{
    /**
     * Any string compiles here. `ELEMENT_TYPES` below holds the shared value 'Button'; using it
     * instead of a new literal keeps clicks on buttons under one spelling.
     */
    ElementType: string;
    /**
     * The key has no `?`, so a caller has to name it even when the location is unknown.
     * `ELEMENT_LOCATIONS` holds a shared value for it, 'Members Tab'.
     */
    Location: OptionalString;
    Text: string;
    /**
     * Unlike `Location`, this may be left out altogether, so existing callers compile without it.
     */
    System?: string;
  }>('Element:Clicked'),
  APP_LOADED: event('App:Loaded'),

  // Properties
  MFA_AUTH: 'MFAAuthenticated',
  PUSH_OPT_IN_USER_PROPERTY: 'Push:OptIn',
  OS_PUSH_STATUS: event<{ Status: boolean }>('OS:PushStatus'),
  MATCH_STATUS: event<{ Status: string }>('QVMatch:Status'),
  SESSION_SOURCE: 'Session:Source',
  PUSH_TYPE: 'Push:Type',

  // Other strings
  MIXPANEL_QV_ERROR_TRACKER_PREFIX: 'MP:',
  NATIVE: 'Native',

  // By area: events, the values of their properties, and where a screen was opened from
  SETTINGS: {
    PROFILE_VISIBLE: event<{ Status: unknown }>('Settings:ProfileVisible'),
    SOCIAL: event<{ type: string }>('Settings:Social:Tapped'),
    NOTIFICATIONS: {
      MESSAGE: event<{ Status: unknown }>('Settings:Notifications:Messages'),
      NEWS: event<{ Status: unknown }>('Settings:Notifications:News'),
      GROUPS: event<{ Status: unknown }>('Settings:Notifications:Groups'),
    },
    TYPE: {
      FACEBOOK: 'Facebook',
      TWITTER: 'Twitter',
      APP_RATING: 'AppRating',
    },
    VIEWED: event('SettingsScreen:Viewed'),
  },
  ONBOARDING: {
    WELCOME_SCREEN_VIEWED: event<{
      /**
       * Written in lower case, whereas `DISEASE_TYPE_SELECTED` below has `Action`. Property names
       * are case-sensitive, so these are two different properties, and changing the case of one
       * would start a new property.
       */
      action: string;
      /**
       * This flag and the next two are independent and optional. The type accepts none of them,
       * one or several: `{ action: 'x' }` compiles, and so does an object with all three set to
       * true. A caller that means exactly one screen has to see to that itself.
       */
      screenOne?: boolean;
      screenTwo?: boolean;
      screenThree?: boolean;
    }>('WelcomeScreen:Viewed'),
    CAREGIVER: event<From>('Onboarding:Caregiver:Viewed'),
    CAREGIVER_SUCCESS: event<From>('Onboarding:CaregiverSuccess:Viewed'),
    DISEASE_TYPE: event<{ from?: OptionalString }>('Onboarding:DiseaseType:Viewed'),
    DISEASE_TYPE_SELECTED: event<{ Action: string }>('Onboarding:DiseaseType:Selected'),
    DIAGNOSIS_YEAR: event<{ from?: OptionalString }>('Onboarding:DiagnosisYear:Viewed'),
    MEDICATIONS: event<{ from?: OptionalString }>('Onboarding:Medications:Viewed'),
    LOCATION: event<{ from?: OptionalString }>('Onboarding:Location:Viewed'),
    GENDER: event<{ from?: OptionalString }>('Onboarding:Gender:Viewed'),
    BIRTHDATE: event<{ from?: OptionalString }>('Onboarding:Birthdate:Viewed'),
    PROFILE_PIC: event<{ from?: OptionalString }>('Onboarding:ProfilePic:Viewed'),
    FULL_NAME: event<{ from?: OptionalString }>('Onboarding:FullName:Viewed'),
    USERNAME: event<From>('Onboarding:Username:Viewed'),
    ICEBREAKER: event<{ from?: OptionalString }>('Onboarding:Icebreaker:Viewed'),
    ACCOUNT_CREATION: event<From>('Onboarding:AccountCreation:Viewed'),
    ACCOUNT_CREATION_COMPLETE: event<{ Type: string; Newsletter: string }>(
      'Onboarding:AccountCreation:Complete',
    ),
    PATHOLOGY: event<{ from?: OptionalString }>('Onboarding:Pathology:Viewed'),
    TREATMENT_STATUS: event<{ from?: OptionalString }>('Onboarding:TreatmentStatus:Viewed'),
    MENOPAUSE_STATUS: event<{ from?: OptionalString }>('Onboarding:Menopause:Viewed'),
    PERSONALITY_TRAITS: event<{ from?: OptionalString }>('Onboarding:AboutMe:Viewed'),
    TOPICS_INTERESTED_IN: event<{ from?: OptionalString }>('Onboarding:Topics:Viewed'),
    PROFILE_PIC_ACTION: event<{ action: string }>('Onboarding:ProfilePic:Action'),
    PROFILE_PIC_ADDED: event<{ from?: OptionalString }>('Onboarding:ProfilePic:Added'),
    VERIFICATION_CODE_VIEWED: event<From>('PhnVerify:Code:Viewed'),
    VERIFICATION_CODE_ENTERED: event('PhnVerify:Code:Entered'),
    VERIFICATION_ERROR: event<{ Type: string | number }>('PhnVerify:Error'),
    VERIFICATION_PHONE_ENTERED: event('PhnVerify:Phone:Entered'),
    VERIFICATION_RESEND_CODE_TAPPED: event('PhnVerify:ResendCode:Tapped'),
    VERIFICATION_WELCOME_VIEWED: event<From>('PhnVerify:Welcome:Viewed'),
  },
  ERROR_TYPES: {
    ACCOUNT_EXISTS: 'AccountExists',
    BLACKLISTED_USER: 'BlacklistedUser',
    BLANK_PHONE: 'BlankPhone',
    INVALID_CODE: 'InvalidCode',
    PASSCODE_NOT_SENT: 'PasscodeNotSent',
    VOIP_NUMBER: 'voip',
    DISPLAY_NAME: {
      ALREADY_TAKEN: 'AlreadyTaken',
      CHARACTER_ERROR: 'CharacterError',
      FREQUENT_NAME_CHANGE: 'FrequentNameChange',
    },
  },
  FEED: {
    ANNOUNCEMENT_CARD_TAPPED: event<{ cardID: OptionalString }>('AnnouncementCard:Tapped'),
    CLICKED: event<FeedItem & { clickType: OptionalString; sortOrder: OptionalString }>(
      'Feed:Click',
    ),
    COMPONENT_VIEWED: event<FeedItem>('Feed:Component:View'),
    POST_TO_FEED_COMPLETE: event<{ GroupType: OptionalString }>('PostToFeed:PostComplete'),
    SCROLLED: event<{ ComponentsViewed: number }>('Feed:Scrolled'),
    VIEWED: event<{ sortOrder: string }>('Feed:Viewed'),
    POST_TAPPED: event<{ location: string; isGuide: boolean } | { question: unknown }>(
      'Post:Tapped',
    ),
  },
  FROM: {
    ANNOUNCEMENT: 'Announcement',
    BOOKMARKS: 'Bookmarks',
    DISCOVER: 'Discover',
    EMAIL_DIGEST: 'Email Digest',
    EMAIL_WELCOME: 'Welcome Email',
    FEED: 'Feed',
    GROUP: 'Group',
    GROUP_HOME: 'GroupHome',
    MEMBERS: 'Members',
    NOTIFICATIONS: 'Notifications',
    PUSH: 'Push',
    SEARCH: 'Search',
  },
  PODCASTS: {
    ALL_PODCASTS_VIEWED: event('PlayerAllPodcasts:Viewed'),
    COMPLETE: event<{ title: OptionalString }>('Podcast:Complete'),
    DESCRIPTION_VIEWED: event<From & { title: OptionalString }>('PodcastDescription:Viewed'),
    PLAYER_VIEWED: event<From>('PodcastPlayer:Viewed'),
    PLAYED: event<{ title: OptionalString }>('Podcast:Played'),
    PROGRESS: event<{ title: OptionalString; listenPercent: number }>('Podcast:Progress'),
    PLAYING: 'Podcast:Playing',
    PAUSED: 'Podcast:Paused',
    DESTROYING: 'Podcast:Destroying',
    DESTROYED: 'Podcast:Destroyed',
    PREPARING: 'Podcast:Preparing',
    PREPARED: 'Podcast:Prepared',
    SEEKING: 'Podcast:Seeking',
    SEEKED: 'Podcast:Seeked',
    FROM: {
      ALL_PODCASTS: 'PlayerAllPodcasts',
      DESCRIPTION: 'PodcastDescription',
      MORE_PODCASTS: 'DiscoverMorePodcasts',
      PLAYER: 'PodcastPlayer',
      PLAYER_ICON: 'Icon',
    },
  },
  PROFILE: {
    ABOUT_ME: 'Profile:OpenText:AboutMe',
    ADD_MORE_INFO_TAPPED: event('Profile:Tapped:AddMoreInfo'),
    COLLAPSED: 'Collapsed',
    FULL: 'Full',
    EDITED: event<{ edited: string }>('Profile:Edited'),
    VIEWED: event('Profile:Viewed'),
  },
  DISCOVER: {
    ARTICLE_READ_25: 'Discover:ArticleRead:25',
    ARTICLE_READ_50: 'Discover:ArticleRead:50',
    ARTICLE_READ_75: 'Discover:ArticleRead:75',
    ARTICLE_READ_100: 'Discover:ArticleRead:100',
    CATEGORY_VIEWED: event<{ name: OptionalString; From: OptionalString }>(
      'DiscoverCategory:Viewed',
    ),
    PAGEVIEW: event<ArticleView>('Discover:PageView'),
    VIEWED: event('DiscoverScreen:Viewed'),
    FROM: {
      DISCOVER_CATEGORY: 'DiscoverCategory',
      PUSH: 'Push',
    },
  },
  // Values of event properties ("MP" is Mixpanel)
  MP_ACTIONS: {
    COMMENT: 'Comment',
    DISMISS: 'Dismiss',
    ENABLE: 'Enable',
    TODAYS_MATCH: {
      FULL_PROFILE: 'TodayMatch_FullProfile',
      MESSAGE_DIRECT: 'TodayMatch_MessageDirect',
    },
    VIEW: 'View',
    VIEW_PROFILE: 'ViewProfile',
    BLOCK: 'Block',
    REPORT: 'Report',
    BLOCK_AND_REPORT: 'BlockAndReport',
    DELETE_CONVERSATION: 'DeleteConversation',
    LATEST_MATCH: 'LatestMatch',
    REACTION: 'Reaction',
    RECOMMENDED: 'Recommended',
    ONLINE: 'Online',
    ALL: 'All',
    ON: 'On',
    OFF: 'Off',
    SIGN_IN: 'SignIn',
    SIGN_UP: 'SignUp',
    PAUSED: 'Paused',
    PHOTO_LIBRARY: 'PhotoLibrary',
    PUSH_OFF: 'PushOff',
    TAKE_PHOTO: 'TakePhoto',
    LATER: 'Later',
    MENTION: 'Mention',
    NEXT: 'Next',
    FROM: {
      CTA_BUTTON: 'CTA Button',
      NEXT_BUTTON: 'Next',
      FORM_COMPLETED: 'Form Completed',
    },
    SMS_OPTION: 'Sms',
    PASSKEY_OPTION: 'Passkey',
  },
  GROUPS: {
    COMMENT: 'Comment',
    LIVE_MESSAGE_SENT: 'Group:LiveMessage:Sent',
    GROUPS_VIEWED: event<{ NmbrGrpsTaggedNew: number }>('Groups:Viewed'),
    VIEWING_CHANNEL: event<{
      /**
       * In lower case here and in `MENTION_CREATED`, but `Type` in the other group events that
       * have such a property. Details can't be copied from one to the other unchanged: an object
       * with `Type` alone lacks the required `type` and doesn't compile.
       */
      type: string;
      /**
       * A property of the event, not the imported type `From`, which other events use for their
       * whole details. It has to be named at each call, unlike the optional `from` of many
       * onboarding events.
       */
      From: OptionalString;
      /**
       * The optional type leaves room for a value that isn't known at the time of the call. Don't
       * turn such a value into false on the way, as reports would then count it as an answer.
       */
      NewMsgTag: OptionalBoolean;
      /**
       * Capitalized here, but `sortOrder` in the feed's `VIEWED` and `CLICKED` events. A report
       * that covers both areas has to read both spellings.
       */
      SortOrder: string;
      /**
       * Also optional in `MESSAGE_SENT` and `REACTION`, but a plain boolean in `THREAD_VIEWED`. A
       * value that fits here may therefore need a fallback before it can be passed there.
       */
      LiveStatus: OptionalBoolean;
    }>('Groups:Channel:Viewed'),
    VIEWING_CHANNEL_APPTENTIVE: 'Groups:Channel:Viewed:%1$s',
    MENTION_CREATED: event<{ type: OptionalString }>('Groups:Mention:Created'),
    MESSAGE_SENT: event<{ Type: string; LiveStatus: OptionalBoolean }>('Groups:Message:Sent'),
    PIN_LIVE: event<{ Type: OptionalString; StreamActivityID: string }>('Groups:PinLive'),
    PIN_LIVE_DISMISSED: 'Groups:PinLive:Dismissed',
    PIN_LIVE_TAPPED: 'Groups:PinLive:Tapped',
    PIN_RECOMMENDED: event<{ Type: OptionalString }>('Groups:PinRecommended'),
    PIN_RECOMMENDED_DISMISSED: 'Groups:PinRecommended:Dismissed',
    PIN_RECOMMENDED_TAPPED: 'Groups:PinRecommended:Tapped',
    POST_OR_COMMENT_DELETED: event<{
      /**
       * With `unknown`, the compiler demands the key but accepts any value: true, a count or a
       * whole list would all compile. The caller is responsible for passing something that can be
       * sent and that reports can read.
       */
      HasChildren: unknown;
      /**
       * Must be a definite string, whereas `REACTION` and the thread events also take an
       * `OptionalString`. The next key is quoted because it contains a space, so code can only
       * read it with brackets, as in `details['Deleted By']`.
       */
      Type: string;
      'Deleted By': OptionalString;
    }>('Group:PostOrComment:Deleted'),
    PROFILE_TAPPED: event<{ Action: string }>('Groups:Profile:Tapped'),
    REACTION: event<{
      /**
       * Tells the kind of reaction as a property of one common event. The `REACTION_` strings
       * below, such as 'Groups:Reaction:Love', have the kind in the string itself and no type for
       * details. A new kind needs no change to this type, because any string fits.
       */
      Reaction: string;
      /**
       * Required as a key but not as a definite value, so a reaction can still be reported when
       * its type isn't known.
       */
      Type: OptionalString;
      /**
       * A number here, while `THREAD_STARTED` has the boolean `SecondLevel` and
       * `GROUPS_NOTIFICATIONS.OPENED` takes a `Level` of any type. Only here does the compiler
       * reject a level given as text, such as '2'.
       */
      Level: number;
      /**
       * Named at each call even if it is unknown, so that forgetting it is a compile error and not
       * a silent gap in the reports.
       */
      LiveStatus: OptionalBoolean;
      /**
       * The only optional one among the events with this property: `PIN_LIVE`, `THREAD_STARTED`
       * and `THREAD_VIEWED` require a string. Code that shares an ID between them has to check it
       * before it reports one of those.
       */
      StreamActivityID: OptionalString;
    }>('Groups:Reaction'),
    REACTION_COMMENT: 'Groups:Reaction:Comment',
    REACTION_LOVE: 'Groups:Reaction:Love',
    REACTION_LIVE_COMMENT: 'Groups:Reaction:LiveComment',
    REACTION_SMILE: 'Groups:Reaction:Smile',
    REACTION_STRONG: 'Groups:Reaction:Strong',
    SECOND_LEVEL_COMMENT: '2ndLvlComment',
    THREAD_STARTED: event<{ Type: OptionalString; StreamActivityID: string; SecondLevel: boolean }>(
      'Groups:Thread:Started',
    ),
    THREAD_VIEWED: event<{
      /**
       * The same property as in `THREAD_STARTED`, also with the same spelling and type, so a value
       * that fits one event fits the other.
       */
      Type: OptionalString;
      /**
       * Values for groups are defined next to this event and in `GROUPS_NOTIFICATIONS.FROM`, such
       * as 'InAppNotification' and 'GroupThread'. The type doesn't enforce them: a misspelled
       * origin compiles and appears in reports as one more origin.
       */
      From: OptionalString;
      /**
       * Has to be a number when the event is reported, so the count must be known by then. An
       * empty thread is 0, which a check such as `if (count)` would wrongly treat as missing.
       */
      MessageCount: number;
      /**
       * Separate from 'Was Live' below. Both are required and neither follows from the other in
       * the type, so all four combinations compile and a caller has to set each one deliberately.
       */
      LiveStatus: boolean;
      'Was Live': boolean;
      /**
       * Identifies the thread under the same property name as in `THREAD_STARTED`, which lets
       * reports relate the two events. Renaming it in one of them would break that link without a
       * compile error in the other.
       */
      StreamActivityID: string;
    }>('Groups:Thread:Viewed'),
    THREAD_VIEWED_APPTENTIVE: 'Groups:Thread:Viewed:%1$s',
    FROM: { IN_APP_NOTIFICATION: 'InAppNotification' },
  },
  GROUPS_NOTIFICATIONS: {
    FROM: {
      GROUP_CHANNEL: 'GroupChannel',
      GROUP_THREAD: 'GroupThread',
      GROUPS_NOTIFICATIONS: 'GroupsNotifications',
    },
    OPENED: event<{ From: string; Type: OptionalString; Level: unknown }>(
      'GroupsNotifications:Opened',
    ),
    VIEWED: event<{ From: OptionalString; Unread: number }>('GroupsNotifications:Viewed'),
  },
  MATCH_REQUEST: {
    SOURCE: {
      CHAT_1_ON_1: '1:1 Chat',
      ONLINE: 'Online',
      ALL_MEMBERS: 'AllMembers',
      GROUPS: 'Groups',
      FEED: 'Feed',
      SEARCH: 'Search',
      UNKNOWN: 'Unknown',
    },
    ACCEPTED: event('MatchRequest:Received:Accepted'),
    SENT: event('Match:Request:Sent'),
  },
  ENABLE_NOTIFICATIONS_BAR: {
    DISCOVER: {
      VIEWED: event<Trigger>('PushOptIn:Discover:Viewed'),
      ACTION: event<Trigger & { action: string }>('PushOptIn:Discover:Action'),
    },
    MESSAGES: {
      VIEWED: event<Trigger>('PushOptIn:Messages:Viewed'),
      ACTION: event<Trigger & { action: string }>('PushOptIn:Messages:Action'),
    },
    GROUPS_HOME: {
      VIEWED: event<Trigger>('PushOptIn:GroupsHome:Viewed'),
      ACTION: event<Trigger & { action: string }>('PushOptIn:GroupsHome:Action'),
    },
    GROUPS_MESSAGE: {
      VIEWED: event<Trigger>('PushOptIn:GroupsMessageSent:Viewed'),
      ACTION: event<Trigger & { action: string }>('PushOptIn:GroupsMessageSent:Action'),
    },
  },
  SEARCH: {
    MEMBER_FILTER_AGE_SEARCH: event<object>('Search:MemberFilter:Age:Search'),
    MEMBER_FILTER_AGE_TAPPED: event('Search:MemberFilter:Age:Tapped'),
    MEMBER_FILTER_DIAGNOSIS_DATE_SEARCH: event<object>('Search:MemberFilter:DiagnosisDate:Search'),
    MEMBER_FILTER_DIAGNOSIS_DATE_TAPPED: event('Search:MemberFilter:DiagnosisDate:Tapped'),
    MEMBER_FILTER_DISEASE_TYPE_SEARCH: event<object>('Search:MemberFilter:DiseaseType:Search'),
    MEMBER_FILTER_DISEASE_TYPE_TAPPED: event('Search:MemberFilter:DiseaseType:Tapped'),
    MEMBER_FILTER_GENDER_SEARCH: event<object>('Search:MemberFilter:Gender:Search'),
    MEMBER_FILTER_GENDER_TAPPED: event('Search:MemberFilter:Gender:Tapped'),
    MEMBER_FILTER_LOCATION_SEARCHED: event<object>('Search:MemberFilter:Location:Searched'),
    MEMBER_FILTER_LOCATION_TAPPED: event('Search:MemberFilter:Location:Tapped'),
    MEMBER_FILTER_MEDICATIONS_SEARCHED: event<object>('Search:MemberFilter:Medications:Searched'),
    MEMBER_FILTER_MEDICATIONS_TAPPED: event('Search:MemberFilter:Medications:Tapped'),
    MEMBER_FILTER_SEVERITY_SEARCHED: event<object>('Search:MemberFilter:Severity:Searched'),
    MEMBER_FILTER_SEVERITY_TAPPED: event('Search:MemberFilter:Severity:Tapped'),
    MEMBER_FILTER_SYMPTOMS_SEARCHED: event<object>('Search:MemberFilter:Symptoms:Searched'),
    MEMBER_FILTER_SYMPTOMS_TAPPED: event('Search:MemberFilter:Symptoms:Tapped'),
    MEMBER_FILTER_TOPICS_SEARCHED: event<object>('Search:MemberFilter:Topics:Searched'),
    MEMBER_FILTER_TOPICS_TAPPED: event('Search:MemberFilter:Topics:Tapped'),
    MEMBER_FILTER_TREATMENT_SEARCHED: event<object>('Search:MemberFilter:Treatment:Searched'),
    MEMBER_FILTER_TREATMENT_TAPPED: event('Search:MemberFilter:Treatment:Tapped'),
    MEMBERS_SCROLLED: event<{
      'Percent Members Scrolled': number;
      'Total Members Scrolled': number;
      'Total Members': number;
    }>('Search:Members:Scrolled'),
    TAPPED: event<{ From: OptionalString }>('Search:Tapped'),
    TOPIC_SELECTED: event<{ Topic: string }>('SearchTopic:Selected'),
    SEARCH_COMPLETED: event('Search:Completed'),
  },
  STREAM: {
    NETWORK_ERROR: event<Failure>('Stream:NetworkError'),
    TIMED_OUT: event<Failure>('Stream:NetworkTimeout'),
    REACTION: {
      SLOW: event<{ TimeInMilliseconds: number; Screen: string; Type: OptionalString }>(
        'Stream:Reaction:Slow',
      ),
      NETWORK_ERROR: event<{ Type: OptionalString; Screen: string }>(
        'Stream:Reaction:NetworkError',
      ),
      TIMED_OUT: event<{ Type: OptionalString; Screen: string }>('Stream:Reaction:NetworkTimeout'),
    },
    USER: {
      NETWORK_ERROR: 'Stream:UserUpdate:NetworkError',
      TIMED_OUT: 'Stream:UserUpdate:NetworkTimeout',
    },
  },
  USER: {
    BLOCKED: event<MemberActionDetails>('User:Blocked'),
    HIDDEN: event<MemberActionDetails>('User:Hidden'),
    REPORTED: event<MemberActionDetails>('User:Reported'),
    SUPPORTED: event<MemberActionDetails>('User:Supported'),
    PHONE_VERIFIED: event('PhoneVerified'),
  },
  NOTIFICATIONS: {
    RECEIVED: event<ChatPush>('Notification:Received'),
    OPENED: event<ChatPush>('Notification:Opened'),
  },
  MESSAGES: {
    HAMBURGER: event<{ action: string }>('MessagingHamburger:Tapped'),
    VIEWED: event<{ From?: string }>('Messages:Viewed'),
  },
  MEMBER: {
    PROFILE_VIEWED: event<{ From: OptionalString }>('Member:Profile:Viewed'),
    SCREEN_VIEWED: event<{ screenName: string }>('Screen:Viewed'),
  },
  PUSH_OPT_IN: {
    ACTION: event<{ action: string }>('PushOptIn:Action'),
    VIEWED: event('PushOptIn:Viewed'),
  },
  ERRORS: {
    RECONNECTING_USER_FAILED: event('Error:ReconnectingUserFailed'),
    RECONNECTING_USER_NETWORK_ISSUE: event('Error:ReconnectingUserNetworkIssue'),
  },
  POST: {
    POST_CREATED: event<PostDetails>('Post:Created'),
    POST_EDITED: event<PostDetails>('Post:Edited'),
  },
  AD: {
    SLOT_ONLOAD: event<AdSlot>('Ad:SlotOnload'),
    SLOT_VIEWED: event<AdSlot>('Ad:Viewed'),
  },
  AD_ACTIONS: { VIEW: 'view' },
  CHAT: {
    MESSAGE_SENT: event<{
      /**
       * This ID and the user ID below have to be named at each call, though their values may be
       * missing. The second key contains spaces, so its quotes are needed and its spelling has to
       * match exactly.
       */
      MatchID: OptionalString;
      'Target UserID': OptionalString;
      /**
       * Optional in two ways: the key can be left out, and if it is given, its value may still be
       * missing. Most other events with `From` written in place require at least the key.
       */
      From?: OptionalString;
    }>('Chat:Message:Sent'),
  },
  MEMBERS: { ACTION: event<{ action: string }>('Members:Action') },
  FAQ: { VIEWED: event<{ From: OptionalString }>('FAQ:Viewed') },
  ABOUT_US: { VIEWED: event('ABOUT_US:Viewed') },
  FORGOT_PASSWORD: { VIEWED: event('ForgotPasswordScreen:Viewed') },
  FACEBOOK_APP_EVENTS: { COMPLETED_REGISTRATION: 'fb_mobile_complete_registration' },
  ELEMENT_LOCATIONS: { MEMBERS_TAB: 'Members Tab' },
  ELEMENT_TYPES: { BUTTON: 'Button' },
} as const;

/** All strings that are sent to analytics services. Don't change their spelling: existing reports depend on it. */
export const analyticsEvents = {
  ...eventNames,
  /** Events that are not sent to Apptentive. */
  APPTENTIVE_EVENTS_BLACKLIST: [
    eventNames.DISCOVER.CATEGORY_VIEWED,
    eventNames.FORGOT_PASSWORD.VIEWED,
    eventNames.MESSAGES.HAMBURGER,
    eventNames.PODCASTS.PROGRESS,
    eventNames.PODCASTS.DESCRIPTION_VIEWED,
    eventNames.PODCASTS.PLAYER_VIEWED,
    eventNames.PROFILE.ADD_MORE_INFO_TAPPED,
    eventNames.PROFILE.VIEWED,
    eventNames.PUSH_OPT_IN.VIEWED,
    eventNames.SETTINGS.SOCIAL,
    eventNames.SETTINGS.VIEWED,
    eventNames.STREAM.TIMED_OUT,
    eventNames.STREAM.NETWORK_ERROR,
    eventNames.STREAM.REACTION.TIMED_OUT,
    eventNames.STREAM.REACTION.NETWORK_ERROR,
    eventNames.STREAM.REACTION.SLOW,
    eventNames.STREAM.USER.TIMED_OUT,
    eventNames.STREAM.USER.NETWORK_ERROR,
  ] as readonly string[],
  /** Member properties that are not sent to Apptentive, identified by the part of their name before the first colon. */
  APPTENTIVE_USER_DATA_BLACKLIST: [
    'PhotoCount',
    'WhoKnows',
    'Medication',
    'RelationshipStatus',
    'Children',
    'ChildrenAge',
    'WorkStatus',
    'Symptom',
    'Pregnant',
    'AltTherapy',
    'AboutMe',
  ] as readonly string[],
};
