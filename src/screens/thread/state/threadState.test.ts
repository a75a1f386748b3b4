import type { FeedReaction } from '@/services/feeds/types';
import {
  withNewerReplies,
  withNewestReply,
  withOlderReplies,
  withReplyAlone,
  withReply,
} from './replies';
import {
  emptyThread,
  sifted,
  withFirstPage,
  withNewerPage,
  withOlderPage,
  withComment,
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
const open = (
  rows: string,
  older: string | null = null,
  newer: string | null = null,
): ThreadState => withFirstPage(emptyThread, { comments: all(rows), older, newer });

test.each<[string, (state: ThreadState) => ThreadState, string, string | null]>([
  [
    'an older page that overlaps',
    (s) => withOlderPage(s, { comments: all('dcb'), next: 'b' }),
    'bcdefg',
    'b',
  ],
  ['an empty older page', (s) => withOlderPage(s, { comments: [], next: null }), 'defg', null],
  ['a newer page', (s) => withNewerPage(s, { comments: all('ghi'), next: 'i' }), 'defghi', 'd'],
  ['a comment of now', (s) => withComment(s, said('x')), 'defgx', 'd'],
  ['a comment told twice', (s) => withComment(withComment(s, said('x')), said('x')), 'defgx', 'd'],
  ['without what is deleted', (s) => sifted(s, ({ id }) => id === 'e'), 'dfg', 'd'],
])('rows stand as they were written, each once: %s', (_, change, rows, older) => {
  const next = change(open('defg', 'd'));
  expect([ids(next.comments), next.older]).toEqual([rows, older]);
});

test('what is written behind comments that are still to be read follows them, and is never lost', () => {
  const gap = withComment(open('ab', null, 'b'), said('x'));
  expect(ids(gap.comments)).toBe('ab');
  const read = withNewerPage(gap, { comments: all('cd'), next: 'd' });
  expect(ids(read.comments)).toBe('abcd');
  expect(ids(withNewerPage(read, { comments: all('e'), next: null }).comments)).toBe('abcdex');

  const early = withComment(emptyThread, said('x'));
  const first = { comments: all('vw'), older: null, newer: null };
  expect(ids(withFirstPage(early, first).comments)).toBe('vwx');
  expect(ids(withFirstPage(open('uvwx'), first).comments)).toBe('vwx');
});

test('only the comment whose reply is gone is drawn again', () => {
  const thread = withComment(open('ab'), said('r', { parent: 'b' }));
  expect(ids(thread.comments[1]?.new_comments)).toBe('r');
  const rest = sifted(thread, ({ id }) => id === 'r');
  expect(ids(rest.comments[1]?.new_comments)).toBe('');
  expect(rest.comments[0]).toBe(thread.comments[0]);
  expect(sifted(rest, ({ id }) => id === 'r')).toBe(rest);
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
