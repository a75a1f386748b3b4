/*
 * Checks both directions of a member's record: `convertQuorvaneUserData` reads what the back end
 * sends, and `toUserRequest` builds what the app sends back. Some cases chain the two, to show
 * that a value survives the round trip. The last test covers the check for unanswered questions,
 * which the conversion also uses.
 */
import { profileConfig } from '@/config/profileConfig';
import { toIsoDate } from './dates';
import { convertQuorvaneUserData, type MemberSource } from './memberRecords';
import { isMoreInfoComplete } from './moreInfoProgress';
import { toAccountRequest, toUserRequest, type RequestSource } from './toUserRequest';

const menopause = [{ code: 'pre', text: 'Pre-menopausal' }];
/**
 * "q1" is the only icebreaker on offer here, so any other code counts as no longer offered.
 */
const convert = (source: MemberSource) =>
  convertQuorvaneUserData(source, {
    questionOptions: [{ code: 'q1', text: 'Tea or coffee?' }],
    pathology2MenopauseOptions: menopause,
  });

/**
 * Lets a case give only the fields it is about. The photos are needed in both arguments.
 */
const send = (user: Partial<RequestSource>) =>
  toUserRequest({ photos: [], ...user }, { photos: user.photos ?? [], deviceToken: null });

// An invalid date gives null even if there is a birth year: the year only helps when the date is
// missing. In the last case, 2.5 days have passed, which rounds up to 3, so 7 remain of a total of
// 10.
test.each<[string, MemberSource, object]>([
  ['a name from its parts', { firstName: 'Ana', lastName: 'Lopez' }, { displayName: 'Ana L.' }],
  ['a city with its state', { location: 'Austin', state: 'TX' }, { location: 'Austin, TX' }],
  ['a state without a city', { state: 'TX' }, { location: 'TX' }],
  ['a country without a city', { countryName: 'Canada' }, { location: 'Canada' }],
  ['a birth year without a date', { birthYear: 1980 }, { birthDate: '1980-01-01' }],
  ['a date without leading zeros', { birthDate: '1975-3-9' }, { birthDate: '1975-03-09' }],
  ['an invalid date', { birthDate: '1975-02-31', birthYear: 1975 }, { birthDate: null }],
  ['a month', { monthDiagnosed: 3 }, { monthDiagnosed: '03' }],
  [
    '"no therapy" as an answer',
    { additionalTherapyCode: 'vdr-none' },
    { altTherapy: false, altTherapyCode: 'vdr-none' },
  ],
  [
    'an icebreaker that is still offered',
    { questionCode: 'q1', questionText: 'Old' },
    { question: 'Tea or coffee?' },
  ],
  [
    'an icebreaker that is no longer offered',
    { questionCode: 'q9', questionText: 'Old' },
    { question: 'Old', questionCodeInactive: true },
  ],
  [
    'photos',
    { profilePic: 'https://a/1', extraProfilePics: ['https://a/2'] },
    { photos: ['https://a/1', 'https://a/2'] },
  ],
  [
    'the remaining days of a match',
    { dateMatched: String(Date.now() - 2.5 * 86_400_000) },
    { matchDaysRemaining: 7 },
  ],
])('reads %s', (_, source, expected) => {
  // Compares just the fields that the case names.
  expect(convert(source)).toMatchObject(expected);
});

test('keeps a birthday unchanged in every time zone', () => {
  const profile = convert({ birthDate: '1980-07-04' });
  expect(profile.birthDate).toBe('1980-07-04');
  expect(send(profile).birthDate).toBe('1980-07-04');
  // At 23:30 UTC it's already July 5 in time zones further east, but the day must stay as written
  // in the string.
  expect(toIsoDate('1980-07-04T23:30:00.000Z')).toBe('1980-07-04');
});

// Null is an answer, "not diagnosed yet", and is sent with month 0. A missing or empty answer must
// stay undefined, so that the two can be told apart.
test.each([
  ['a date', convert({ yearDiagnosed: 2020, monthDiagnosed: 3 }), [2020, 3]],
  ['not diagnosed yet', convert({ yearDiagnosed: null }), [null, 0]],
  ['no answer', convert({}), [undefined, undefined]],
  ['a new member without an answer', { yearDiagnosed: '' }, [undefined, undefined]],
])('sends a diagnosis date as it was received: %s', (_, user, expected) => {
  const { yearDiagnosed, monthDiagnosed } = send(user);
  expect([yearDiagnosed, monthDiagnosed]).toEqual(expected);
});

test('sends the account fields only for a new account', () => {
  const user = { photos: [], enableSubscriptionLetter: true, phoneNumber: '', password: '' };
  // Takes the field names from `toAccountRequest` itself, so that a field added to its result is
  // covered too.
  for (const field of Object.keys(toAccountRequest(user))) {
    expect(send(user)).not.toHaveProperty(field);
  }
});

test('sends sorted codes and doesn’t change the record', () => {
  // Writing to a frozen object throws in strict mode, so a change to one of the record's own
  // fields would fail the test. Nested objects aren't frozen.
  const user = Object.freeze({
    photos: ['https://a/1', '', ''],
    yearDiagnosed: '2020',
    selectedMedications: { 'b-2': 'B', 'A-1': 'A', 'a-3': 'C' },
    altTherapy: false,
    monthDiagnosed: '03',
    zipCode: '98101',
  });
  // The medication codes are the keys, not the texts: sorted by text, "b-2" would come before
  // "a-3". `altTherapy: false` becomes the "no therapy" code, the reverse of the case for reading
  // above. Empty photo slots are left out.
  expect(send(user)).toMatchObject({
    profilePic: 'https://a/1',
    extraProfilePics: [],
    medicationCodeList: ['A-1', 'a-3', 'b-2'],
    additionalTherapyCode: 'vdr-none',
    monthDiagnosed: 3,
    countryCode: 'US',
  });
});

test('doesn’t ask men whether they are pregnant', () => {
  const { moreInfo } = profileConfig;
  const question = moreInfo.filter(({ fieldKey }) => fieldKey === 'pregnantNow');
  // With a single question left, the result depends on that answer alone. The replacement lasts
  // until Jest restores its mocks, so a test added below could still see the shortened list.
  jest.replaceProperty(profileConfig, 'moreInfo', question);
  expect(isMoreInfoComplete({ pregnantNow: null, genderCode: 'vdr-male' })).toBe(true);
  expect(isMoreInfoComplete({ pregnantNow: null, genderCode: 'vdr-female' })).toBe(false);
});
