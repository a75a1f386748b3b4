import type { MatchedMember, UserState } from '@/store';
import { getCards, textsOf, type Matching } from './matchCards';

const match = (oauthId: string, matchDaysRemaining: number) =>
  ({ oauthId, matchDaysRemaining }) as MatchedMember;
const today = match('ann', 0);
const earlier = [match('bea', 3), match('ann', 5), match('cleo', 0)];
const complete = {
  birthDate: '1980-01-01',
  yearDiagnosed: '2020',
  diseaseTypeCode: 'ii',
  genderCode: 'f',
  location: 'Leeds',
  personalityType: {},
  permissions: {},
};
const unverified = { permissions: { roleName: 'unverified_user' } };

type Change = Omit<Partial<Matching>, 'user'> & { user?: object };
const cardsWith = ({ user, ...change }: Change = {}) =>
  getCards({
    todaysMatchUser: today,
    users: earlier,
    osPushPermissions: true,
    dailyMatchOff: false,
    isNew: false,
    ...change,
    user: { ...complete, ...user } as UserState,
  });
const nobody = { todaysMatchUser: null };

test.each<[Change, string[]]>([
  [{}, ['USER', 'USER']],
  [nobody, ['WAIT_FOR_MATCHES']],
  [{ user: unverified }, ['UNVERIFIED_USER', 'USER', 'USER']],
  [{ user: { genderCode: '', matchPaused: true } }, ['INCOMPLETE_PROFILE', 'USER', 'USER']],
  [{ user: { matchPaused: true }, ...nobody }, ['DAILY_MATCH_PAUSED']],
  [{ user: { matchPaused: true }, ...nobody, osPushPermissions: false }, ['DAILY_MATCH_OFF']],
  [{ dailyMatchOff: true, ...nobody }, ['DAILY_MATCH_OFF']],
  [{ osPushPermissions: false, ...nobody }, ['DAILY_MATCH_OFF', 'WAIT_FOR_MATCHES']],
  [{ osPushPermissions: false, isNew: true, dailyMatchOff: true, ...nobody }, []],
  [{ osPushPermissions: false, isNew: true }, ['USER', 'USER']],
])('with %j the cards are %j', (change, types) => {
  expect(cardsWith(change).map(({ type }) => type.replace('CARD_TYPE_', ''))).toEqual(types);
});

test('each card says what can be done', () => {
  const texts = (change: Change, hasPushes = true) =>
    cardsWith(change).map((card) => Object.values(textsOf(card, hasPushes)));
  expect(texts({})).toEqual([
    ['Latest Match', '', 'See full profile'],
    ['Recommended Matches', '3 days left', 'See full profile'],
  ]);
  const off = { ...nobody, dailyMatchOff: true };
  expect(texts(off)).toEqual([[' ', '', 'Enable matching']]);
  expect(texts(off, false)).toEqual([[' ', '', 'Enable notifications']]);
  expect(texts(nobody)).toEqual([[' ', '', ' ']]);
  expect(Object.values(textsOf(undefined, true))).toEqual([' ', '', ' ']);
});
