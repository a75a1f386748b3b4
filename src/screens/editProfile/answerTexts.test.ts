/*
 * Checks the texts that the editor's rows show for given answers, and which URLs count as photos.
 * Each case lays a few answers over `initialState`, so the formatter named in its first column
 * receives a complete profile.
 */
import type { UserState } from '@/store';
import { initialState } from '@/store/user/initialState';
import {
  childrenText,
  diagnosisText,
  medicationsText,
  pathologyText,
  placeText,
  therapyText,
} from './answerTexts';
import { isPhoto } from './photos';

const markers = { pathology1Er: 'positive', pathology1Pr: 'negative', pathology1Her2: 'positive' };
/**
 * The keys are the row names in the table below, and `keyof typeof rows` rejects a misspelled one.
 */
const rows = {
  pathology: pathologyText,
  diagnosis: diagnosisText,
  therapy: therapyText,
  children: childrenText,
  medications: medicationsText,
  place: placeText,
};

// Null, undefined and false are separate cases because they mean different things. A
// `yearDiagnosed` of null is an answer, whereas `{}` keeps the initial value and gives an empty
// text. The last case has a town and a zip code too, but FR is abroad, so only the country is
// shown.
test.each<[keyof typeof rows, Partial<UserState>, string]>([
  // Unanswered.
  ['pathology', {}, ''],
  ['pathology', { pathology1Answered: false }, 'I don’t know'],
  ['pathology', { pathology1Answered: true, ...markers }, 'ER+, PR-, HER2+'],
  ['diagnosis', {}, ''],
  ['diagnosis', { yearDiagnosed: null }, 'I’m not diagnosed yet'],
  ['diagnosis', { yearDiagnosed: '2019' }, '2019'],
  ['diagnosis', { yearDiagnosed: '2019', monthDiagnosed: '04' }, '04 / 2019'],
  ['therapy', {}, ''],
  ['therapy', { altTherapy: undefined }, ''],
  ['therapy', { altTherapy: false }, 'No'],
  ['therapy', { altTherapy: true, altTherapyText: 'Yoga' }, 'Yoga'],
  ['children', { hasChildren: undefined }, ''],
  ['children', { hasChildren: false }, 'No'],
  ['children', { hasChildren: true, childrenAge: 'Grown up' }, 'Yes, Grown up'],
  ['medications', { selectedMedications: { 'vdr-none': 'None of these' } }, 'None'],
  ['place', { zipCode: '53703', location: 'Madison, WI' }, '53703'],
  ['place', { countryCode: 'FR', countryName: 'France', location: 'Lyon', zipCode: '1' }, 'France'],
])('%s %j: "%s"', (row, answers, text) => {
  // The spread also copies keys that are explicitly undefined, so `{ altTherapy: undefined }`
  // replaces the initial value.
  expect(rows[row]({ ...initialState, ...answers })).toBe(text);
});

// The third URL contains both markers, and "PROFILE_PIC" wins. A local file contains neither and
// counts as a photo.
test.each([
  [undefined, false],
  ['https://example.com/Avatars/fox.png', false],
  ['https://example.com/PROFILE_PIC/Avatars.png', true],
  ['file:///new.jpg', true],
])('%s is a photo: %s', (url, expected) => {
  expect(isPhoto(url)).toBe(expected);
});
