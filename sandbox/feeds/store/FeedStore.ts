import { randomUUID } from 'node:crypto';
import { activityRecord, getReactionCounts } from './enrich';
import { HttpError } from '../../service/httpError';
import { FeedRecords, textOr } from './FeedRecords';
import type { Activity, JsonObject, Reaction } from './state';
import { now } from './time';
import { feedToken, memberOfToken } from './token';

interface NewContent {
  id?: string;
  /** Time in the feeds' format. Defaults to now. */
  at?: string;
  by: string;
  text: string;
  /** Ids of the members mentioned as "@username" in the text. */
  mentions?: string[];
  pictures?: { url: string; width: number; height: number }[];
  /** Link preview in the format of the `og/` endpoint. */
  link?: JsonObject;
}

interface NewPost extends NewContent {
  group: { id: string; name: string };
  /** An article or podcast that the team recommends. */
  recommended?: boolean;
}

export type EmojiKind = 'love' | 'smile' | 'strong';

/**
 * The feeds as the other services use them. Those services check the members' permissions themselves. Posts, comments and
 * reactions are stored in the format that the app uses. As in the real service, the realtime channel sends new and
 * deleted records, but not changed ones.
 */
export class FeedStore extends FeedRecords {
  token(userId: string): string {
    return feedToken(this.state, userId);
  }

  getMemberId(token: unknown): string | undefined {
    return memberOfToken(this.state, token);
  }

  /** Updates data that other members see: name, profileImage, permissions, disabled. Other fields stay unchanged. */
  updateUser(userId: string, data: JsonObject) {
    this.putUser(userId, { ...this.state.users[userId]?.data, ...data });
  }

  /** The member's posts remain, with an unknown author. */
  removeUser(userId: string) {
    delete this.state.users[userId];
    delete this.state.collections[`user-profile:${userId}`];
    delete this.state.follows[`timeline:${userId}`];
  }

  addPost(post: NewPost): Activity {
    const { group, by, text, mentions = [], at = now() } = post;
    const feeds = [`group:${group.id}`, ...mentions.map((id) => `notification:${id}`)];
    return this.putActivity([`user_private:${by}`, ...feeds], {
      id: post.id ?? randomUUID(),
      foreign_id: randomUUID(),
      time: at,
      actor: `SU:${by}`,
      verb: 'post',
      object: text || ' ', // like the app: the real service rejects an empty text
      feedId: group.id,
      feedName: group.name,
      mentionedUsers: this.toMentionedUsers(mentions),
      to: feeds,
      is_pinned: false,
      is_pinned_live: false,
      permissions: this.permissionsOf(by),
      level: 0,
      ...attachments(post),
      ...(post.recommended && { is_moderator_post: true, date_published: at }),
    });
  }

  /** A comment on a post, or a reply to a comment. */
  addComment(on: { post: string } | { comment: string }, content: NewContent): Reaction {
    const { by, at, mentions = [] } = content;
    const comment = 'comment' in on ? this.getReaction(on.comment) : undefined;
    const post = this.requirePost(comment?.activity_id ?? ('post' in on ? on.post : ''));
    const data: JsonObject = {
      object: content.text,
      feedId: post.feedId ?? null,
      feedName: post.feedName ?? null,
      mentionedUsers: this.toMentionedUsers(mentions),
      permissions: this.permissionsOf(by),
      ...attachments(content),
      level: comment ? 2 : 1,
    };
    const allReactionsFeed = 'activity_reactions:all-reactions';
    // As in the app, a reply notifies the author of the comment.
    const mentionedIds =
      comment && comment.user_id !== by ? [comment.user_id, ...mentions] : mentions;
    const targetFeeds = [
      `activity_comments:${post.id}`,
      allReactionsFeed,
      ...[...new Set(mentionedIds)].map((id) => `notification:${id}`),
    ];
    const common = { kind: 'comment', by, data, ...(at !== undefined && { at }) };
    if (comment) {
      const reply = this.putReaction({
        ...common,
        ...(content.id !== undefined && { id: content.id }),
        on: { reaction: comment.id },
        targetFeeds,
      });
      // Like the app, stores a second copy of each reply on the post, see `findCopyOnPost`.
      this.putReaction({
        ...common,
        kind: 'comment_level2',
        on: { activity: post.id },
        targetFeeds: [allReactionsFeed],
      });
      return reply;
    }
    const author = post.actor.slice(3); // without "SU:"
    if (author !== by && !mentions.includes(author)) targetFeeds.push(`notification:${author}`);
    return this.putReaction({
      ...common,
      ...(content.id !== undefined && { id: content.id }),
      on: { activity: post.id },
      targetFeeds,
    });
  }

