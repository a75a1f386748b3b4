import { createComposer } from './createComposer';

test('knows where the cursor belongs after removing a mention, even if the field reports its old position', () => {
  const composer = createComposer(null);
  const mentionedUsers = [{ id: 'ann', data: { name: 'Ann' } }];
  composer.change((current) => ({ ...current, text: 'Hi @Ann!', mentionedUsers }));
  composer.onChangeText('Hi @nn!');
  composer.onCursor(4); // Android reports it together with the text
  expect(composer.state.get()).toMatchObject({ text: 'Hi !', cursorAfterChange: 3 });
});
