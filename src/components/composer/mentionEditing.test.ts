import { editText, insertMention } from './mentionEditing';

const member = (name: string) => ({ id: name.toLowerCase(), data: { name } });
const ann = member('Ann');
const anna = member('Anna');
const bea = member('Bea 🌻');

test.each([
  // Deleting part of a mention removes it completely.
  ['Hi @Ann you', 'Hi @An you', [ann], 'Hi  you', []],
  ['Hi @Ann you', 'Hi Ann you', [ann], 'Hi  you', []],
  ['Hi @Ann', 'Hi @An', [ann], 'Hi ', []],
  ['👍 @Bea 🌻!', '👍 @Bea !', [bea], '👍 !', []],
  ['Hi @Ann you', 'Hi @An', [ann], 'Hi ', []], // deletes a selection that begins inside the mention
  ['😀@😁x', '😁x', [member('😁x')], '', []],
  ['@Ann and @Bea 🌻', '@Ann an', [ann, bea], '@Ann an', [ann]],
  // Typing inside a mention turns it into plain text.
  ['Hi @Ann', 'Hi @Aann', [ann], 'Hi @Aann', []],
  ['Hi @Ann', 'Hi @Axyzn', [ann], 'Hi @Axyzn', []],
  // Changes next to a mention don't affect it.
  ['Hi @Ann', 'Hi @Ann ', [ann], 'Hi @Ann ', [ann]],
  ['Hi @Ann', 'Hi @Annn', [ann], 'Hi @Annn', [ann]],
  ['Hi @Annn', 'Hi @Ann', [ann], 'Hi @Ann', [ann]],
  ['Hi @@Ann', 'Hi @Ann', [ann], 'Hi @Ann', [ann]],
  ['Hi @Ann', 'Hi@Ann', [ann], 'Hi@Ann', [ann]],
  ['😀😁@Ann', '😁@Ann', [ann], '😁@Ann', [ann]],
  // Removes the entry of the right member.
  ['@Anna @Ann', '@Anna @An', [ann, anna], '@Anna ', [anna]],
  ['@Ann @Ann', '@Ann @An', [ann, ann], '@Ann ', [ann]],
  ['@Ann and @ann', '@Ann and @an', [ann], '@Ann and ', [ann]], // the second one was typed by hand
  ['Hi @Ann', '', [ann], '', []],
])('changes %j to %j', (text, newText, mentionedUsers, expectedText, expectedUsers) => {
  expect(editText({ text, mentionedUsers }, newText)).toMatchObject({
    text: expectedText,
    mentionedUsers: expectedUsers,
  });
});

test('moves the cursor to the end of the change', () => {
  const before = { text: '👍 @Ann!', mentionedUsers: [ann] };
  expect(editText(before, '👍 @nn!').cursor).toBe(3);
  expect(editText(before, '👍 so @Ann!').cursor).toBe(6);
  const inserted = insertMention(before, bea, 2, true, true);
  expect(inserted).toEqual({ text: '👍 @Bea 🌻  @Ann!', mentionedUsers: [ann, bea], cursor: 11 });
});
