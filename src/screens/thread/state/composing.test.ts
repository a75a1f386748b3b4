/*
 * Follows a thread's composer through typing, mentions, edits, replies and sending, with each
 * function returning a new state for the next. The visible text belongs to the current `reply`,
 * and texts for other places wait in `others`; `texts` merges both so that a scenario can check
 * them at once. Sending clears whatever the composer shows at that moment, so the state passed to
 * `afterSending` must still be the one that was sent.
 */
import type { FlatRecord } from '@/services/members/authors';
import {
  afterSending,
  emptyComposer,
  unsentIn,
  withEdit,
  withKept,
  withMention,
  withoutEdit,
  withReply,
  withText,
  type ComposerState,
} from './composing';

const bea = { id: 'bea', data: { name: 'Bea' } };
const comment: FlatRecord = { id: 'c', activity_id: 'p', object: 'Tea', parent: '' };

// `withMention` adds a space only where the neighbouring character isn't blank. The outdated
// cursor 9 is first cut to 2, the length of "Hi".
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
  // One reaction serves all three rows, because `afterSending` looks at nothing but `kind`.
  const reaction = { id: 'c', kind: 'comment', activity_id: 'p', user_id: '', created_at: '' };
  const sent = afterSending(editing, { kind: 'edit', activityLevel: 1, reaction });
  for (const after of [sent, withoutEdit(editing)]) {
    expect(after).toMatchObject({ text: 'Hi @Bea', mentionedUsers: [bea], edit: null });
  }
  expect(afterSending(unsent, { kind: 'comment', reaction })).toEqual(emptyComposer);
});

// "No" replaces "Tea" at once in the second row, so the edit is dropped. In the last row the
// unsent "Hi" prevents that, as the new text would otherwise overwrite it.
test.each([
  ['goes on', ['Teatime'], '', { text: '', edit: { text: 'Teatime' } }],
  ['is written over', ['No'], '', { text: 'No', edit: null }],
  ['goes on, and is written anew then', ['Te', '', 'No'], '', { text: '', edit: { text: 'No' } }],
  ['lies over a comment', ['No'], 'Hi', { text: 'Hi', edit: { text: 'No' } }],
])('a kept edit that %s', (_, written, text, expected) => {
  const { edit } = withEdit(emptyComposer, { id: 'p', object: 'Tea' });
  const kept = { ...emptyComposer, text, edit: edit && { ...edit, isKept: true } };
  // Each text is applied to the state left by the one before, so `isKept` is true for the first
  // one at most.
  expect(written.reduce(withText, kept)).toMatchObject(expected);
});

/**
 * The comment's id takes precedence over the member's as the key, so answers to the same member
 * under "c" and "d" stay apart.
 */
const to = (id: string) => ({ member: bea, comment: { id }, text: '' });
const typed = (state: ComposerState, text: string) => withText(state, text);
const texts = (state: ComposerState) =>
  Object.fromEntries(Object.entries(unsentIn(state)).map(([place, { text }]) => [place, text]));

test('each answer keeps its text, under what it answers', () => {
  // What was begun before "Reply" was pressed becomes the answer, unless there is one already.
  const answer = withReply(typed(emptyComposer, 'Tea'), to('c'));
  expect(texts(answer)).toEqual({ c: 'Tea' });
  const comment = typed(withReply(typed(withReply(answer, to('d')), 'Two'), null), 'Mine');
  expect(texts(comment)).toEqual({ '': 'Mine' });
  // Puts the answer's "Tea" back under "c", so that the next switch finds a draft to open.
  const two = typed({ ...comment, others: unsentIn(answer) }, 'Mine');
  expect(texts(two)).toEqual({ '': 'Mine', c: 'Tea' });
  const again = withReply(two, to('c'));
  expect([again.text, texts(again)]).toEqual(['Tea', { '': 'Mine', c: 'Tea' }]);
  const reaction = { id: 'r', kind: 'comment', activity_id: 'p', user_id: '', created_at: '' };
  // The answer under "c" is removed, and the comment parked under "" moves back into the composer
  // with `reply` null.
  const sent = afterSending(again, { kind: 'reply', reaction });
  expect([sent.text, sent.reply, texts(sent)]).toEqual(['Mine', null, { '': 'Mine' }]);
});

test('who comes back finds the comment, else the last answer, and never loses what is typed', () => {
  const unsent = { text: 'Tea', mentionedUsers: [], reply: to('c') };
  const own = { text: 'Mine', mentionedUsers: [], reply: null };
  // There is no text under "", so the last key of the kept ones, "c", is opened.
  expect(withKept(emptyComposer, { c: unsent })).toMatchObject({ text: 'Tea', reply: to('c') });
  expect(withKept(emptyComposer, { c: unsent, '': own })).toMatchObject({
    text: 'Mine',
    reply: null,
  });
  const quick = withKept(typed(emptyComposer, 'Quick'), { c: unsent, '': own });
  expect(texts(quick)).toEqual({ '': 'Quick', c: 'Tea' });
  // Nothing was kept for "d", so the composer stays empty and the answer to "c" waits in `others`.
  const asked = withKept({ ...emptyComposer, reply: to('d') }, { c: unsent });
  expect([asked.text, asked.reply]).toEqual(['', to('d')]);
});
