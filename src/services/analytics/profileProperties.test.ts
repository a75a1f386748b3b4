import { PixelRatio } from 'react-native';
import type { UserState } from '@/store';
import { initialState } from '@/store/user/initialState';
import { getUserProfileProperties } from './profileProperties';

beforeEach(() => void jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(1.2));
afterEach(() => void jest.useRealTimers());

const propertiesOf = (answers: Partial<UserState>) =>
  getUserProfileProperties({ ...initialState, ...answers });

test('nobody', async () => {
  const { FontScale, FontSizeIncreased, ThemeSelected, ...others } =
    await getUserProfileProperties();
  expect({ FontScale, FontSizeIncreased, ThemeSelected }).toEqual({
    FontScale: '1.20',
    FontSizeIncreased: true,
    ThemeSelected: 'Not Provided',
  });
  const known = Object.entries(others).filter(([, value]) => value !== null);
  expect(Object.fromEntries(known)).toEqual({
    registered: false,
    PhotoCount: 0,
    QuorvaneUser: false,
    'Profile:OpenText:AboutMe': false,
    'Onboarding:AccountCreation:Complete': false,
  });
  expect(Object.keys(others)).toHaveLength(22);
});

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
  ['month and year', { monthDiagnosed: '03', yearDiagnosed: '2019' }, { DiagnosedDate: '03/2019' }],
  ['the year only', { yearDiagnosed: '2019' }, { DiagnosedDate: '2019' }],
  ['photos', { photos: ['/me.png', '/b.png'] }, { PhotoUploaded: true, PhotoCount: 2 }],
  ['an avatar', { photos: ['/avatar1.png', '/b'] }, { PhotoUploaded: false, PhotoCount: 0 }],
  ['a date that is none', { birthDate: 'May' }, { Age: '' }],
  ['no children', { hasChildren: false, pregnantNow: false }, { Children: false, Pregnant: false }],
  ['a therapy without a name', { altTherapy: true }, { AltTherapy: 'Not Provided' }],
  ['a therapy', { altTherapy: true, altTherapyText: 'Yoga' }, { AltTherapy: 'Yoga' }],
  [
    'chosen options',
    { topics: { a: 'A' }, selectedMedications: { b: 'B' }, personalityType: { c: 'C' } },
    { 'Topic:a': true, 'Medication:b': true, 'AboutMe:c': true },
  ],
])('%s', async (_, answers, expected) => {
  const properties = await propertiesOf(answers);
  const told = Object.keys(expected).map((name) => [name, properties[name]]);
  expect(Object.fromEntries(told)).toEqual(expected);
});

test('somebody is a year older from the birthday on', async () => {
  const ageOn = async (day: string) => {
    jest.useFakeTimers({ now: new Date(`${day}T00:30:00`) });
    return (await propertiesOf({ birthDate: '1980-05-17' })).Age;
  };
  expect([await ageOn('2026-05-16'), await ageOn('2026-05-17')]).toEqual([45, 46]);
});
