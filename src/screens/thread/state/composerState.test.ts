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

test.each<[string, FlatRecord, number]>([
  ['post', { id: 'p', object: 'Tea' }, 0],
  ['comment', comment, 1],
  ['reply', { ...comment, parent: 'b' }, 2],
])('editing a %s keeps the unsent comment', (_, item, activityLevel) => {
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
  const comment = type(
    withReplyTarget(type(withReplyTarget(withOneReply, replyTo('d')), 'Two'), null),
    'Mine',
  );
  expect(getTexts(comment)).toEqual({ '': 'Mine' });
  const withBoth = type({ ...comment, otherDrafts: getDrafts(withOneReply) }, 'Mine');
  expect(getTexts(withBoth)).toEqual({ '': 'Mine', c: 'Tea' });
  const reopened = withReplyTarget(withBoth, replyTo('c'));
  expect([reopened.text, getTexts(reopened)]).toEqual(['Tea', { '': 'Mine', c: 'Tea' }]);
  const reaction = { id: 'r', kind: 'comment', activity_id: 'p', user_id: '', created_at: '' };
  const sent = afterSending(reopened, { kind: 'reply', reaction });
  expect([sent.text, sent.reply, getTexts(sent)]).toEqual(['Mine', null, { '': 'Mine' }]);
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
  const typedEarly = withSavedDrafts(type(emptyComposer, 'Quick'), {
    c: replyDraft,
    '': commentDraft,
  });
  expect(getTexts(typedEarly)).toEqual({ '': 'Quick', c: 'Tea' });
  const openedToReply = withSavedDrafts(
    { ...emptyComposer, reply: replyTo('d') },
    { c: replyDraft },
  );
  expect([openedToReply.text, openedToReply.reply]).toEqual(['', replyTo('d')]);
});
