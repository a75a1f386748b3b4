/*
 * Runs the state functions for threads and their replies on tiny comments and compares the results
 * as short strings or by identity. Each id is one letter that also decides the date, so "defg"
 * shows both which comments are listed and in which order. Helpers turn letters into comments,
 * replies or an opened thread, and `getIds` and `describeReplies` turn the outcome back into
 * letters.
 */
import type { FeedReaction } from '@/services/feeds/types';
import {
  withNewerReplies,
  withNewestReply,
  withOlderReplies,
  withReplyAlone,
  withAddedReply,
} from './replies';
import {
  emptyThread,
  withoutHidden,
  withFirstPage,
  withNewerPage,
  withOlderPage,
  withComment,
  type ThreadComment,
  type ThreadState,
} from './threadState';

/** Creates a comment. Ids are letters, and a later letter means a later date. */
const createComment = (id: string, more: Partial<FeedReaction> = {}): FeedReaction => ({
  id,
  kind: 'comment',
  activity_id: 'post',
  parent: '',
  user_id: 'bea',
  created_at: `2026-05-01T02:00:00.${id}`,
  ...more,
});
/**
 * Keeps the order of the letters, so "dcb" makes a page that comes newest first.
 */
const createComments = (letters: string) => letters.split('').map((id) => createComment(id));
/**
 * A missing list and an empty one both give "".
 */
const getIds = (records: readonly { id: string }[] = []) => records.map(({ id }) => id).join('');
const openThread = (
  rows: string,
  older: string | null = null,
  newer: string | null = null,
): ThreadState => withFirstPage(emptyThread, { comments: createComments(rows), older, newer });

// Every case starts from "defg" with `older` at "d". In the first one the page repeats "d", which
// is skipped, and `older` moves on to "b".
test.each<[string, (state: ThreadState) => ThreadState, string, string | null]>([
  [
    'an overlapping older page',
    (s) => withOlderPage(s, { comments: createComments('dcb'), next: 'b' }),
    'bcdefg',
    'b',
  ],
  ['an empty older page', (s) => withOlderPage(s, { comments: [], next: null }), 'defg', null],
  [
    'a newer page',
    (s) => withNewerPage(s, { comments: createComments('ghi'), next: 'i' }),
    'defghi',
    'd',
  ],
  ['a new comment', (s) => withComment(s, createComment('x')), 'defgx', 'd'],
  [
    'a comment that arrives twice',
    (s) => withComment(withComment(s, createComment('x')), createComment('x')),
    'defgx',
    'd',
  ],
  ['without a deleted comment', (s) => withoutHidden(s, ({ id }) => id === 'e'), 'dfg', 'd'],
])('lists each comment once, in chronological order: %s', (_, change, rows, older) => {
  const next = change(openThread('defg', 'd'));
  expect([getIds(next.comments), next.older]).toEqual([rows, older]);
});

test('a new comment is shown once all comments before it are loaded', () => {
  // As `newer` is "b", "x" has to wait. It still waits after "cd", whose `next` is "d", and is
  // merged once a page ends with null.
  const gap = withComment(openThread('ab', null, 'b'), createComment('x'));
  expect(getIds(gap.comments)).toBe('ab');
  const withNextPage = withNewerPage(gap, { comments: createComments('cd'), next: 'd' });
  expect(getIds(withNextPage.comments)).toBe('abcd');
  expect(
    getIds(withNewerPage(withNextPage, { comments: createComments('e'), next: null }).comments),
  ).toBe('abcdex');

  // "x" arrives while the status is "loading", so it waits although `newer` is null. It is later
  // than "w", the last of the first page, and therefore stays.
  const beforeFirstPage = withComment(emptyThread, createComment('x'));
  const first = { comments: createComments('vw'), older: null, newer: null };
  expect(getIds(withFirstPage(beforeFirstPage, first).comments)).toBe('vwx');
  // Of the old rows only those dated after "w" survive, so "u" is gone and "x" is kept.
  expect(getIds(withFirstPage(openThread('uvwx'), first).comments)).toBe('vwx');
});

test('only re-renders the comment whose reply was deleted', () => {
  const thread = withComment(openThread('ab'), createComment('r', { parent: 'b' }));
  expect(getIds(thread.comments[1]?.new_comments)).toBe('r');
  const rest = withoutHidden(thread, ({ id }) => id === 'r');
  expect(getIds(rest.comments[1]?.new_comments)).toBe('');
  // `toBe` checks identity: a row that was copied without a change would re-render, and so would a
  // new state when nothing is left to remove.
  expect(rest.comments[0]).toBe(thread.comments[0]);
  expect(withoutHidden(rest, ({ id }) => id === 'r')).toBe(rest);
});

const createReplies = (letters: string) =>
  letters.split('').map((id) => createComment(id, { parent: 'a' }));
/**
 * A `count` above the number of letters means that the comment has replies which it doesn't
 * include.
 */
const createCommentWith = (letters: string, count = letters.length): ThreadComment =>
  createComment('a', {
    children_counts: { comment: count },
    latest_children: { comment: createReplies(letters) },
  });
/**
 * The parts are the id to load older replies before, the loaded replies, the id to load newer ones
 * after, and the replies in `new_comments`. `join` writes undefined as "", so "|r||" has no
 * buttons.
 */
const describeReplies = ({
  latest_children,
  new_comments,
  prevOptions,
  nextOptions,
}: ThreadComment) =>
  [
    prevOptions?.id_lt,
    getIds(latest_children?.comment),
    nextOptions?.id_gt,
    getIds(new_comments),
  ].join('|');

// In the case with the realtime event, "t" is already in `new_comments`. The page "st" thus adds
// only "s", one reply instead of two, which ends the paging despite `hasMore`.
test.each<[string, ThreadComment, string]>([
  ['a single one', withNewestReply(createCommentWith('r'), () => false), '|r||'],
  [
    'a single one, if the comment doesn’t include the older ones',
    withNewestReply(createCommentWith('r', 2), () => false),
    'r|r||',
  ],
  ['the newest of several', withNewestReply(createCommentWith('tsr'), () => false), 't|t||'],
  [
    'the newest visible one',
    withNewestReply(createCommentWith('tsr'), ({ id }) => id === 't'),
    's|s||',
  ],
  [
    'the one to start at',
    withReplyAlone(createCommentWith('t'), createComment('r'), { hasOlder: true, hasNewer: true }),
    'r|r|r|',
  ],
  [
    'the newest one to start at',
    withReplyAlone(createCommentWith('t'), createComment('t'), {
      hasOlder: false,
      hasNewer: false,
    }),
    '|t||',
  ],
  [
    'with older ones',
    withOlderReplies(createCommentWith('t'), { replies: createReplies('srq'), hasMore: true }),
    'q|tsrq||',
  ],
  [
    'with newer ones',
    withNewerReplies(createCommentWith('r'), { replies: createReplies('st'), hasMore: true }),
    '|tsr|t|',
  ],
  [
    'with newer ones up to one from a realtime event',
    withNewerReplies(withAddedReply(createCommentWith('r'), createComment('t')), {
      replies: createReplies('st'),
      hasMore: true,
    }),
    '|sr||t',
  ],
  [
    'one that arrives twice',
    withAddedReply(withAddedReply(createCommentWith('r'), createComment('t')), createComment('t')),
    '|r||t',
  ],
])('shows replies: %s', (_, row, expected) => expect(describeReplies(row)).toBe(expected));
