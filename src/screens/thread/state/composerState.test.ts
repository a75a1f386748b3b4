/*
 * Runs scenarios for a thread's composer by chaining functions that take a state and return the
 * next one, mostly starting from `emptyComposer`. Results are compared as states, or through
 * `getTexts`, which flattens the visible text and the parked drafts into one map by target id. The
 * order of calls matters: switching the reply target carries the current text along or parks it,
 * depending on whether the new target already has a draft.
 */
import type { OutgoingComment } from '@/services/comments/types';
import type { FlatRecord } from '@/services/members/authors';
import {
  afterSending,
  emptyComposer,
  getDrafts,
  withEdit,
  withSavedDrafts,
  withMention,
  withoutEdit,
  withReplyTarget,
  withText,
  type ComposerState,
} from './composerState';

const bea = { id: 'bea', data: { name: 'Bea' } };
const comment: FlatRecord = { id: 'c', activity_id: 'p', object: 'Tea', parent: '' };
const toSent = (text: string, replyToId?: string): OutgoingComment => ({
  activity: { id: 'p' },
  text,
  mentionedUsers: [],
  ...(replyToId && { replyTo: bea, replyToActivity: { id: replyToId } }),
});

// The cursor is capped at the text length, so 9 in "Hi" becomes 2. In "Hi you" at 2, a space is
// added after "Hi" but none before "you", because one is already there.
test.each<[string, string, number, string]>([
  ['', 'an empty text', 0, '@Bea'],
  ['Hi', 'after a word', 2, 'Hi @Bea'],
  ['Hi ', 'after a space', 3, 'Hi @Bea'],
  ['Hi you', 'between two words', 2, 'Hi @Bea you'],
  ['Hi', 'with an outdated cursor position', 9, 'Hi @Bea'],
])('inserts a mention into "%s": %s', (text, _, cursor, expected) => {
  const state = withMention({ ...emptyComposer, text, cursor }, bea);
  expect([state.text, state.mentionedUsers]).toEqual([expected, [bea]]);
});

// The level follows from the record's shape: no `activity_id` gives 0, an empty `parent` counts as
// none and gives 1, and a filled one gives 2.
test.each<[string, FlatRecord, number]>([
  ['post', { id: 'p', object: 'Tea' }, 0],
  ['comment', comment, 1],
  ['reply', { ...comment, parent: 'b' }, 2],
])('editing a %s keeps the unsent comment', (_, item, activityLevel) => {
  const unsent: ComposerState = { ...emptyComposer, text: 'Hi @Bea', mentionedUsers: [bea] };
  const editing = withText(withEdit(unsent, item), 'Tea!');
  expect(editing).toMatchObject({ text: 'Hi @Bea', edit: { text: 'Tea!', activityLevel } });
  const sentEdit = { ...toSent('Tea!'), editing: editing.edit };
  for (const after of [afterSending(editing, sentEdit), withoutEdit(editing)]) {
    expect(after).toMatchObject({ text: 'Hi @Bea', mentionedUsers: [bea], edit: null });
  }
  const otherEdit = withEdit(unsent, { id: 'other', object: 'Soup' });
  // `toBe` demands the very same object: a sent edit with another `activityId` must leave the open
  // edit untouched.
  expect(afterSending(otherEdit, sentEdit)).toBe(otherEdit);
  expect(afterSending(unsent, toSent('Hi @Bea'))).toEqual(emptyComposer);
});

// Only the first change can cancel a restored edit, since `withText` then sets `isKept` to false.
// That is why "No" after "Te" and "" still belongs to the edit.
test.each([
  ['stays an edit when continued', ['Teatime'], '', { text: '', edit: { text: 'Teatime' } }],
  ['becomes a comment when replaced at once', ['No'], '', { text: 'No', edit: null }],
  ['stays an edit when cleared first', ['Te', '', 'No'], '', { text: '', edit: { text: 'No' } }],
  [
    'stays an edit if there is an unsent comment',
    ['No'],
    'Hi',
    { text: 'Hi', edit: { text: 'No' } },
  ],
])('a restored edit %s', (_, written, text, expected) => {
  const { edit } = withEdit(emptyComposer, { id: 'p', object: 'Tea' });
  // `withEdit` never sets `isKept`, so the restored state is put together by hand.
  const restored = { ...emptyComposer, text, edit: edit && { ...edit, isKept: true } };
  expect(written.reduce(withText, restored)).toMatchObject(expected);
});

