/*
 * Checks how the screens before a conversation become a request source and analytics properties.
 * The two functions read the same path differently: `matchRequestSource` takes the oldest screen
 * it knows, `messageSource` only looks at the last one or two.
 */
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { matchId, matchRequestSource, messageSource } from './sources';

const reported = jest.spyOn(QVErrorTracker, 'notify').mockImplementation(() => {});
beforeEach(() => reported.mockClear());

const ONLINE = 'COMPONENT_COMMUNITY_ONLINE_LIST';
const LATEST = 'COMPONENT_COMMUNITY_MATCH_CAROUSEL_LATEST';
const PROFILE = 'COMPONENT_FULL_USER_PROFILE';

// With the feed followed by the online list, the request source is 'Feed', the older one, but
// `from` is 'Online', the last. In the first row, the screen before the profile is in neither
// table, so the properties are empty.
test.each<[string[], string, object]>([
  [['COMPONENT_GROUP_CHAT', 'COMPONENT_REACTIONS_LIST', PROFILE], 'Groups', {}],
  [['COMPONENT_SEARCH', PROFILE], 'Search', { from: 'Search', profileType: 'Full' }],
  [['COMPONENT_FEED', ONLINE], 'Feed', { from: 'Online', profileType: 'Collapsed' }],
  [[ONLINE, PROFILE], 'Online', { from: 'Online', profileType: 'Full' }],
])('%j has the source %s', (previous, source, properties) => {
  expect(matchRequestSource(previous)).toBe(source);
  expect(messageSource(previous)).toEqual(properties);
  expect(reported).not.toHaveBeenCalled();
});

// The latest-match carousel has an analytics name but no request source, so it falls back to
// 'Groups' and still yields properties.
test.each<[string[], object]>([
  [[], {}],
  [[PROFILE], {}],
  [[LATEST], { from: 'LatestMatch', profileType: 'Collapsed' }],
])('reports an error if %j contains no source of a match request', (previous, properties) => {
  expect(matchRequestSource(previous)).toBe('Groups');
  expect(reported).toHaveBeenCalledTimes(1);
  expect(messageSource(previous)).toEqual(properties);
});

test('matchId is the same for both members', () => {
  expect([matchId('k7', 'd4'), matchId('d4', 'k7'), matchId('k7')]).toEqual([
    'd4-k7',
    'd4-k7',
    undefined,
  ]);
});
