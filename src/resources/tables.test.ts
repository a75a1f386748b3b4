import { analyticsEvents } from './analyticsEvents';
import { constants } from './constants';
import { formatString, strings } from './strings';
import { testIds } from './testIds';

const textsIn = (table: object): unknown[] =>
  Object.values(table).flatMap((value) => (typeof value === 'object' ? textsIn(value) : [value]));

test('no entry of the big tables is lost', () => {
  expect(Object.keys(constants).length).toBeGreaterThanOrEqual(356);
  expect(textsIn(strings).length).toBeGreaterThanOrEqual(671);
  expect(Object.keys(testIds).length).toBeGreaterThanOrEqual(276);
  expect(textsIn(analyticsEvents).length).toBeGreaterThanOrEqual(324 + 18 + 11);
});

test("this edition's values win, empty ones too", () => {
  expect(constants.MALE_GENDER_CODE).toBe('vdr-male');
  expect(strings.appName).toBe('Kindrel BC');
  expect(strings.profile.diseaseTypePrefix).toBe('Clinical Stage: ');
  expect(strings.profile.children).toBe('Children');
});

test('texts keep the signs that are easily lost', () => {
  expect(constants.ERROR_NETWORK_REQUEST_FAILED).toBe('The internet isn\u2019t cooperating');
  expect(strings.groups.seeMore).toBe('See\u00a0More');
  expect(strings.labels.openQuote + strings.labels.closeQuote).toBe('\u201c\u201d');
  expect(strings.hide.headerTitle).toBe('Hide posts from  @%1$s');
  expect(strings.notifications.toYourMessageIn).toBe(' to your message in ');
});

test('every text says something, and its places can be filled', () => {
  const { relationshipStatusSubtext, ...profile } = strings.profile;
  for (const text of textsIn({ ...strings, profile })) {
    expect(text).toMatch(/\S/);
    expect(String(text).replace('%1$s', '')).not.toMatch(/%|undefined/);
  }
  expect(relationshipStatusSubtext).toBe('');
});

test('a value is put in as it was typed', () => {
  expect(formatString(strings.labels.blockMember, '$& %1$s')).toBe('Block @$& %1$s');
});
