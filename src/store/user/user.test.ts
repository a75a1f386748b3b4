/*
 * Checks the state that the reducer `user` returns for profiles, searches, matches, messages,
 * mentions and base data. `after` runs one action on the initial state with some fields replaced,
 * and `member` builds a minimal profile response that the cases extend. Tests of several steps
 * pass the returned state on themselves. No store or middleware takes part, so the effects of a
 * received profile on analytics, chat and feeds don't run here.
 */
import type { UserResponseObject } from 'quorvane-mendra-core';
import { profileConfig } from '@/config/profileConfig';
import type { Action } from '../actionTypes';
import type { ChatMessage, GroupChannel } from '../chat/types';
import type { MentionRecord, UserState } from './types';
import { initialState } from './initialState';
import { user } from './user';

/**
 * The merge is shallow: a nested object such as `settings` or `auth` replaces the initial one, so
 * tests have to pass it whole.
 */
const after = (action: Action, state: Partial<UserState> = {}) =>
  user({ ...initialState, ...state }, action);

const member = (id: string, fields: Partial<UserResponseObject> = {}) =>
  ({ id, userId: id, displayName: id, ...fields }) as UserResponseObject;

/**
 * Taken before a test replaces `moreInfo` in the config, so each case below filters the full list
 * and not one that an earlier case has cut down.
 */
const { moreInfo } = profileConfig;
/**
 * Timestamp of a moment that many days ago. Fractions work, too, which the match history needs to
 * test rounding.
 */
const days = (count: number) => Date.now() - count * 86_400_000;

// The second row starts with seven searches and adds an eighth: the oldest, "7", drops out, so the
// list holds seven at most.
test.each([
  [['b', 'a', 'c'], 'a', ['a', 'b', 'c']],
  [['1', '2', '3', '4', '5', '6', '7'], '8', ['8', '1', '2', '3', '4', '5', '6']],
])(
  'with recent searches %j, puts "%s" first without duplicates',
  (recentSearches, search, expected) => {
    expect(after({ type: 'ADD_RECENT_SEARCH', search }, { recentSearches }).recentSearches).toEqual(
      expected,
    );
  },
);

test('a received profile only changes the settings that it includes', () => {
  const settings = {
    ...initialState.settings,
    dailyMatch: true,
    pushEnabledForGroupsMarketing: true,
    osPushPermissions: true,
  };
  const data = member('ann', {
    dailyMatch: false,
    showLocation: true,
    pushEnabledForGroupsMarketing: false,
  });
  const action = { type: 'SET_USER_QV_PROFILE', data, matchStatus: null, hasPushPermission: true };
  // `pushEnabledForGroupsMarketing` stays on although the data says false, because its definition
  // lacks `isInProfile`. `openToCommunity` is such a profile setting, and without a value in the
  // data it ends up off.
  expect(after(action as Action, { settings }).settings).toEqual({
    ...settings,
    dailyMatch: false,
    bonusMatch: false,
    openToCommunity: false,
    showLocation: true,
  });
});

test('keeps the tokens if a received profile has none', () => {
  const tokens = { accessToken: 'a', sendBirdAccessToken: 'b', streamToken: 'c' };
  const action: Action = {
    type: 'SET_USER_QV_PROFILE',
    data: member('ann'),
    matchStatus: null,
    hasPushPermission: false,
  };
  // The new `oauthId` shows that the profile was merged, so the tokens didn't stay just because
  // the action had no effect.
  expect(after(action, tokens)).toMatchObject({ ...tokens, oauthId: 'ann' });
});

// The columns are the stored fields, the received ones and the expected result. With "teens"
// stored, a missing answer means that the option was removed, so the "Yes" goes as well; without a
// stored option, it stays. For the year, null is a received value and overwrites "2020".
test.each<[string, Partial<UserState>, Partial<UserResponseObject>, Partial<UserState>]>([
  ['keeps a "No"', { hasChildren: false }, {}, { hasChildren: false }],
  ['keeps a "Yes" without an age', { hasChildren: true }, {}, { hasChildren: true }],
  [
    'drops a "Yes" if its age was removed',
    { hasChildren: true, childrenAgeCode: 'teens' },
    {},
    { hasChildren: undefined, childrenAgeCode: '' },
  ],
  ['keeps a "Yes" without a therapy', { altTherapy: true }, {}, { altTherapy: true }],
  [
    'replaces a "Yes" by a "No"',
    { altTherapy: true },
    { additionalTherapyCode: 'vdr-none' },
    { altTherapy: false },
  ],
  ['removes a year', { yearDiagnosed: '2020' }, { yearDiagnosed: null }, { yearDiagnosed: null }],
])('%s when a profile is received', (_, before, data, expected) => {
  const action: Action = {
    type: 'SET_USER_QV_PROFILE',
    data: member('ann', data),
    matchStatus: null,
    hasPushPermission: false,
  };
  expect(after(action, before)).toMatchObject(expected);
});

test.each([
  ['childStatus', { hasChildren: false }, false],
  ['childStatus', { hasChildren: null }, false], // may have been answered with "No" on another device
  ['altTherapy', { altTherapy: null }, true],
])(
  '%s: if the device has %j, a received profile sets showMoreInfoButton to %s',
  (key, storedAnswer, showMoreInfoButton) => {
    // With a single question in the config, the button depends on that answer alone.
    const question = moreInfo.filter(({ fieldKey }) => fieldKey === key);
    jest.replaceProperty(profileConfig, 'moreInfo', question);
    const data = member('ann');
    const action = {
      type: 'SET_USER_QV_PROFILE',
      data,
      matchStatus: null,
      hasPushPermission: true,
    };
    // Starts with the opposite of the expected value, so the case fails if the reducer leaves the
    // button untouched.
    const before = { ...storedAnswer, showMoreInfoButton: !showMoreInfoButton };
    expect(after(action as Action, before)).toMatchObject({ showMoreInfoButton });
  },
);

