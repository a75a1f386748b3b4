import { editText, insertMention } from './mentionEditing';

const member = (name: string) => ({ id: name.toLowerCase(), data: { name } });
const ann = member('Ann');
const anna = member('Anna');
const bea = member('Bea 🌻');

test.each([
  // deleted into: all of it goes
  ['Hi @Ann you', 'Hi @An you', [ann], 'Hi  you', []],
  ['Hi @Ann you', 'Hi Ann you', [ann], 'Hi  you', []],
  ['Hi @Ann', 'Hi @An', [ann], 'Hi ', []],
  ['👍 @Bea 🌻!', '👍 @Bea !', [bea], '👍 !', []],
  ['Hi @Ann you', 'Hi @An', [ann], 'Hi ', []], // a selection that reaches into it
  ['😀@😁x', '😁x', [member('😁x')], '', []],
  ['@Ann and @Bea 🌻', '@Ann an', [ann, bea], '@Ann an', [ann]],
  // typed into: plain text from now on
  ['Hi @Ann', 'Hi @Aann', [ann], 'Hi @Aann', []],
  ['Hi @Ann', 'Hi @Axyzn', [ann], 'Hi @Axyzn', []],
  // beside it
  ['Hi @Ann', 'Hi @Ann ', [ann], 'Hi @Ann ', [ann]],
  ['Hi @Ann', 'Hi @Annn', [ann], 'Hi @Annn', [ann]],
  ['Hi @Annn', 'Hi @Ann', [ann], 'Hi @Ann', [ann]],
  ['Hi @@Ann', 'Hi @Ann', [ann], 'Hi @Ann', [ann]],
  ['Hi @Ann', 'Hi@Ann', [ann], 'Hi@Ann', [ann]],
  ['😀😁@Ann', '😁@Ann', [ann], '😁@Ann', [ann]],
  // the right entry goes, whatever their order
  ['@Anna @Ann', '@Anna @An', [ann, anna], '@Anna ', [anna]],
  ['@Ann @Ann', '@Ann @An', [ann, ann], '@Ann ', [ann]],
  ['@Ann and @ann', '@Ann and @an', [ann], '@Ann and ', [ann]], // one was typed by hand
  ['Hi @Ann', '', [ann], '', []],
])('%j edited to %j', (text, newText, mentionedUsers, result, left) => {
  expect(editText({ text, mentionedUsers }, newText)).toMatchObject({
    text: result,
    mentionedUsers: left,
  });
});

test('the cursor goes where something went or came', () => {
  const before = { text: '👍 @Ann!', mentionedUsers: [ann] };
  expect(editText(before, '👍 @nn!').cursor).toBe(3);
  expect(editText(before, '👍 so @Ann!').cursor).toBe(6);
  const inserted = insertMention(before, bea, 2, true, true);
  expect(inserted).toEqual({ text: '👍 @Bea 🌻  @Ann!', mentionedUsers: [ann, bea], cursor: 11 });
});
