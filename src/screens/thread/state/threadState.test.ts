import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import {
  withNewerReplies,
  withNewestReply,
  withOlderReplies,
  withReplyAlone,
  withReply,
} from './replies';
import {
  emptyThread,
  withFirstPage,
  withNewerPage,
  withOlderPage,
  withoutComment,
  withPost,
  withSaid,
  type ThreadComment,
  type ThreadState,
} from './threadState';

/** Ids are letters; the later in the alphabet, the later written. */
const said = (id: string, more: Partial<FeedReaction> = {}): FeedReaction => ({
  id,
  kind: 'comment',
  activity_id: 'post',
  parent: '',
  user_id: 'bea',
  created_at: `2026-05-01T02:00:00.${id}`,
  ...more,
});
const all = (letters: string) => letters.split('').map((id) => said(id));
const ids = (records: readonly { id: string }[] = []) => records.map(({ id }) => id).join('');
const post: FeedActivity = { id: 'post', verb: 'post', time: '', reaction_counts: { comment: 4 } };

const open = (
  rows: string,
  older: string | null = null,
  newer: string | null = null,
): ThreadState => withFirstPage(withPost(emptyThread, post), { comments: all(rows), older, newer });

test.each<[string, (state: ThreadState) => ThreadState, string, string | null]>([
  [
    'an older page that overlaps',
    (s) => withOlderPage(s, { comments: all('dcb'), next: 'b' }),
    'bcdefg',
    'b',
  ],
  ['an empty older page', (s) => withOlderPage(s, { comments: [], next: null }), 'defg', null],
  ['a newer page', (s) => withNewerPage(s, { comments: all('ghi'), next: 'i' }), 'defghi', 'd'],
  ['a comment of now', (s) => withSaid(s, said('x'), false), 'defgx', 'd'],
  [
    'a comment told twice',
    (s) => withSaid(withSaid(s, said('x'), false), said('x'), true),
    'defgx',
    'd',
  ],
  [
    'a late page with what was deleted',
    (s) => withOlderPage(withoutComment(s, 'e'), { comments: all('ecb'), next: null }),
    'bcdfg',
    null,
  ],
])('rows stand as they were written, each once: %s', (_, change, rows, older) => {
  const next = change(open('defg', 'd'));
  expect([ids(next.comments), next.older]).toEqual([rows, older]);
});

test('what is written behind comments that are still to be read follows them, and is never lost', () => {
  const gap = withSaid(open('ab', null, 'b'), said('x'), false);
  expect([ids(gap.comments), gap.post?.reaction_counts?.comment]).toEqual(['ab', 5]);
  const read = withNewerPage(gap, { comments: all('cd'), next: 'd' });
  expect(ids(read.comments)).toBe('abcd');
  expect(ids(withNewerPage(read, { comments: all('e'), next: null }).comments)).toBe('abcdex');

  const early = withSaid(emptyThread, said('x'), false);
  const first = { comments: all('vw'), older: null, newer: null };
  expect(ids(withFirstPage(early, first).comments)).toBe('vwx');
  expect(ids(withFirstPage(open('uvwx'), first).comments)).toBe('vwx');
});

test('a love counts once however often it is told, also while the post is on its way', () => {
  const love = said('x', { kind: 'love', user_id: 'ann' });
  const early = withSaid(withSaid(emptyThread, love, true), love, true);
  const known = { ...post, reaction_counts: { love: 1 }, latest_reactions: { love: [love] } };
  expect(withPost(early, post, 'ann').post).toMatchObject({
    reaction_counts: { comment: 4, love: 1 },
    own_reactions: { love: [love] },
  });
  expect(withPost(early, known, 'ann').post?.reaction_counts).toEqual({ love: 1 });

  const toComment = said('y', { kind: 'love', parent: 'b' });
  const toReply = said('z', { kind: 'love', parent: 'r' });
  const thread = withSaid(open('ab'), said('r', { parent: 'b' }), false);
  const loved = [toComment, toReply, toReply, toComment].reduce(
    (state, reaction) => withSaid(state, reaction, false),
    thread,
  );
  expect(loved.comments[1]).toMatchObject({
    children_counts: { comment: 1, love: 1 },
    new_comments: [{ id: 'r', children_counts: { love: 1 } }],
  });
  expect(loved.comments[0]).toBe(thread.comments[0]); // it isn't drawn again
});

test('a deletion lowers just the counts of what it was counted in', () => {
  const counted = { comment: 3, comment_level2: 3 };
  const start = withPost(open('abc'), { ...post, reaction_counts: counted });
  const thread = ['r', 's', 't'].reduce(
    (state, id) => withSaid(state, said(id, { parent: id === 't' ? 'a' : 'b' }), false),
    start,
  );
  const withoutReply = withoutComment(thread, 'r');
  expect(withoutReply.post?.reaction_counts).toEqual({ comment: 3, comment_level2: 2 });
  expect(withoutReply.comments.map((comment) => comment.children_counts?.comment)).toEqual([
    1,
    1,
    undefined,
  ]);
  const withoutBoth = withoutComment(withoutReply, 'b');
  expect(withoutBoth.post?.reaction_counts).toEqual({ comment: 2, comment_level2: 1 });
  expect(withoutComment(withoutBoth, 'b').post).toBe(withoutBoth.post);
  expect(withSaid(withoutBoth, said('b'), false)).toBe(withoutBoth);
});

const replies = (letters: string) => letters.split('').map((id) => said(id, { parent: 'a' }));
const comment = (letters: string): ThreadComment =>
  said('a', { children_counts: { comment: 9 }, latest_children: { comment: replies(letters) } });
const shown = ({ latest_children, new_comments, prevOptions, nextOptions }: ThreadComment) =>
  [prevOptions?.id_lt, ids(latest_children?.comment), nextOptions?.id_gt, ids(new_comments)].join(
    '|',
  );

test.each<[string, ThreadComment, string]>([
  ['the only one', withNewestReply(comment('r'), () => false), '|r||'],
  ['the newest of several', withNewestReply(comment('tsr'), () => false), 't|t||'],
  ['the newest that may be seen', withNewestReply(comment('tsr'), ({ id }) => id === 't'), 's|s||'],
  ['the one that is looked for', withReplyAlone(comment('t'), said('r'), true), 'r|r|r|'],
  ['the same, as the newest', withReplyAlone(comment('t'), said('t'), false), '|t||'],
  [
    'older ones above it',
    withOlderReplies(comment('t'), { replies: replies('srq'), hasMore: true }),
    'q|tsrq||',
  ],
  [
    'newer ones below it',
    withNewerReplies(comment('r'), { replies: replies('st'), hasMore: true }),
    '|tsr|t|',
  ],
  [
    'newer ones up to those told of since',
    withNewerReplies(withReply(comment('r'), said('t')), { replies: replies('st'), hasMore: true }),
    '|sr||t',
  ],
  ['one told of twice', withReply(withReply(comment('r'), said('t')), said('t')), '|r||t'],
])('replies under a comment: %s', (_, row, expected) => expect(shown(row)).toBe(expected));