test('sorts answers by code, ignoring case', () => {
  const selectedMedications = { b: 'Beta', A: 'Alpha' };
  const state = after({ type: 'SET_USER_MEDICATIONS', data: { selectedMedications } });
  expect(state.medications).toEqual(['Alpha', 'Beta']);
  // Compares the keys as a list, since `toEqual` on the object itself would ignore their order.
  expect(Object.keys(state.selectedMedications)).toEqual(['A', 'b']);
});

test('the match history only lists matches that have not expired and have no conversation', () => {
  const matched = (id: string, dateMatched?: number) => ({
    matchData: { dateMatched },
    userInfo: member(id),
  });
  // Days left are ten minus the rounded age: 2.4 days give 8, 2.5 give 7 and 10.4 give 0, which is
  // still listed. At 11 days, the match is gone. One without a date stays, with 0 days left.
  const data = [
    matched('new', days(2.4)),
    matched('half', days(2.5)),
    matched('last', days(10.4)),
    matched('over', days(11)),
    matched('known', days(1)),
    matched('undated'),
  ];
  // The second conversation has no `members`, which the search for known members must tolerate.
  const messages: GroupChannel[] = [{ url: '1', members: [{ userId: 'known' }] }, { url: '2' }];
  const { matchHistory } = after({ type: 'SET_USER_MATCH_HISTORY', data }, { messages });
  expect(matchHistory.map((match) => [match.oauthId, match.matchDaysRemaining])).toEqual([
    ['new', 8],
    ['half', 7],
    ['last', 0],
    ['undated', 0],
  ]);

  // The refresh carries no data: it filters the stored history again, and "new" drops out because
  // it now has a conversation.
  const withChat = { matchHistory, messages: [{ url: '3', members: [{ userId: 'new' }] }] };
  const refreshed = after({ type: 'REFRESH_USER_MATCH_HISTORY' }, withChat);
  expect(refreshed.matchHistory.map(({ oauthId }) => oauthId)).toEqual(['half', 'last', 'undated']);
});

describe('a new message', () => {
  const message = (messageId: number): ChatMessage => ({
    messageId,
    messageType: 'user',
    createdAt: 0,
    channelUrl: '',
  });
  const messages: GroupChannel[] = [
    { url: 'first', lastMessage: message(1) },
    { url: 'second', lastMessage: message(2) },
    { url: 'silent' },
  ];

  // The number is the id of the incoming message. For "second", 3 differs from the stored 2 and
  // counts as new, while 2 is a repeat.
  test.each([
    ['moves its conversation to the top', 'second', 3, ['second', 'first', 'silent']],
    ['changes nothing if it is already stored', 'second', 2, ['first', 'second', 'silent']],
    [
      'changes nothing if it is the first one of its conversation',
      'silent',
      3,
      ['first', 'second', 'silent'],
    ],
    ['changes nothing if its conversation is unknown', 'other', 3, ['first', 'second', 'silent']],
  ])('%s', (_case, url, messageId, order) => {
    const data = { channel: { url }, lastMessage: message(messageId) };
    const state = after({ type: 'SET_LAST_MESSAGE_FOR_CHANNEL', data }, { messages });
    expect(state.messages.map((channel) => channel.url)).toEqual(order);
  });
});

test('appends pages of mentions, and updates the unread count only if the page says so', () => {
  const mention = (messageId: string): MentionRecord => ({
    messageId,
    mentioner: 'ben',
    mentionee: 'ann',
    status: 'unread',
    dateMentioned: days(1),
  });
  const pages: [string, boolean, number][] = [
    ['1', true, 5],
    ['2', false, 9],
  ];
  // Each page is applied to the state that the previous one left. The second brings a count of 9
  // without the flag, so 5 remains.
  const state = pages.reduce(
    (before, [id, updateUnreadNotificationsCount, unreadMentionCount]) =>
      user(before, {
        type: 'SET_USER_NOTIFICATIONS',
        data: { mentionData: [mention(id)], updateUnreadNotificationsCount, unreadMentionCount },
      }),
    initialState,
  );
  expect(state).toMatchObject({
    notifications: [
      { messageId: '1', date: 'Yesterday' },
      { messageId: '2', date: 'Yesterday' },
    ],
    notificationsUnreadCount: 5,
  });
});

test('keeps the setting for ads that an older version has stored until the profile has loaded', () => {
  const auth = { ...initialState.auth, showAds: false };
  const stored = { ...initialState, isLoggedIn: true, auth };
  const fetchBaseData = (state: typeof stored) =>
    user(state, { type: 'SET_LOGIN_DATA', data: { allowAds: true } } as never);
  // The stored false outlasts the first base data, although that allows ads. If no profile has
  // marked the setting as the member's own by the second, the general default applies.
  const first = fetchBaseData(stored);
  expect(first.auth.showAds).toBe(false);
  expect(fetchBaseData(first).auth.showAds).toBe(true); // by then, it would be marked as the member's own
});
