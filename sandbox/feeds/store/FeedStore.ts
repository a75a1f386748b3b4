import { randomUUID } from 'node:crypto';
import { activityRecord, countsOf } from './enrich';
import { Refusal } from '../../service/refusal';
import { FeedRecords, textOr } from './FeedRecords';
import type { Activity, Data, Reaction } from './state';
import { now } from './time';
import { feedToken, memberOfToken } from './token';

interface Written {
  id?: string;
  /** A feed time; now when it is missing. */
  at?: string;
  by: string;
  text: string;
  /** Ids of the members whose "@username" stands in the text. */
  mentions?: string[];
  pictures?: { url: string; width: number; height: number }[];
  /** The preview of a link, as `og/` answers it. */
  link?: Data;
}

interface WrittenPost extends Written {
  group: { id: string; name: string };
  /** An article or podcast that the team recommends. */
  recommended?: boolean;
}

export type Feeling = 'love' | 'smile' | 'strong';

/**
 * The feeds as the other services use them: on behalf of members, whose rights they have checked. Posts, comments and
 * reactions are written the way the app writes them. New and deleted ones are told on the realtime channel; changed ones
 * are not, as with the real service. Ids that don't exist give a 404.
 */
export class FeedStore extends FeedRecords {
  token(userId: string): string {
    return feedToken(this.state, userId);
  }

  memberOf(token: unknown): string | undefined {
    return memberOfToken(this.state, token);
  }

  /** What other members see of a member: name, profileImage, permissions, disabled. Other fields stay. */
  setUser(userId: string, data: Data) {
    this.putUser(userId, { ...this.state.users[userId]?.data, ...data });
  }

  /** The posts of the member stay, with an author who is unknown. */
  removeUser(userId: string) {
    delete this.state.users[userId];
    delete this.state.collections[`user-profile:${userId}`];
    delete this.state.follows[`timeline:${userId}`];
  }

  addPost(post: WrittenPost): Activity {
    const { group, by, text, mentions = [], at = now() } = post;
    const feeds = [`group:${group.id}`, ...mentions.map((id) => `notification:${id}`)];
    return this.putActivity([`user_private:${by}`, ...feeds], {
      id: post.id ?? randomUUID(),
      foreign_id: randomUUID(),
      time: at,
      actor: `SU:${by}`,
      verb: 'post',
      object: text || ' ',
      feedId: group.id,
      feedName: group.name,
      mentionedUsers: this.mentioned(mentions),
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
  addComment(on: { post: string } | { comment: string }, written: Written): Reaction {
    const { by, at, mentions = [] } = written;
    const comment = 'comment' in on ? this.getReaction(on.comment) : undefined;
    const post = this.post(comment?.activity_id ?? ('post' in on ? on.post : ''));
    const data: Data = {
      object: written.text,
      feedId: post.feedId ?? null,
      feedName: post.feedName ?? null,
      mentionedUsers: this.mentioned(mentions),
      permissions: this.permissionsOf(by),
      ...attachments(written),
      level: comment ? 2 : 1,
    };
    const all = 'activity_reactions:all-reactions';
    // The app mentions whom a reply answers.
    const told = comment && comment.user_id !== by ? [comment.user_id, ...mentions] : mentions;
    const targetFeeds = [
      `activity_comments:${post.id}`,
      all,
      ...[...new Set(told)].map((id) => `notification:${id}`),
    ];
    const common = { kind: 'comment', by, data, ...(at !== undefined && { at }) };
    if (comment) {
      const reply = this.putReaction({
        ...common,
        ...(written.id !== undefined && { id: written.id }),
        on: { reaction: comment.id },
        targetFeeds,
      });
      this.putReaction({
        ...common,
        kind: 'comment_level2',
        on: { activity: post.id },
        targetFeeds: [all],
      });
      return reply;
    }
    const author = post.actor.slice(3);
    if (author !== by && !mentions.includes(author)) targetFeeds.push(`notification:${author}`);
    return this.putReaction({
      ...common,
      ...(written.id !== undefined && { id: written.id }),
      on: { activity: post.id },
      targetFeeds,
    });
  }

  addFeeling(
    kind: Feeling,
    by: string,
    on: { post: string } | { comment: string },
    at?: string,
  ): Reaction {
    const comment = 'comment' in on ? this.getReaction(on.comment) : undefined;
    const post = 'post' in on ? this.post(on.post) : undefined;
    const target = comment?.id ?? post?.id ?? '';
    const author = comment?.user_id ?? post?.actor.slice(3) ?? '';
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

  /** The changed post as stored. */
  editPostText(postId: string, text: string): Activity {
    const post = this.post(postId);
    post.object = text;
    return post;
  }

  /** The changed comment or reply. */
  editReactionText(reactionId: string, text: string): Reaction {
    const { data } = this.getReaction(reactionId);
    return this.changeReaction(reactionId, { ...data, object: text });
  }

  /** With all comments and reactions, and wherever it was copied to. */
  deleteActivity(activityId: string) {
    this.removeActivity(activityId);
  }

  /** With all replies and reactions to it. */
  deleteReaction(reactionId: string) {
    this.removeReaction(reactionId);
  }

  /** A group has one pinned post; the former one is let go. */
  pin(groupId: string, postId: string, type: 'regular' | 'live') {
    const post = this.post(postId);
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

  /** The tag becomes a flag of the post, such as "tagged_for_email_digest". */
  tag(postId: string, tagName: string, on = true) {
    const post = this.post(postId);
    if (!/^[a-z_]+$/.test(tagName) || !(typeof (post[tagName] ?? false) === 'boolean')) {
      throw new Refusal(400, `"${tagName}" is no tag`);
    }
    post[tagName] = on;
  }

  /** As readers get it, with counts; with their own reactions when there is a viewer. */
  getPost(postId: string, viewer?: string): Data | undefined {
    const post = this.state.activities[postId];
    const own = viewer !== undefined && { viewer, own: true };
    return post && activityRecord(this.state, post, { counts: true, ...own });
  }

  /** Newest first. */
  getPostsOf(
    userId: string,
    { start = 0, count = 25, viewer }: { start?: number; count?: number; viewer?: string } = {},
  ): Data[] {
    return this.postIdsOf(userId)
      .slice(start, start + count)
      .map((id) => this.getPost(id, viewer))
      .filter((post) => post !== undefined);
  }

  countPostsOf(userId: string): number {
    return this.postIdsOf(userId).length;
  }

  /** Reactions to a post or comment by kind. */
  counts(id: string): Record<string, number> {
    return countsOf(this.state, id);
  }

  /** What an activity was about, also after it was deleted: the reaction's kind, the post, the reaction. */
  details(activityId: string): { verb: string; post: string; reaction?: string } | undefined {
    const activity = this.state.activities[activityId];
    if (activity) {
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

  /** Whether a post or comment is there, or was. */
  knows(id: string): boolean {
    const { activities, reactions, removed } = this.state;
    return id in activities || id in reactions || id in removed;
  }

  private post(id: string): Activity {
    const post = this.state.activities[id];
    if (!post) throw new Refusal(404, `There is no activity ${id}`);
    return post;
  }

  private postIdsOf(userId: string): string[] {
    return this.state.feeds[`user_private:${userId}`] ?? [];
  }

  private mentioned(ids: string[]): Data[] {
    return ids.map((id) => {
      const name = this.state.users[id]?.data.name ?? '';
      return { id, name, data: { name } };
    });
  }

  /** What they may do, as everybody may know it. */
  permissionsOf(userId: string) {
    return this.state.users[userId]?.data.permissions ?? null;
  }
}

function attachments({ pictures = [], link }: Written): Data {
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
