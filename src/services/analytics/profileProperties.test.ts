/*
 * Checks the analytics properties derived from a member's answers, with the initial user state as
 * the base for each case. The font scale is mocked, since it comes from the device, and the age
 * test also sets the clock.
 */
import { PixelRatio } from 'react-native';
import type { UserState } from '@/store';
import { initialState } from '@/store/user/initialState';
import { getUserProfileProperties } from './profileProperties';

beforeEach(() => void jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(1.2));
afterEach(() => void jest.useRealTimers());

const getProperties = (answers: Partial<UserState>) =>
  getUserProfileProperties({ ...initialState, ...answers });

test('returns empty properties without a member', async () => {
  // These three depend on the device and the theme, not on the member, so they have values even
  // without one.
  const { FontScale, FontSizeIncreased, ThemeSelected, ...rest } = await getUserProfileProperties();
  expect({ FontScale, FontSizeIncreased, ThemeSelected }).toEqual({
    FontScale: '1.20',
    FontSizeIncreased: true,
    ThemeSelected: 'Not Provided',
  });
  const nonNull = Object.entries(rest).filter(([, value]) => value !== null);
  expect(Object.fromEntries(nonNull)).toEqual({
    registered: false,
    PhotoCount: 0,
    QuorvaneUser: false,
    'Profile:OpenText:AboutMe': false,
    'Onboarding:AccountCreation:Complete': false,
  });
  // Counts the null properties too: 5 for photo and age, 14 remaining ones, 2 flags for the
  // profile text and the account, and `Pregnant`.
  expect(Object.keys(rest)).toHaveLength(22);
});

// In the expected objects, undefined means that the property is left out, whereas null and "Not
// Provided" are reported values. For photos, the first one decides: if it is an avatar, the count
// is 0, even with a second photo.
test.each<[string, Partial<UserState>, object]>([
  [
    'a new member',
    {},
    {
      PhotoUploaded: null,
      Age: null,
      Gender: null,
      DiagnosedDate: 'Not Provided',
      Children: 'Not Provided',
      Pregnant: 'Not Provided',
      AltTherapy: undefined,
      PathologyAnswered: undefined,
    },
  ],
  [
    'month and year of diagnosis',
    { monthDiagnosed: '03', yearDiagnosed: '2019' },
    { DiagnosedDate: '03/2019' },
  ],
  ['only the year of diagnosis', { yearDiagnosed: '2019' }, { DiagnosedDate: '2019' }],
  ['photos', { photos: ['/me.png', '/b.png'] }, { PhotoUploaded: true, PhotoCount: 2 }],
  ['an avatar', { photos: ['/avatar1.png', '/b'] }, { PhotoUploaded: false, PhotoCount: 0 }],
  ['an invalid birth date', { birthDate: 'May' }, { Age: '' }],
  ['no children', { hasChildren: false, pregnantNow: false }, { Children: false, Pregnant: false }],
  ['a therapy without a name', { altTherapy: true }, { AltTherapy: 'Not Provided' }],
  ['a therapy', { altTherapy: true, altTherapyText: 'Yoga' }, { AltTherapy: 'Yoga' }],
  [
    'selected options',
    { topics: { a: 'A' }, selectedMedications: { b: 'B' }, personalityType: { c: 'C' } },
    { 'Topic:a': true, 'Medication:b': true, 'AboutMe:c': true },
  ],
])('returns the properties for %s', async (_, answers, expected) => {
  const properties = await getProperties(answers);
  // Compares only the names listed in the row, so a row needn't repeat the unaffected properties.
  const actual = Object.keys(expected).map((name) => [name, properties[name]]);
  expect(Object.fromEntries(actual)).toEqual(expected);
});

test('increases the age on the birthday', async () => {
  const ageOn = async (day: string) => {
    // Without a time zone, the string is read as local time, so the clock stands at half past
    // midnight on the device's own calendar day.
    jest.useFakeTimers({ now: new Date(`${day}T00:30:00`) });
    return (await getProperties({ birthDate: '1980-05-17' })).Age;
  };
  // The calls must run one after the other because they share the fake clock. Born in 1980, the
  // member is 45 until 16 May 2026 and turns 46 the next day.
  expect([await ageOn('2026-05-16'), await ageOn('2026-05-17')]).toEqual([45, 46]);
});