  addEmojiReaction(
    kind: EmojiKind,
    by: string,
    on: { post: string } | { comment: string },
    at?: string,
  ): Reaction {
    const comment = 'comment' in on ? this.getReaction(on.comment) : undefined;
    const post = 'post' in on ? this.requirePost(on.post) : undefined;
    const target = comment?.id ?? post?.id ?? '';
    const author = comment?.user_id ?? post?.actor.slice(3) ?? ''; // without "SU:"
    // 1 for a post, 2 for a comment, 3 for a reply to a comment
    const level = comment ? (comment.parent === '' ? 2 : 3) : 1;
    return this.putReaction({
      kind,
      by,
      on: comment ? { reaction: comment.id } : { activity: target },
      data: { level, ...(comment && level === 3 && { grandParent: comment.parent }) },
      targetFeeds: [
        `activity_reactions:${target}`,
        'activity_reactions:all-reactions',
        ...(author === by ? [] : [`notification:${author}`]),
      ],
      ...(at !== undefined && { at }),
    });
  }

  /** Returns the updated post as it is stored. */
  editPostText(postId: string, text: string): Activity {
    const post = this.requirePost(postId);
    post.object = text;
    return post;
  }

  /** Returns the updated comment or reply. */
  editReactionText(reactionId: string, text: string): Reaction {
    const { data } = this.getReaction(reactionId);
    return this.changeReaction(reactionId, { ...data, object: text });
  }

  /** Also deletes its comments, its reactions and its copies in other feeds. */
  deleteActivity(activityId: string) {
    this.removeActivity(activityId);
  }

  /** Also deletes the replies and reactions to it. */
  deleteReaction(reactionId: string) {
    this.removeReaction(reactionId);
  }

  /** Unpins the previous post, because a group has only one pinned post. */
  pin(groupId: string, postId: string, type: 'regular' | 'live') {
    const post = this.requirePost(postId);
    for (const id of this.state.feeds[`group:${groupId}`] ?? []) this.unpin(id);
    post[type === 'live' ? 'is_pinned_live' : 'is_pinned'] = true;
  }

  unpin(postId: string) {
    const post = this.state.activities[postId];
    if (!post) return;
    if (post.is_pinned_live === true) post.was_pinned_live = true;
    post.is_pinned = false;
    post.is_pinned_live = false;
  }

  /** Sets or clears a tag, which is a boolean field of the post, such as "tagged_for_email_digest". */
  tag(postId: string, tagName: string, isTagged = true) {
    const post = this.requirePost(postId);
    if (!/^[a-z_]+$/.test(tagName) || !(typeof (post[tagName] ?? false) === 'boolean')) {
      throw new HttpError(400, `"${tagName}" is no tag`);
    }
    post[tagName] = isTagged;
  }

  /** Returns a post with its reaction counts and, if there is a viewer, the viewer's own reactions. */
  getPost(postId: string, viewer?: string): JsonObject | undefined {
    const post = this.state.activities[postId];
    const own = viewer !== undefined && { viewer, own: true };
    return post && activityRecord(this.state, post, { counts: true, ...own });
  }

  /** Returns the posts of a member, newest first. */
  getPostsOf(
    userId: string,
    { start = 0, count = 25, viewer }: { start?: number; count?: number; viewer?: string } = {},
  ): JsonObject[] {
    return this.postIdsOf(userId)
      .slice(start, start + count)
      .map((id) => this.getPost(id, viewer))
      .filter((post) => post !== undefined);
  }

  countPostsOf(userId: string): number {
    return this.postIdsOf(userId).length;
  }

  /** Returns the number of reactions of each kind to a post or comment. */
  countReactions(id: string): Record<string, number> {
    return getReactionCounts(this.state, id);
  }

  /** Returns what an activity is about, even after it was deleted: its kind, the post and, if it has one, the reaction. */
  getDetails(activityId: string): { verb: string; post: string; reaction?: string } | undefined {
    const activity = this.state.activities[activityId];
    if (activity) {
      // `object` and `reaction` are references, such as "SR:" and the id of the reaction.
      const { verb, reaction, object } = activity;
      return typeof reaction === 'string'
        ? { verb, post: textOr(object, '').slice(3), reaction: reaction.slice(3) }
        : { verb, post: activityId };
    }
    const { verb, post, reaction } = this.state.removed[activityId] ?? {};
    return verb === undefined || post === undefined
      ? undefined
      : { verb, post, ...(reaction !== undefined && { reaction }) };
  }

  /** Whether a post or comment exists, or existed and was deleted. */
  hasExisted(id: string): boolean {
    const { activities, reactions, removed } = this.state;
    return id in activities || id in reactions || id in removed;
  }

  private requirePost(id: string): Activity {
    const post = this.state.activities[id];
    if (!post) throw new HttpError(404, `There is no activity ${id}`);
    return post;
  }

  private postIdsOf(userId: string): string[] {
    return this.state.feeds[`user_private:${userId}`] ?? [];
  }

  private toMentionedUsers(ids: string[]): JsonObject[] {
    return ids.map((id) => {
      const name = this.state.users[id]?.data.name ?? '';
      return { id, name, data: { name } };
    });
  }

  /** Returns the public permissions of a member. */
  permissionsOf(userId: string) {
    return this.state.users[userId]?.data.permissions ?? null;
  }
}

function attachments({ pictures = [], link }: NewContent): JsonObject {
  if (pictures.length === 0 && !link) return {};
  return {
    attachments: {
      ...(link && { og: link }),
      ...(pictures.length > 0 && {
        images: pictures.map(({ url }) => url),
        imagesWithData: pictures.map((picture) => ({ ...picture })),
      }),
    },
  };
}
