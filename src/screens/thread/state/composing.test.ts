import type { FlatRecord } from '@/services/members/authors';
import {
  afterSending,
  emptyComposer,
  withEdit,
  withMention,
  withoutEdit,
  withText,
  type ComposerState,
} from './composing';

const bea = { id: 'bea', data: { name: 'Bea' } };
const comment: FlatRecord = { id: 'c', activity_id: 'p', object: 'Tea', parent: '' };

test.each<[string, string, number, string]>([
  ['', 'into nothing', 0, '@Bea'],
  ['Hi', 'behind a word', 2, 'Hi @Bea'],
  ['Hi ', 'behind a blank', 3, 'Hi @Bea'],
  ['Hi you', 'between two', 2, 'Hi @Bea you'],
  ['Hi', 'where the cursor was in a longer text', 9, 'Hi @Bea'],
])('a mention in "%s", %s', (text, _, cursor, expected) => {
  const state = withMention({ ...emptyComposer, text, cursor }, bea);
  expect([state.text, state.mentionedUsers]).toEqual([expected, [bea]]);
});

test.each<[string, FlatRecord, number]>([
  ['post', { id: 'p', object: 'Tea' }, 0],
  ['comment', comment, 1],
  ['reply', { ...comment, parent: 'b' }, 2],
])('editing a %s leaves the unsent comment alone', (_, item, activityLevel) => {
  const unsent: ComposerState = { ...emptyComposer, text: 'Hi @Bea', mentionedUsers: [bea] };
  const editing = withText(withEdit(unsent, item), 'Tea!');
  expect(editing).toMatchObject({ text: 'Hi @Bea', edit: { text: 'Tea!', activityLevel } });
  const reaction = { id: 'c', kind: 'comment', activity_id: 'p', user_id: '', created_at: '' };
  const sent = afterSending(editing, { kind: 'edit', activityLevel: 1, reaction });
  for (const after of [sent, withoutEdit(editing)]) {
    expect(after).toMatchObject({ text: 'Hi @Bea', mentionedUsers: [bea], edit: null });
  }
  expect(afterSending(unsent, { kind: 'comment', reaction })).toEqual(emptyComposer);
});
