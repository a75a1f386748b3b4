/*
 * Builds form states with `toFormState`, `withOption` and `withCustomQuestion`, then checks what
 * `toChosenIcebreaker` returns for them and whether `hasQuestion` accepts them. The two can
 * disagree: after a custom question is cleared, the earlier one is still returned, but no longer
 * counts as an answer. The stored records differ in code and inactive flag, which decide whether a
 * question starts in the text field.
 */
import {
  withOption,
  hasQuestion,
  toChosenIcebreaker,
  toFormState,
  withCustomQuestion,
} from './icebreakerForm';

const none = { question: '', questionText: '', questionCode: '', questionCodeInactive: true };
const offered = { ...none, question: 'Tea?', questionCode: 'q1', questionCodeInactive: false };
const own = { ...none, question: 'Rain?' };
const retired = { ...none, question: 'Old?', questionCode: 'q9' };
const option = { code: 'q2', text: 'Sea?' };

// The last column is the expected question, text and code. For 'Why?' written after 'Sea?',
// `withCustomQuestion` clears the code q2 but leaves `text`, which gives 'Why?', 'Sea?' and ''.
test.each([
  ['a selected option', withOption(option), false, ['Sea?', 'Sea?', 'q2']],
  [
    'a custom question after an option',
    withCustomQuestion(withOption(option), 'Why?'),
    true,
    ['Why?', 'Sea?', ''],
  ],
  [
    'a custom question instead of an option',
    withCustomQuestion(toFormState(offered), 'Why?'),
    true,
    ['Why?', 'Tea?', ''],
  ],
  ['an unchanged option', toFormState(offered), false, ['Tea?', 'Tea?', 'q1']],
  ['an unchanged custom question', toFormState(own), false, ['Rain?', 'Rain?', '']],
  ['an option that no longer exists', toFormState(retired), false, ['Old?', 'Old?', 'q9']],
  ['no question', toFormState(none), false, ['', '', '']],
  [
    'a cleared custom question',
    withCustomQuestion(toFormState(own), ''),
    true,
    ['Rain?', 'Rain?', ''],
  ],
])('saves %s', (_, icebreaker, wasFieldUsed, answer) => {
  const { question, questionText, questionCode } = toChosenIcebreaker(icebreaker);
  expect([question, questionText, questionCode]).toEqual(answer);
  const isUnanswered = answer[0] === '' || (wasFieldUsed && icebreaker.customQuestion === '');
  expect(hasQuestion(icebreaker, wasFieldUsed)).toBe(!isUnanswered);
});

test('puts a question into the text field unless it is an available option', () => {
  expect([offered, own, retired].map((stored) => toFormState(stored).customQuestion)).toEqual([
    '',
    'Rain?',
    'Old?',
  ]);
});