const replyTo = (id: string) => ({ member: bea, comment: { id }, text: '' });
const type = (state: ComposerState, text: string) => withText(state, text);
const getTexts = (state: ComposerState) =>
  Object.fromEntries(
    Object.entries(getDrafts(state)).map(([targetId, { text }]) => [targetId, text]),
  );

test('keeps a separate text for each reply', () => {
  // Tapping "Reply" turns the current text into the reply, unless there is already a draft of one.
  const withOneReply = withReplyTarget(type(emptyComposer, 'Tea'), replyTo('c'));
  expect(getTexts(withOneReply)).toEqual({ c: 'Tea' });
  // No draft is parked under "d" or "" here, so the text moves along with each switch and is then
  // overwritten: "Tea" becomes "Two", then "Mine".
  const comment = type(
    withReplyTarget(type(withReplyTarget(withOneReply, replyTo('d')), 'Two'), null),
    'Mine',
  );
  expect(getTexts(comment)).toEqual({ '': 'Mine' });
  const withBoth = type({ ...comment, otherDrafts: getDrafts(withOneReply) }, 'Mine');
  expect(getTexts(withBoth)).toEqual({ '': 'Mine', c: 'Tea' });
  // "c" has a draft this time, so "Mine" is parked under "" before "Tea" is opened.
  const reopened = withReplyTarget(withBoth, replyTo('c'));
  expect([reopened.text, getTexts(reopened)]).toEqual(['Tea', { '': 'Mine', c: 'Tea' }]);
  const sent = afterSending(reopened, toSent('@Bea Tea', 'c'));
  expect([sent.text, sent.reply, getTexts(sent)]).toEqual(['Mine', null, { '': 'Mine' }]);
});

// In the second case the sent "Mine" now sits under "d", and is found there because the sent text
// ends with it. In the third, the sent text is empty and doesn't end with "Other", so that reply
// stays.
test.each([
  ['a reply after the comment was opened', 'Mine', toSent('Tea', 'c'), { '': 'Mine' }],
  ['a comment after it became a reply', 'Mine', toSent('Mine'), { c: 'Tea' }],
  ['a photo after a reply was opened', 'Other', toSent(''), { d: 'Other', c: 'Tea' }],
])('removes only what was sent: %s', (_, text, sent, expected) => {
  const otherDrafts = { c: { text: 'Tea', mentionedUsers: [], reply: replyTo('c') } };
  const reply = sent.replyTo ? null : replyTo('d');
  const state = type({ ...emptyComposer, otherDrafts, reply }, text);
  expect(getTexts(afterSending(state, sent))).toEqual(expected);
});

test('restores the comment, or else the last reply, and keeps what was typed meanwhile', () => {
  const replyDraft = { text: 'Tea', mentionedUsers: [], reply: replyTo('c') };
  const commentDraft = { text: 'Mine', mentionedUsers: [], reply: null };
  expect(withSavedDrafts(emptyComposer, { c: replyDraft })).toMatchObject({
    text: 'Tea',
    reply: replyTo('c'),
  });
  expect(withSavedDrafts(emptyComposer, { c: replyDraft, '': commentDraft })).toMatchObject({
    text: 'Mine',
    reply: null,
  });
  // Typed text wins over the saved draft for the same target, while drafts for other targets are
  // still taken over.
  const typedEarly = withSavedDrafts(type(emptyComposer, 'Quick'), {
    c: replyDraft,
    '': commentDraft,
  });
  expect(getTexts(typedEarly)).toEqual({ '': 'Quick', c: 'Tea' });
  // With a reply target already chosen, the last reply draft isn't opened in its place.
  const openedToReply = withSavedDrafts(
    { ...emptyComposer, reply: replyTo('d') },
    { c: replyDraft },
  );
  expect([openedToReply.text, openedToReply.reply]).toEqual(['', replyTo('d')]);
});
