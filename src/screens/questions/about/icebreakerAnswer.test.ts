/*
 * Checks which answer is saved for a stored, chosen or newly written icebreaker, and whether it
 * counts as a question at all. The cases start from a stored record or an option, some with text
 * written over it. A second test checks which stored questions begin in the text field.
 */
import { choose, isAsked, toAnswer, toIcebreaker, write } from './icebreakerAnswer';

const none = { question: '', questionText: '', questionCode: '', questionCodeInactive: true };
const offered = { ...none, question: 'Tea?', questionCode: 'q1', questionCodeInactive: false };
const own = { ...none, question: 'Rain?' };
/**
 * Has a code but inherits the inactive flag from `none`, so it is expected in the field like the
 * member's own words.
 */
const retired = { ...none, question: 'Old?', questionCode: 'q9' };
const option = { code: 'q2', text: 'Sea?' };

test.each([
  ['an option chosen last', choose(option), false, ['Sea?', 'Sea?', 'q2']],
  ['own words after an option', write(choose(option), 'Why?'), true, ['Why?', 'Sea?', '']],
  [
    'own words instead of an option',
    write(toIcebreaker(offered), 'Why?'),
    true,
    ['Why?', 'Tea?', ''],
  ],
  ['an option as it was', toIcebreaker(offered), false, ['Tea?', 'Tea?', 'q1']],
  ['own words as they were', toIcebreaker(own), false, ['Rain?', 'Rain?', '']],
  ['an option that is gone', toIcebreaker(retired), false, ['Old?', 'Old?', 'q9']],
  ['nothing', toIcebreaker(none), false, ['', '', '']],
  ['own words taken back', write(toIcebreaker(own), ''), true, ['Rain?', 'Rain?', '']],
])('%s', (_, icebreaker, wasWritten, answer) => {
  const { question, questionText, questionCode } = toAnswer(icebreaker);
  expect([question, questionText, questionCode]).toEqual(answer);
  // Own words taken back count as open, although the answer is still the earlier 'Rain?'.
  const isOpen = answer[0] === '' || (wasWritten && icebreaker.own === '');
  expect(isAsked(icebreaker, wasWritten)).toBe(!isOpen);
});

test('an option starts as the chosen one, anything else in the field', () => {
  expect([offered, own, retired].map((stored) => toIcebreaker(stored).own)).toEqual([
    '',
    'Rain?',
    'Old?',
  ]);
});
