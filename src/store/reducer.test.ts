/*
 * Checks the root reducer as a plain function, without a store or device storage. The state tests
 * fold a list of actions through `run`, which starts from `initial` unless it gets another state,
 * and compare the outcome with `initial` or with one property. The restore tests pass saved slices
 * as the payload of `persist/REHYDRATE`, the same action that the store dispatches at start-up.
 * One test checks names instead of state: those of the action types and of the action creators.
 */
import { ActionCreators } from './ActionCreators';
import { actionTypes, type Action } from './actionTypes';
import { authActionCreators } from './auth/authActionCreators';
import { chatActionCreators } from './chat/chatActionCreators';
import { communityActionCreators } from './community/communityActionCreators';
import { discoverActionCreators } from './discover/discoverActionCreators';
import { reducer } from './reducer';
import type { SavedState, StoreState } from './types';
import { userActionCreators } from './user/userActionCreators';
import { utilActionCreators } from './util/utilActionCreators';

/**
 * An undefined state makes the slice reducers start from their own initial values.
 */
const initial = reducer(undefined, { type: 'SET_THEME' });
const run = (actions: Action[], state = initial) => actions.reduce<StoreState>(reducer, state);

test('action types equal their keys, and all action creators have different names', () => {
  const exceptions = Object.entries(actionTypes).filter(([name, type]) => name !== type);
  // The persist action is the only type that may differ from its key. A new type with a misspelt
  // value would show up here as a second entry.
  expect(exceptions).toEqual([['PERSIST_REHYDRATE', 'persist/REHYDRATE']]);
  const names = [
    userActionCreators,
    authActionCreators,
    chatActionCreators,
    discoverActionCreators,
    utilActionCreators,
    communityActionCreators,
  ].flatMap((creators) => Object.keys(creators));
  // An object holds a key once, so if two groups used the same creator name, `names` would be
  // longer than the list of merged keys.
  expect(Object.keys(ActionCreators)).toHaveLength(names.length);
});

test('resets the whole state on sign-out', () => {
  const usedState = run([
    { type: 'SET_WHATS_NEW_POPUP_SEEN', data: 'podcasts' },
    { type: 'SET_HOME_FEED_SORT', data: 'popular' },
    { type: 'UPDATE_USER_SETTING', data: { setting: 'dailyMatch', value: true } },
    { type: 'SET_TODAYS_MESSAGE_BANNER_DATE', data: { group: '2026-01-01' } },
    {
      type: 'UPDATE_PODCAST_PLAYBACK_INFO',
      data: {
        link: 'a.mp3',
        date: '',
        time: '',
        currentTime: 9,
        playedTwentyFivePercent: false,
        playedFiftyPercent: false,
        playedSeventyFivePercent: false,
      },
    },
  ]);
  // Proves that the actions changed something; otherwise the comparison after sign-out could pass
  // without any reset. The path is an array because a string would be split at the dot in 'a.mp3'.
  expect(usedState.discover.podcasts.played).toHaveProperty(['a.mp3', 'currentTime'], 9);
  expect(run([{ type: 'USER_LOGOUT' }], usedState)).toEqual(initial);
});

describe('restoring saved slices', () => {
  const restored = (payload: SavedState) => run([{ type: 'persist/REHYDRATE', payload }]);

  test('merges them one level deep, and sorts both feeds by newest posts', () => {
    // "One level deep" means that this object replaces the initial settings as a whole: settings
    // missing in it aren't filled in.
    const settings = { dailyMatch: true } as StoreState['user']['settings'];
    const state = restored({
      user: { isLoggedIn: true, settings },
      util: { homeFeedSort: 'popular', hasSeenAdTrackingModal: true },
    });
    // The saved sort order 'popular' is missing here on purpose. `restore` does merge it in, but
    // the slice reducers then receive the same action, and the order ends up at its initial value.
    expect(state).toEqual({
      ...initial,
      user: { ...initial.user, isLoggedIn: true, settings },
      util: { ...initial.util, hasSeenAdTrackingModal: true },
    });
  });

  test('ignores values of the wrong type', () => {
    const broken = {
      topics: { a: 'A' },
      messages: null,
      settings: null,
      auth: { topicOptions: null },
    };
    const state = restored({
      user: broken as unknown as SavedState['user'],
      discover: { podcasts: null } as unknown as SavedState['discover'],
      util: { adExclusionValues: null } as unknown as SavedState['util'],
    });
    // `messages` and `settings` were null and fall back to their initial values, while the valid
    // `topics` stay. The check also reaches nested fields: `auth` is kept as an object, and only
    // its null `topicOptions` is replaced.
    expect(state.user).toEqual({
      ...initial.user,
      topics: { a: 'A' },
      auth: { topicOptions: initial.user.auth.topicOptions },
    });
    expect(state.discover).toEqual(initial.discover);
    expect(state.util).toEqual(initial.util);
  });

  test('keeps the initial state if nothing was saved', () => {
    expect(restored({})).toEqual(initial);
  });
});

// Each row holds the end of the test name, the actions, the path of the property to check and its
// expected value. In the symptoms row, B is passed before A, but the `symptoms` list must come out
// sorted. The order of keys in `selectedSymptoms` isn't compared.
test.each<[string, Action[], string, unknown]>([
  [
    'each exclusion value once',
    ['x', 'y', 'x'].map((data) => ({ type: 'ADD_AD_EXCLUSION_VALUE', data })),
    'util.adExclusionValues',
    ['x', 'y'],
  ],
  [
    'unsaved answers in one record',
    [
      { type: 'SET_TMP_MORE_INFO', data: { aboutMe: 'hi' } },
      { type: 'SET_TMP_SYMPTOMS', data: { selectedSymptoms: { b: 'B', A: 'A' } } },
    ],
    'util.moreInfo',
    { aboutMe: 'hi', selectedSymptoms: { A: 'A', b: 'B' }, symptoms: ['A', 'B'] },
  ],
  [
    'a banner date for each group',
    [
      { type: 'SET_TODAYS_MESSAGE_BANNER_DATE', data: { a: '1' } },
      { type: 'SET_TODAYS_MESSAGE_BANNER_DATE', data: { b: '2' } },
    ],
    'community.todaysMessagesBanner',
    { a: '1', b: '2' },
  ],
])('keeps %s', (_case, actions, path, expected) => {
  expect(run(actions)).toHaveProperty(path, expected);
});
