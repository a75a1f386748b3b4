import type { UserResponseObject } from 'quorvane-mendra-core';
import { profileConfig } from '@/config/profileConfig';
import type { Action } from '../actionTypes';
import type { ChatMessage, GroupChannel } from '../chat/types';
import type { MentionRecord, UserState } from './types';
import { initialState } from './initialState';
import { user } from './user';

const after = (action: Action, state: Partial<UserState> = {}) =>
  user({ ...initialState, ...state }, action);

const member = (id: string, fields: Partial<UserResponseObject> = {}) =>
  ({ id, userId: id, displayName: id, ...fields }) as UserResponseObject;

const { moreInfo } = profileConfig;
const days = (count: number) => Date.now() - count * 86_400_000;

test.each([
  [['b', 'a', 'c'], 'a', ['a', 'b', 'c']],
  [['1', '2', '3', '4', '5', '6', '7'], '8', ['8', '1', '2', '3', '4', '5', '6']],
])('searches %j and then "%s"', (recentSearches, search, expected) => {
  expect(after({ type: 'ADD_RECENT_SEARCH', search }, { recentSearches }).recentSearches).toEqual(
    expected,
  );
});

test('the profile of the back end decides some switches, the phone the others', () => {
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
  expect(after(action as Action, { settings }).settings).toEqual({
    ...settings,
    dailyMatch: false,
    bonusMatch: false,
    openToCommunity: false,
    showLocation: true,
  });
});

test('a profile without tokens leaves those of the sign-in', () => {
  const tokens = { accessToken: 'a', sendBirdAccessToken: 'b', streamToken: 'c' };
  const action: Action = {
    type: 'SET_USER_QV_PROFILE',
    data: member('ann'),
    matchStatus: null,
    hasPushPermission: false,
  };
  expect(after(action, tokens)).toMatchObject({ ...tokens, oauthId: 'ann' });
});

test.each<[string, Partial<UserState>, Partial<UserResponseObject>, Partial<UserState>]>([
  ['a "No"', { hasChildren: false }, {}, { hasChildren: false }],
  ['a "Yes" without an age', { hasChildren: true }, {}, { hasChildren: true }],
  [
    'a "Yes" whose age is gone',
    { hasChildren: true, childrenAgeCode: 'teens' },
    {},
    { hasChildren: undefined, childrenAgeCode: '' },
  ],
  ['a "Yes" without a therapy', { altTherapy: true }, {}, { altTherapy: true }],
  ['a "Yes"', { altTherapy: true }, { additionalTherapyCode: 'vdr-none' }, { altTherapy: false }],
  ['a year', { yearDiagnosed: '2020' }, { yearDiagnosed: null }, { yearDiagnosed: null }],
])('%s after the profile was read', (_, before, data, expected) => {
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
  ['childStatus', { hasChildren: null }, false], // another phone may have sent a "No"
  ['altTherapy', { altTherapy: null }, true],
])(
  '%s: with %j known on the phone, there is more to tell: %s',
  (key, known, showMoreInfoButton) => {
    const question = moreInfo.filter(({ fieldKey }) => fieldKey === key);
    jest.replaceProperty(profileConfig, 'moreInfo', question);
    const data = member('ann');
    const action = {
      type: 'SET_USER_QV_PROFILE',
      data,
      matchStatus: null,
      hasPushPermission: true,
    };
    const before = { ...known, showMoreInfoButton: !showMoreInfoButton };
    expect(after(action as Action, before)).toMatchObject({ showMoreInfoButton });
  },
);

test('answers are ordered by their codes, whatever their case', () => {
  const selectedMedications = { b: 'Beta', A: 'Alpha' };
  const state = after({ type: 'SET_USER_MEDICATIONS', data: { selectedMedications } });
  expect(state.medications).toEqual(['Alpha', 'Beta']);
  expect(Object.keys(state.selectedMedications)).toEqual(['A', 'b']);
});

test('the history keeps matches that still run and have no conversation', () => {
  const matched = (id: string, dateMatched?: number) => ({
    matchData: { dateMatched },
    userInfo: member(id),
  });
  const data = [
    matched('new', days(2.4)),
    matched('half', days(2.5)),
    matched('last', days(10.4)),
    matched('over', days(11)),
    matched('known', days(1)),
    matched('undated'),
  ];
  const messages: GroupChannel[] = [{ url: '1', members: [{ userId: 'known' }] }, { url: '2' }];
  const { matchHistory } = after({ type: 'SET_USER_MATCH_HISTORY', data }, { messages });
  expect(matchHistory.map((match) => [match.oauthId, match.matchDaysRemaining])).toEqual([
    ['new', 8],
    ['half', 7],
    ['last', 0],
    ['undated', 0],
  ]);

  const withChat = { matchHistory, messages: [{ url: '3', members: [{ userId: 'new' }] }] };
  const refreshed = after({ type: 'REFRESH_USER_MATCH_HISTORY' }, withChat);
  expect(refreshed.matchHistory.map(({ oauthId }) => oauthId)).toEqual(['half', 'last', 'undated']);
});

describe('the newest message of a conversation', () => {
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

  test.each([
    ['moves the conversation up', 'second', 3, ['second', 'first', 'silent']],
    ['is known already', 'second', 2, ['first', 'second', 'silent']],
    ['is the first one there', 'silent', 3, ['first', 'second', 'silent']],
    ['belongs to none of them', 'other', 3, ['first', 'second', 'silent']],
  ])('%s', (_case, url, messageId, order) => {
    const data = { channel: { url }, lastMessage: message(messageId) };
    const state = after({ type: 'SET_LAST_MESSAGE_FOR_CHANNEL', data }, { messages });
    expect(state.messages.map((channel) => channel.url)).toEqual(order);
  });
});

test('pages of mentions follow each other, and only the first one counts', () => {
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
