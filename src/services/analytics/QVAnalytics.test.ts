/*
 * Calls the analytics facade and checks what arrives at the collectors, which are replaced by
 * mocks. `QVErrorTracker` and the stream functions stay real, so breadcrumbs and errors show up as
 * calls of `datadog.log`, and stream records as calls on the mocked client. The tests share the
 * mocks, whose recorded calls are cleared before each test, so the expected counts cover one test
 * only.
 */
import { analyticsEvents } from '@/resources/analyticsEvents';
import StreamAnalytics from 'stream-analytics';
import { apptentive } from '@/platform/collector/apptentive';
import { datadog } from '@/platform/collector/datadog';
import { firebaseAnalytics } from '@/platform/collector/firebaseAnalytics';
import { mixpanel } from '@/platform/collector/mixpanel';
import { initialState } from '@/store/user/initialState';
import { QVAnalytics } from './QVAnalytics';
import { QVFirebaseAnalytics } from './QVFirebaseAnalytics';

// Without a factory, Jest turns `StreamAnalytics` into a mock class that records its instances.
// The feed test needs them to get at the client.
jest.mock('stream-analytics');
jest.mock('@/platform/collector/apptentive', () => ({
  apptentive: { engage: jest.fn(), addCustomPersonData: jest.fn() },
}));
jest.mock('@/platform/collector/datadog', () => ({
  datadog: { log: jest.fn(), addError: jest.fn() },
}));
jest.mock('@/platform/collector/firebaseAnalytics', () => ({
  firebaseAnalytics: { logEvent: jest.fn() },
}));
jest.mock('@/platform/collector/mixpanel', () => ({
  mixpanel: {
    initialize: jest.fn(),
    track: jest.fn(),
    setPeople: jest.fn(),
    registerSuperProperties: jest.fn(),
  },
}));

type Mocks<Name extends string> = Record<Name, jest.Mock>;
const { track, setPeople, registerSuperProperties } = mixpanel as unknown as Mocks<
  'track' | 'setPeople' | 'registerSuperProperties'
>;
const { engage, addCustomPersonData } = jest.mocked(apptentive);
beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(console, 'warn').mockImplementation();
});

test.each([
  ['properties', { From: 'Feed' }, { From: 'Feed' }],
  ['null', null, undefined],
  ['an array', ['Feed'], undefined],
])('tracks an event with %s', (_, properties, tracked) => {
  // `event` passes on details only if `isObject` accepts them, so null and the array both reach
  // Mixpanel as undefined. The event itself is still tracked.
  QVAnalytics.event(analyticsEvents.FEED.POST_TAPPED, properties as never);
  expect(track).toHaveBeenCalledWith('Post:Tapped', tracked);
  expect(datadog.log).toHaveBeenCalledWith('info', 'MP: Post:Tapped', { type: 'breadcrumb' });
  expect(engage).toHaveBeenCalledWith('Post:Tapped');
});

test('leaves out blacklisted events and properties for Apptentive', () => {
  QVAnalytics.event(analyticsEvents.PROFILE.VIEWED);
  expect(track).toHaveBeenCalledTimes(1);
  expect(engage).not.toHaveBeenCalled();

  // The part before the first colon is looked up in the blacklist: `Medication:a` is dropped as
  // "Medication", while `Profile:OpenText:AboutMe` is looked up as "Profile" and passes. `Age` is
  // dropped because its value is falsy. Mixpanel still gets the whole object.
  const properties = {
    'Medication:a': true,
    'Topic:b': true,
    PhotoCount: 2,
    Age: '',
    'Profile:OpenText:AboutMe': true,
  };
  QVAnalytics.setUserProperties(properties);
  expect(setPeople).toHaveBeenCalledWith(properties);
  expect(addCustomPersonData.mock.calls).toEqual([
    ['Topic:b', true],
    ['Profile:OpenText:AboutMe', true],
  ]);
});

test.each([
  [1270, { Type: 'CharacterError' }],
  [1280, { Type: 'AlreadyTaken' }],
  [1290, undefined],
  [1300, { Type: 'FrequentNameChange' }],
  [1500, { Type: 1500 }],
])('maps display name error %s', (code, properties) => {
  QVAnalytics.trackDisplayNameAnalytics({ code });
  // 1290 is mapped to null, which suppresses the event. 1500 isn't in the map, so the code itself
  // becomes the `Type`.
  expect(track.mock.calls).toEqual(properties ? [['DisplayName:Error', properties]] : []);
});

test('reports only selected settings', () => {
  QVAnalytics.trackSettingsEvent('dailyMatch', true);
  QVAnalytics.trackSettingsEvent('pushEnabledForGroupsMarketing', false);
  // `dailyMatch` has no entry in `settingEvents` and is ignored. A status of false is still
  // reported.
  expect(track.mock.calls).toEqual([['Settings:Notifications:Groups', { Status: false }]]);
  QVAnalytics.setUserPropertySettings({ ...initialState.settings, openToCommunity: false });
  // One property for each of the four entries in `settingEvents`; the remaining settings are
  // filtered out.
  expect(Object.keys(registerSuperProperties.mock.lastCall?.[0] ?? {})).toHaveLength(4);
});

test('reports an error for super properties that aren’t an object', () => {
  QVAnalytics.registerSuperProperties(['a']);
  expect(registerSuperProperties).not.toHaveBeenCalled();
  // The facade appends the JSON `["a"]`, and the error tracker replaces the quoted text before it
  // logs the message.
  const message = 'QVAnalytics registerSuperProperties properties are not an object. [“…”]';
  expect(datadog.log).toHaveBeenCalledWith('error', message, expect.anything());
});

test('sends only complete records to the feed service’s analytics', async () => {
  await QVAnalytics.initialize();
  // Must follow `initialize`, which creates the client. Clearing the mocks also empties
  // `instances`, so a client from an earlier test wouldn't be found here.
  const [client] = jest.mocked(StreamAnalytics).mock.instances as unknown as [
    Mocks<'trackImpression' | 'trackEngagement'>,
  ];
  QVAnalytics.trackStreamEngagement('Read', '');
  expect(await QVAnalytics.trackStreamImpressions([])).toBe(false);
  QVAnalytics.trackStreamReaction('comment', { id: '1', feedId: '7' });
  QVAnalytics.trackStreamEngagement('Read', 'article:1', undefined, 'home', 0);
  QVAnalytics.trackStreamReaction('love', { id: '1', feedId: '7' });
  // The engagement without an id, the empty list and the comment reaction send nothing. The two
  // complete records below are sent, and their score of 0 isn't mistaken for a missing value.
  expect(client.trackImpression).not.toHaveBeenCalled();
  expect(client.trackEngagement.mock.calls).toEqual([
    [{ label: 'Read', content: { foreign_id: 'article:1' }, score: 0, location: 'home' }],
    [
      {
        label: 'Groups:Reaction:Love',
        content: { foreign_id: '1' },
        score: 0,
        feed_id: 'group:7',
      },
    ],
  ]);
});

test('renames ad events for Firebase', () => {
  QVFirebaseAnalytics.trackAdEvent(
    'Ad:Viewed:Twice' as typeof analyticsEvents.AD.SLOT_VIEWED,
    'c',
    'view',
    's',
  );
  const properties = { category: 'c', label: 'view', slot: 's' };
  expect(firebaseAnalytics.logEvent).toHaveBeenCalledWith('Ad_Viewed:Twice', properties);
  expect(track).toHaveBeenCalledWith('Ad:Viewed:Twice', properties);
});
