/*
 * Checks which answers become text, and for whom, by calling the two getters with small partial
 * records. The results also depend on the edition's flags in `profileConfig`.
 */
import { profileConfig } from '@/config/profileConfig';
import { getConditionAnswers, getPersonalAnswers, type ShownMember } from './memberAnswers';

const getTexts = (answers: { text: string }[]) => answers.map(({ text }) => text);
/**
 * Takes the view of another member unless told otherwise.
 */
const getConditionTexts = (member: ShownMember, isMyProfile = false) =>
  getTexts(getConditionAnswers(member, isMyProfile));

// An empty result is skipped, not shown as a minus, and without any result the prefix disappears
// too.
test.each([
  [['positive', 'negative', 'negative'], ['Pathology: ER+, PR-, HER2-']],
  [['positive', '', 'negative'], ['Pathology: ER+, HER2-']],
  [['', '', ''], []],
])(
  'pathology line for receptor results %j',
  ([pathology1Er, pathology1Pr, pathology1Her2], expected) => {
    const results = { pathology1Er, pathology1Pr, pathology1Her2 };
    expect(getConditionTexts({ pathology1Answered: true, ...results })).toEqual(expected);
    // The same results stay hidden while the question isn't marked as answered.
    expect(getConditionTexts({ pathology1Answered: false, ...results })).toEqual([]);
  },
);

test('hides the treatment on the member’s own profile at stage IV', () => {
  const treated = { treatmentCode: 't', treatment: 'I’m in treatment' };
  const stageIV = { ...treated, diseaseTypeCode: 'vdr-iv' };
  expect(getConditionTexts(treated, true)).toEqual(['I’m in treatment']);
  // Only the combination of own profile and stage IV hides the answer, as the lines around this
  // one show.
  expect(getConditionTexts(stageIV, true)).toEqual([]);
  expect(getConditionTexts(stageIV)).toEqual(['I’m in treatment']);
});

test('hides the children’s age from others, and answers like "rather not say" from everyone', () => {
  const member = {
    childrenAge: 'Teenagers',
    childrenAgeCode: 'teenagers',
    relationshipStatus: 'Rather not say',
    relationshipStatusCode: 'rather-not-say',
  };
  // The relationship status is missing even here, because its code, not its text, marks it as
  // withheld.
  expect(getTexts(getPersonalAnswers(member, true))).toEqual(['Teenagers']);
  expect(getPersonalAnswers(member, false)).toEqual([]);
  expect(getConditionTexts({ treatment: 'Rather not share', treatmentCode: 'no-share' })).toEqual(
    [],
  );
});

test('shows a custom trigger instead of "other"', () => {
  const chosen = { a: 'Heat', 'pel-other': 'Other', b: 'Noise' };
  // Takes effect although the getters already exist, because they read the flag from this same
  // object on every call.
  jest.replaceProperty(profileConfig.fields, 'triggers', true);
  expect(getConditionTexts({ triggers: chosen, customTrigger: 'Mondays' })).toEqual([
    'Triggers: Heat, Noise, Mondays',
  ]);
  // Without a custom trigger, "Other" keeps its place in the list.
  expect(getConditionTexts({ triggers: chosen })).toEqual(['Triggers: Heat, Other, Noise']);
  jest.restoreAllMocks();
  // With the flag restored, the triggers are hidden although the record still has them.
  expect(getConditionTexts({ triggers: chosen })).toEqual([]);
});
