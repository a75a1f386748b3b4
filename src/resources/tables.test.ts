import { analyticsEvents } from './analyticsEvents';
import { appEvents } from './appEvents';
import { constants } from './constants';
import { formatString, strings } from './strings';
import { testIds } from './testIds';

const textsIn = (table: object): unknown[] =>
  Object.values(table).flatMap((value) => (typeof value === 'object' ? textsIn(value) : [value]));

/** A sample of each kind. A new name would part the app from what others hold under the old one. */
test.each<[string, object, object]>([
  [
    'analytics’ reports',
    analyticsEvents,
    {
      APP_LOADED: 'App:Loaded',
      FEED: { VIEWED: 'Feed:Viewed' },
      GROUPS: { MESSAGE_SENT: 'Groups:Message:Sent', REACTION: 'Groups:Reaction' },
      CHAT: { MESSAGE_SENT: 'Chat:Message:Sent' },
      MATCH_REQUEST: { SENT: 'Match:Request:Sent', ACCEPTED: 'MatchRequest:Received:Accepted' },
      PODCASTS: { PLAYED: 'Podcast:Played', COMPLETE: 'Podcast:Complete' },
      PROFILE: { EDITED: 'Profile:Edited', VIEWED: 'Profile:Viewed' },
      SEARCH: { SEARCH_COMPLETED: 'Search:Completed' },
      USER: { BLOCKED: 'User:Blocked', HIDDEN: 'User:Hidden', REPORTED: 'User:Reported' },
    },
  ],
  [
    'phones with an older version',
    constants,
    {
      ENABLE_MFA: 'ENABLE_MFA',
      PREVIOUS_INITIAL_NOTIFICATION_ID: 'PREVIOUS_INITIAL_NOTIFICATION_ID',
      PUSH_OPT_IN_SHOWN: 'PUSH_OPT_IN_SHOWN',
      UNSENT_MESSAGES: 'UNSENT_MESSAGES',
      USER_IS_LOGGED_IN: 'USER_IS_LOGGED_IN',
    },
  ],
  [
    'the back end’s settings',
    constants,
    {
      SETTINGS_DAILY_MATCH: 'dailyMatch',
      SETTINGS_GROUPS_EMAIL_NOTIFICATIONS: 'emailEnabledForGroupsMarketing',
      SETTINGS_GROUPS_PUSH_NOTIFICATIONS: 'pushEnabledForGroupsMarketing',
      SETTINGS_MESSAGE_NOTIFICATIONS: 'pushEnabledForUserInitiatedActions',
      SETTINGS_NEWS_TIPS_NOTIFICATIONS: 'pushEnabledForNewsAndTips',
      SETTINGS_OPEN_TO_COMMUNITY: 'openToCommunity',
      SETTINGS_SHOW_LOCATION: 'showLocation',
    },
  ],
  [
    'links in e-mails and pushes',
    appEvents,
    {
      CHATS: 'chats',
      EDIT_PROFILE: 'yourProfileEdit',
      GROUPS: 'groups',
      GROUP_NOTIFICATIONS: 'groupNotifications',
      HOME_FEED: 'homeFeed',
      PODCASTS: 'podcasts',
      PROFILE: 'profile',
      SETTINGS: 'settings',
      THREAD: 'thread',
      TODAYS_MATCH: 'todaysMatch',
    },
  ],
  [
    'tests of the interface',
    testIds,
    {
      SIGN_IN_EMAIL_FIELD: 'sign-in.email-txt-fld',
      TABS_HOME: 'tabs.home',
      WELCOME_LETS_GO_BUTTON: 'welcome.lets-go-sign-up-btn',
    },
  ],
])('%s find what they know by name', (_, table, names) => {
  expect(table).toMatchObject(names);
});

test("this edition's values win, empty ones too", () => {
  expect(constants.MALE_GENDER_CODE).toBe('vdr-male');
  expect(strings.appName).toBe('Kindrel BC');
  expect(strings.profile.diseaseTypePrefix).toBe('Clinical Stage: ');
  expect(strings.profile.children).toBe('Children');
});

test('texts keep the signs that are easily lost', () => {
  expect(constants.ERROR_NETWORK_REQUEST_FAILED).toBe('The internet isn\u2019t cooperating');
  expect(strings.groups.seeMore).toBe('See\u00a0More');
  expect(strings.labels.openQuote + strings.labels.closeQuote).toBe('\u201c\u201d');
  expect(strings.hide.headerTitle).toBe('Hide posts from  @%1$s');
  expect(strings.notifications.toYourMessageIn).toBe(' to your message in ');
});

test('every text says something, and its places can be filled', () => {
  const { relationshipStatusSubtext, ...profile } = strings.profile;
  for (const text of textsIn({ ...strings, profile })) {
    expect(text).toMatch(/\S/);
    expect(String(text).replace('%1$s', '')).not.toMatch(/%|undefined/);
  }
  expect(relationshipStatusSubtext).toBe('');
});

test('a value is put in as it was typed', () => {
  expect(formatString(strings.labels.blockMember, '$& %1$s')).toBe('Block @$& %1$s');
});
