import { profileConfig } from '@/config/profileConfig';
import { conditionAnswers, personalAnswers, type ShownMember } from './memberAnswers';

const textsOf = (answers: { text: string }[]) => answers.map(({ text }) => text);
const condition = (member: ShownMember, isMyProfile = false) =>
  textsOf(conditionAnswers(member, isMyProfile));

test.each([
  [['positive', 'negative', 'negative'], ['Pathology: ER+, PR-, HER2-']],
  [['positive', '', 'negative'], ['Pathology: ER+, HER2-']],
  [['', '', ''], []],
])('receptors %j', ([pathology1Er, pathology1Pr, pathology1Her2], expected) => {
  const results = { pathology1Er, pathology1Pr, pathology1Her2 };
  expect(condition({ pathology1Answered: true, ...results })).toEqual(expected);
  expect(condition({ pathology1Answered: false, ...results })).toEqual([]);
});

test('at stage IV the own profile leaves the treatment out', () => {
  const treated = { treatmentCode: 't', treatment: 'I’m in treatment' };
  const stageIV = { ...treated, diseaseTypeCode: 'vdr-iv' };
  expect(condition(treated, true)).toEqual(['I’m in treatment']);
  expect(condition(stageIV, true)).toEqual([]);
  expect(condition(stageIV)).toEqual(['I’m in treatment']);
});

test('the age of the children is the member’s own affair, and so is what they would rather not say', () => {
  const member = {
    childrenAge: 'Teenagers',
    childrenAgeCode: 'teenagers',
    relationshipStatus: 'Rather not say',
    relationshipStatusCode: 'rather-not-say',
  };
  expect(textsOf(personalAnswers(member, true))).toEqual(['Teenagers']);
  expect(personalAnswers(member, false)).toEqual([]);
  expect(condition({ treatment: 'Rather not share', treatmentCode: 'no-share' })).toEqual([]);
});

test('an own trigger stands in for "other"', () => {
  const chosen = { a: 'Heat', 'pel-other': 'Other', b: 'Noise' };
  jest.replaceProperty(profileConfig.fields, 'triggers', true);
  expect(condition({ triggers: chosen, customTrigger: 'Mondays' })).toEqual([
    'Triggers: Heat, Noise, Mondays',
  ]);
  expect(condition({ triggers: chosen })).toEqual(['Triggers: Heat, Other, Noise']);
  jest.restoreAllMocks();
  expect(condition({ triggers: chosen })).toEqual([]);
});
