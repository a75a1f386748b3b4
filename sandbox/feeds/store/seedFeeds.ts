import type { Seed, SeedComment, SeedPost, SeedReactions, SeedReply } from '../../seed/types';
import { groupsIn } from './aggregate';
import { articlePreview, podcastPreview } from './articles';
import type { EmojiKind, FeedStore } from './FeedStore';
import { seedId } from './seedId';
import { now, toFeedTime } from './time';

const minute = 60_000;
const unreadPeriodMs = 3 * 60 * minute;
const emojiKinds: EmojiKind[] = ['love', 'smile', 'strong'];

/**
 * Adds an activity for each article, because bookmarks are reactions to activities. Bookmarks a few articles for the demo
 * members, who are the only ones with an email address in the seed.
 */
function addArticles(store: FeedStore, seed: Seed) {
  const demoMembers = seed.members.filter(({ email }) => email !== undefined);
  seed.articles.forEach(({ slug, title }, index) => {
    const { id } = store.putActivity(['discover:articles'], {
      id: seedId('article', slug),
      foreign_id: `article:${slug}`,
      time: now(),
      actor: getTeamActor(seed),
      verb: 'article',
      object: { id: slug, title },
    });
    if (index >= 3) return;
    for (const { key } of demoMembers) {
      store.putReaction({
        kind: 'bookmarkArticle',
        by: key,
        on: { activity: id },
        data: { level: 1 }, // 1: on an activity, 2: on a comment
      });
    }
  });
}

/** Bookmarks these posts and their first comments for the demo members. */
function addBookmarks(store: FeedStore, { members }: Seed, posts: SeedPost[]) {
  for (const { key: by } of members.filter(({ email }) => email !== undefined)) {
    for (const post of posts) {
      const activity = seedPostId(post.key);
      store.putReaction({ kind: 'bookmarkPost', by, on: { activity }, data: { level: 1 } });
      const [comment] = store.state.reactionsOn[activity]?.comment ?? [];
      if (comment === undefined) continue;
      const on = { reaction: comment };
      store.putReaction({ kind: 'bookmarkComment', by, on, data: { level: 2 } });
    }
  }
}

/** Adds posts in which the team recommends the newest articles and a podcast. */
function addRecommendations(store: FeedStore, seed: Seed, timeOf: (ago: number) => string) {
  const group = seed.groups.find(({ state }) => state === 'READ_ONLY'); // in which only the team can post
  const by = getTeamActor(seed).slice(3); // without "SU:"
  if (!group || by === '') return;
  const articles = seed.articles
    .toSorted((a, b) => a.publishedDaysAgo - b.publishedDaysAgo)
    .slice(0, 3)
    .map((article) => ({ key: article.slug, link: articlePreview(article) }));
  const podcasts = seed.podcasts
    .slice(0, 1)
    .map((podcast) => ({ key: podcast.key, link: podcastPreview(podcast) }));
  [...articles.slice(0, 1), ...podcasts, ...articles.slice(1)].forEach(({ key, link }, index) =>
    store.addPost({
      id: seedId('shared', key),
      at: timeOf((5 + 31 * index) * 60), // the first is 5 hours old, each further one 31 hours older
      by,
      group: { id: group.key, name: group.title },
      text: '',
      link,
      recommended: true,
    }),
  );
}

const getTeamActor = ({ members }: Seed) =>
  `SU:${members.find(({ role }) => role === 'community_manager')?.key ?? ''}`;

export const seedPostId = (key: string) => seedId('post', key);

/**
 * Fills the feeds with the posts of the sample community. Its members must already be in the store, because each post
 * contains a copy of its author's permissions. `posts` sets the number of posts: a small number adds only the newest ones, a
 * large one repeats them with older dates.
 */
export function seedFeeds(store: FeedStore, seed: Seed, { posts }: { posts?: number } = {}) {
  const currentTime = Date.now();
  const groups = new Map(seed.groups.map((group) => [group.key, group]));
  const articles = new Map(seed.articles.map((article) => [article.slug, article]));
  /** Returns the time `after` minutes after a post that is `ago` minutes old, but never a future time. */
  const timeOf = (ago: number, after = 0) =>
    toFeedTime(Math.min(currentTime, currentTime - ago * minute + after * minute)) ?? now();

  const addEmojiReactions = (
    reactions: SeedReactions,
    on: { post: string } | { comment: string },
    ago: number,
    after: number,
  ) => {
    // The first reaction of each kind comes 3 minutes after the post or comment, each further one 11 minutes later.
    for (const kind of emojiKinds) {
      reactions[kind]?.forEach((by, index) =>
        store.addEmojiReaction(kind, by, on, timeOf(ago, after + 3 + 11 * index)),
      );
    }
  };

  const addComments = (
    comments: (SeedComment | SeedReply)[],
    on: { post: string } | { comment: string },
    ago: number,
    parentId: string,
  ) => {
    comments
      .toSorted((a, b) => a.after - b.after)
      .forEach((comment, index) => {
        const { by, text, after, mentions = [] } = comment;
        const id = seedId(parentId, String(index));
        store.addComment(on, { id, at: timeOf(ago, after), by, text, mentions });
        addEmojiReactions(comment, { comment: id }, ago, after);
        if ('replies' in comment) addComments(comment.replies ?? [], { comment: id }, ago, id);
      });
  };

  const addPost = (post: SeedPost, id: string, ago: number) => {
    const group = groups.get(post.group);
    if (!group) throw new Error(`The post "${post.key}" is in no group`);
    const article = articles.get(post.article ?? '');
    store.addPost({
      id,
      at: timeOf(ago),
      by: post.by,
      group: { id: group.key, name: group.title },
      text: post.text,
      mentions: post.mentions ?? [],
      pictures: (post.pictures ?? []).map(({ file, ...size }) => ({
        url: `/files/${file}`,
        ...size,
      })),
      ...(article && { link: articlePreview(article) }),
    });
    addComments(post.comments ?? [], { post: id }, ago, id);
    addEmojiReactions(post, { post: id }, ago, 0);
  };

  for (const { key } of seed.groups) store.createGroup(key);

  const newest = seed.posts.toSorted((a, b) => a.ago - b.ago);
  // If the posts are repeated, each round is this many minutes older than the one before.
  const period = (newest.at(-1)?.ago ?? 0) + 60;
  const count = newest.length === 0 ? 0 : (posts ?? newest.length);
  store.addMany(() => {
    for (let index = count - 1; index >= 0; index--) {
      const post = newest[index % newest.length];
      const round = Math.floor(index / newest.length);
      if (!post) continue;
      const id = round === 0 ? seedPostId(post.key) : seedId('post', post.key, String(round));
      addPost(post, id, post.ago + round * period);
      if (post.pinned && round === 0) store.pin(post.group, id, post.pinned);
    }
  });

  addArticles(store, seed);
  // If a test sets the number of posts, add no others.
  if (posts === undefined) {
    addRecommendations(store, seed, timeOf);
    addBookmarks(store, seed, newest.slice(-3));
  }

  // Only notifications of the last hours are unread, as if the members had read the older ones.
  const unreadSince = toFeedTime(currentTime - unreadPeriodMs) ?? '';
  for (const feed of Object.keys(store.state.feeds)) {
    if (!feed.startsWith('notification:')) continue;
    const readIds = groupsIn(store.state, feed)
      .filter((group) => group.updated_at < unreadSince)
      .map(({ id }) => id);
    store.mark(feed, 'seen', readIds);
    store.mark(feed, 'read', readIds);
  }
}
