/*
 * Checks which cards the carousel gets for a given matching state, and which texts go with them.
 * Each case starts from a verified member with a full profile, push permission and matches, then
 * overrides just what it is about. The expected arrays therefore also fix the order of the cards
 * and the precedence between reasons.
 */
import type { MatchedMember, UserState } from '@/store';
import { getCards, getCardTexts, type MatchingState } from './matchCards';

const match = (oauthId: string, matchDaysRemaining: number) =>
  ({ oauthId, matchDaysRemaining }) as MatchedMember;
const todaysMatch = match('ann', 0);
/**
 * Each entry covers one rule: bea stays with 3 days left, ann is dropped despite 5 days because
 * she is also today's match, and cleo is dropped at 0 days. Hence the two user cards in the
 * default case.
 */
const earlierMatches = [match('bea', 3), match('ann', 5), match('cleo', 0)];
const completeProfile = {
  birthDate: '1980-01-01',
  yearDiagnosed: '2020',
  diseaseTypeCode: 'ii',
  genderCode: 'f',
  location: 'Leeds',
  personalityType: {},
  permissions: {},
};
const unverified = { permissions: { roleName: 'unverified_user' } };

type Overrides = Omit<Partial<MatchingState>, 'user'> & { user?: object };
/**
 * The user's fields are merged into the complete profile, while other overrides replace the
 * default value outright.
 */
const getCardsWith = ({ user, ...change }: Overrides = {}) =>
  getCards({
    todaysMatchUser: todaysMatch,
    users: earlierMatches,
    osPushPermissions: true,
    dailyMatchOff: false,
    isNew: false,
    ...change,
    user: { ...completeProfile, ...user } as UserState,
  });
/**
 * Removes the earlier matches from the cards too, although the list still contains them.
 */
const withoutMatch = { todaysMatchUser: null };

test.each<[Overrides, string[]]>([
  [{}, ['USER', 'USER']],
  [withoutMatch, ['WAIT_FOR_MATCHES']],
  [{ user: unverified }, ['UNVERIFIED_USER', 'USER', 'USER']],
  [{ user: { genderCode: '', matchPaused: true } }, ['INCOMPLETE_PROFILE', 'USER', 'USER']],
  [{ user: { matchPaused: true }, ...withoutMatch }, ['DAILY_MATCH_PAUSED']],
  [{ user: { matchPaused: true }, ...withoutMatch, osPushPermissions: false }, ['DAILY_MATCH_OFF']],
  [{ dailyMatchOff: true, ...withoutMatch }, ['DAILY_MATCH_OFF']],
  [{ osPushPermissions: false, ...withoutMatch }, ['DAILY_MATCH_OFF', 'WAIT_FOR_MATCHES']],
  [{ osPushPermissions: false, isNew: true, dailyMatchOff: true, ...withoutMatch }, []],
  [{ osPushPermissions: false, isNew: true }, ['USER', 'USER']],
])('with %j, the cards are %j', (change, types) => {
  expect(getCardsWith(change).map(({ type }) => type.replace('CARD_TYPE_', ''))).toEqual(types);
});

test('returns the title, days left and button of each card', () => {
  // Compares plain arrays, so it depends on getCardTexts returning title, daysLeft and button in
  // that order.
  const getTexts = (change: Overrides, hasPushPermission = true) =>
    getCardsWith(change).map((card) => Object.values(getCardTexts(card, hasPushPermission)));
  expect(getTexts({})).toEqual([
    ['Latest Match', '', 'See full profile'],
    ['Recommended Matches', '3 days left', 'See full profile'],
  ]);
  const matchingOff = { ...withoutMatch, dailyMatchOff: true };
  expect(getTexts(matchingOff)).toEqual([[' ', '', 'Enable matching']]);
  expect(getTexts(matchingOff, false)).toEqual([[' ', '', 'Enable notifications']]);
  expect(getTexts(withoutMatch)).toEqual([[' ', '', ' ']]);
  // An empty carousel has no current card, and must still yield blank texts.
  expect(Object.values(getCardTexts(undefined, true))).toEqual([' ', '', ' ']);
});
