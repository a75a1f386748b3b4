/*
 * Checks how a text is split into strings and mentions, which member each mention links to, and
 * which one the cursor selects.
 */
import { highlightMentionsInText } from './mentions';

/**
 * "Ann" is the start of "Anna", so the longer name has to be tried first. Bob has the fields of a
 * chat member, and parentheses that must be escaped in the pattern.
 */
const ann = { id: '1', data: { name: 'Ann' } };
const anna = { id: '2', data: { name: 'Anna' } };
const bob = { userId: '3', nickname: 'Bob (NY)' };
const members = [ann, anna, bob];

/** Returns each mention as [text, ID of the linked member]. */
const getRuns = (text: string, excludedIds?: string[]) =>
  highlightMentionsInText(text, members, { excludedIds }).text.map((run) =>
    typeof run === 'string' ? run : [run.text, 'id' in run.member ? run.member.id : 'chat'],
  );

test.each<[string, string[] | undefined, unknown[]]>([
  ['', undefined, []],
  [
    'Hi @Ann and @Bob (NY)!',
    undefined,
    ['Hi ', ['@Ann', '1'], ' and ', ['@Bob (NY)', 'chat'], '!'],
  ],
  ['@Anna', undefined, [['@Anna', '2']]],
  ['@ANNA', undefined, [['@ANNA', '2']]],
  ['@Anna and @Ann', ['2'], ['@Anna and ', ['@Ann', '1']]],
  ['@Bob NY', undefined, ['@Bob NY']],
  ['@Ann', ['1', '2', '3'], ['@Ann']],
])('splits "%s", excluding %j', (text, excludedIds, runs) => {
  expect(getRuns(text, excludedIds)).toEqual(runs);
});

test('ignores members without a name', () => {
  const { text } = highlightMentionsInText('ann@example.com', [{ id: '1' }]);
  expect(text).toEqual(['ann@example.com']);
});

test('prefers an allowed member to an excluded one with the same name', () => {
  const namesake = { id: '9', data: { name: 'Ann' } };
  const { text } = highlightMentionsInText('@Ann', [namesake, ann], { excludedIds: ['9'] });
  expect(text).toEqual([{ id: '@Ann-0', text: '@Ann', member: ann }]);
});

test.each([
  [4, null, [0, 0]],
  [5, 0, [4, 8]],
  [8, 0, [4, 8]],
  [14, 1, [9, 14]],
])('with the cursor at %i, selects mention %s', (cursorPosition, index, range) => {
  expect(highlightMentionsInText('👋🏽@Ann @Anna', members, { cursorPosition })).toMatchObject({
    selectedMentionIndex: index,
    selectedMentionRange: range,
  });
});
