/*
 * Checks that the sample data in `seed` is consistent: keys are not repeated, references lead to
 * something that exists, times and reactions are plausible, and the asset folder matches the files
 * that are named. The tests share lists built once when the module loads, above all `texts`, which
 * flattens posts, comments and replies. They collect the offending entries and expect an empty
 * list, so a failure prints what is wrong.
 */
import { existsSync, readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { creatives } from '../collect/ads';
import { cards } from '../feeds/api/homeCards';
import { seed } from '.';
import type { SeedReactions } from './types';

const assets = join(__dirname, '../assets');
const { members, groups, posts, options, articles, podcasts, conversations, liveChats } = seed;

/**
 * Ages are minutes before now. A reply's `after` counts from the post, not from the comment it
 * answers: with a post 120 minutes old and `after` 30, the entry is 90 minutes old.
 */
const texts = posts.flatMap((post) => [
  { ...post, name: post.key, age: post.ago },
  ...(post.comments ?? []).flatMap((comment) =>
    [comment, ...(comment.replies ?? [])].map((reply) => ({
      ...reply,
      name: `${post.key}: ${reply.text}`,
      age: post.ago - reply.after,
    })),
  ),
]);

const reactors = ({ love = [], smile = [], strong = [] }: SeedReactions) => [
  ...love,
  ...smile,
  ...strong,
];
/**
 * Returns the second and later occurrences: ['a', 'b', 'a'] gives ['a'].
 */
const repeated = (keys: string[]) => keys.filter((key, index) => keys.indexOf(key) !== index);
const unknown = (keys: string[], known: string[]) => keys.filter((key) => !known.includes(key));
const memberKeys = members.map(({ key }) => key);
const groupKeys = groups.map(({ key }) => key);

test.each(
  Object.entries({
    members: memberKeys,
    usernames: members.map(({ username }) => username.toLowerCase()),
    groups: groupKeys,
    posts: posts.map(({ key }) => key),
    articles: articles.map(({ slug }) => slug),
    podcasts: podcasts.map(({ key }) => key),
  }),
)('%s have keys of their own', (_, keys) => {
  expect(repeated(keys)).toEqual([]);
});

test('everybody who writes, reacts, chats or hosts is a member', () => {
  const named = [
    ...texts.flatMap((text) => [text.by, ...reactors(text), ...(text.mentions ?? [])]),
    ...conversations.flatMap(({ between, messages }) => [...between, ...messages.map((m) => m.by)]),
    ...seed.matches.flatMap((match) => [match.member, match.with]),
    ...liveChats.map(({ host }) => host),
  ];
  expect(unknown(named, memberKeys)).toEqual([]);
});

test('posts and live chats are in groups, shared articles and their categories exist', () => {
  expect(
    unknown(
      [...posts, ...liveChats].map(({ group }) => group),
      groupKeys,
    ),
  ).toEqual([]);
  // Posts without an article drop out, because flatMap flattens the empty list away.
  const shared = posts.flatMap(({ article }) => article ?? []);
  expect(
    unknown(
      shared,
      articles.map(({ slug }) => slug),
    ),
  ).toEqual([]);
  const used = articles.map(({ category }) => category);
  expect(
    unknown(
      used,
      seed.categories.map(({ code }) => code),
    ),
  ).toEqual([]);
});

test('members answer with options that are offered', () => {
  const strange = members.flatMap(({ key, answers }) =>
    Object.entries(answers).flatMap(([list, codes]) =>
      unknown(
        codes,
        options[list as keyof typeof options].map(({ code }) => code),
      ).map((code) => `${key}: ${list} ${code}`),
    ),
  );
  expect(strange).toEqual([]);
});

test('nobody writes before joining or after now, and nobody reacts to themselves', () => {
  const joined = new Map(members.map((member) => [member.key, member.joinedDaysAgo * 24 * 60]));
  // An age of 0 or less is not in the past. An author who is not a member counts as having joined
  // 0 minutes ago, so such a text is reported as well.
  const odd = texts.filter(
    (text) =>
      text.age <= 0 || text.age > (joined.get(text.by) ?? 0) || reactors(text).includes(text.by),
  );
  expect(odd.map(({ name }) => name)).toEqual([]);
});

test('those who like something stand in its list, which knows only hearts', () => {
  // An empty `smile` or `strong` list is reported too, since an array is truthy; the fields must
  // be left out.
  const odd = texts.filter(({ smile, strong }) => smile ?? strong);
  expect(odd.map(({ name }) => name)).toEqual([]);
});

test('mentioned members stand in the text by their username', () => {
  const nameOf = new Map(members.map(({ key, username }) => [key, username]));
  const lost = texts.filter(({ text, mentions = [] }) =>
    mentions.some((key) => !text.includes(`@${nameOf.get(key)}`)),
  );
  expect(lost.map(({ name }) => name)).toEqual([]);
});

test('every file that is named exists, none is left over, and all are small', () => {
  // Names are relative to the asset folder. Those of cards and creatives are cut out of their
  // JSON: whatever follows `/files/` up to the closing quote.
  const named = new Set([
    ...members.flatMap(({ photos }) => photos),
    ...groups.map(({ picture }) => picture),
    ...articles.map(({ picture }) => picture),
    ...podcasts.flatMap(({ picture, sound }) => [picture, sound]),
    ...posts.flatMap(({ pictures = [] }) => pictures.map(({ file }) => file)),
    ...Object.values(options).flatMap((list) => list.flatMap(({ picture }) => picture ?? [])),
    ...(JSON.stringify([cards, creatives]).match(/(?<=\/files\/)[^"]+/g) ?? []),
  ]);
  // The recursive listing contains folders as well, which nothing names, so only files are kept.
  const files = readdirSync(assets, { recursive: true, encoding: 'utf8' }).filter((file) =>
    statSync(join(assets, file)).isFile(),
  );
  expect([...named].filter((file) => !existsSync(join(assets, file)))).toEqual([]);
  expect(unknown(files, [...named])).toEqual([]);
  const heavy = files.filter(
    (file) => !file.endsWith('.mp3') && statSync(join(assets, file)).size > 60_000,
  );
  expect(heavy).toEqual([]);
});
