/*
 * Guards the app's constant tables against accidental edits. The table-driven test compares sample
 * values that other systems rely on, such as analytics names, stored keys, back-end setting names
 * and link targets. The other tests read the tables after the edition's overrides have been merged
 * in, and check special characters, placeholders and `formatString`. A failure in the first test
 * means that something outside the app may stop matching, so the expected value shouldn't simply
 * be adjusted.
 */
import { analyticsEvents } from './analyticsEvents';
import { appEvents } from './appEvents';
import { constants } from './constants';
import { formatString, strings } from './strings';
import { testIds } from './testIds';

/**
 * Collects the leaf values of a nested table by recursion: `{ a: 'x', b: { c: 'y' } }` gives
 * `['x', 'y']`. A null value would throw, because its `typeof` is also "object".
 */
const getStrings = (table: object): unknown[] =>
  Object.values(table).flatMap((value) =>
    typeof value === 'object' ? getStrings(value) : [value],
  );

/** Examples from each table. Other systems depend on these exact values. */
test.each<[string, object, object]>([
  [
    'analytics reports',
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
    'devices with an older version',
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
    'back-end settings',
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
    'links in emails and pushes',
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
    'interface tests',
    testIds,
    {
      SIGN_IN_EMAIL_FIELD: 'sign-in.email-txt-fld',
      TABS_HOME: 'tabs.home',
      WELCOME_LETS_GO_BUTTON: 'welcome.lets-go-sign-up-btn',
    },
  ],
])('values that %s depend on are unchanged', (_, table, expected) => {
  // Compares only the listed keys, at each depth, so new entries can be added to a table without
  // touching this test, while a renamed key or changed value fails.
  expect(table).toMatchObject(expected);
});

// These expectations belong to one edition: the shared `appName` is "Kindrel MS", so "Kindrel BC"
// can only come from an override.
test("this edition's values override the shared ones, even if they are empty", () => {
  expect(constants.MALE_GENDER_CODE).toBe('vdr-male');
  expect(strings.appName).toBe('Kindrel BC');
  // The space at the end separates the prefix from the value shown after it.
  expect(strings.profile.diseaseTypePrefix).toBe('Clinical Stage: ');
  expect(strings.profile.children).toBe('Children');
});

// Escapes are used for characters that are easily lost or confused in an editor.
test('strings keep their special characters', () => {
  expect(constants.ERROR_NETWORK_REQUEST_FAILED).toBe('The internet isn\u2019t cooperating');
  // The no-break space keeps both words on one line. It looks like an ordinary space in the
  // source, so retyping the text would lose it.
  expect(strings.groups.seeMore).toBe('See\u00a0More');
  expect(strings.labels.openQuote + strings.labels.closeQuote).toBe('\u201c\u201d');
  expect(strings.hide.headerTitle).toBe('Hide posts from  @%1$s');
  // The spaces at both ends keep the text apart from what is put before and after it.
  expect(strings.notifications.toYourMessageIn).toBe(' to your message in ');
});

test('strings are not empty, and only contain placeholders that can be replaced', () => {
  // This one text is empty on purpose, so it is taken out of the loop and checked separately at
  // the end.
  const { relationshipStatusSubtext, ...profile } = strings.profile;
  for (const text of getStrings({ ...strings, profile })) {
    expect(text).toMatch(/\S/);
    // `replace` with a string pattern removes only the first match. "Block @%1$s" becomes "Block
    // @" and passes, whereas a second placeholder, `%2$s` or a plain percent sign fails.
    expect(String(text).replace('%1$s', '')).not.toMatch(/%|undefined/);
  }
  expect(relationshipStatusSubtext).toBe('');
});

// `$&` in a replacement string would insert the matched text, but `formatString` replaces through
// a function, whose result is taken literally. Inserted values aren't scanned again either, so the
// `%1$s` inside the value survives.
test('formatString inserts values unchanged', () => {
  expect(formatString(strings.labels.blockMember, '$& %1$s')).toBe('Block @$& %1$s');
});
