import { isOfTeam } from 'quorvane-mendra-core';
import { isObject } from '@/resources/mergeDeep';
import type {
  ActivityGroup,
  ActivityPermissions,
  FeedActivity,
  FeedAttachments,
  FeedEvent,
  FeedItem,
  FeedMention,
  FeedPicture,
  FeedReaction,
  FeedReactionData,
  FeedUser,
  FeedUserData,
  OpenGraph,
  ReactionCounts,
  ReactionPages,
  ReactionsByKind,
} from './types';

// Members write posts, comments and their own user record with their own token, so anything may stand in any field. What
// comes from the feeds is read here, once: a field is of its type or missing, and nothing is taken over that only the service
// or the team decides.

type Fields = Readonly<Record<string, unknown>>;

const fieldsOf = (value: unknown): Fields => (isObject(value) ? value : {});
const text = (value: unknown) => (typeof value === 'string' ? value : undefined);
const number = (value: unknown) => (typeof value === 'number' ? value : undefined);
const flag = (value: unknown) => (typeof value === 'boolean' ? value : undefined);

/** Records are laid over one another: a field that is missing must not hide another's. */
const present = <Item extends object>(fields: Item): Item =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)) as Item;

const each = <Item>(value: unknown, read: (one: unknown) => Item | undefined): Item[] =>
  Array.isArray(value) ? value.map(read).filter((item) => item !== undefined) : [];

const listIn = <Item>(value: unknown, read: (one: unknown) => Item | undefined) =>
  Array.isArray(value) ? each(value, read) : undefined;

const byKind = <Value>(value: unknown, read: (one: unknown) => Value) =>
  isObject(value)
    ? Object.fromEntries(Object.entries(value).map(([kind, one]) => [kind, read(one)]))
    : undefined;

function permissionsIn(value: unknown): ActivityPermissions | undefined {
  if (!isObject(value)) return undefined;
  const role = fieldsOf(value.role);
  return present({
    canBeReported: flag(value.canBeReported),
    canOthersViewProfile: flag(value.canOthersViewProfile),
    roleName: text(value.roleName),
    showAdminProfile: value.showAdminProfile === true || undefined,
    role: present({
      code: text(role.code) ?? '',
      showBadge: role.showBadge === true || undefined,
      badgeImageUrl: text(role.badgeImageUrl),
      hexColor: text(role.hexColor),
      imageHeight: number(role.imageHeight),
      imageWidth: number(role.imageWidth),
      title: text(role.title),
    }),
  });
}

const userDataIn = (data: Fields): FeedUserData =>
  present({
    UserID: text(data.UserID),
    name: text(data.name),
    profileImage: text(data.profileImage),
    permissions: permissionsIn(data.permissions),
    disabled: flag(data.disabled),
  });

function wholeUser(value: unknown): FeedUser | undefined {
  const { id, data, error, created_at, updated_at } = fieldsOf(value);
  if (typeof id !== 'string') return undefined;
  return present({
    id,
    data: isObject(data) ? userDataIn(data) : undefined,
    created_at: text(created_at),
    updated_at: text(updated_at),
    error: text(error),
  });
}

function mentionIn(value: unknown): FeedMention | undefined {
  const { id, name, data } = fieldsOf(value);
  if (typeof id !== 'string') return undefined;
  return present({ id, name: text(name), data: isObject(data) ? userDataIn(data) : undefined });
}

function sizedPictureIn(value: unknown): FeedPicture | undefined {
  const { url, width, height } = fieldsOf(value);
  return typeof url === 'string'
    ? present({ url, width: number(width), height: number(height) })
    : undefined;
}

/** With what only articles and podcasts say. Without an address it leads nowhere, and is none. */
function openGraphIn(value: unknown): OpenGraph | undefined {
  if (!isObject(value)) return undefined;
  const { duration, author } = value;
  const url = text(value.url);
  const original_url = text(value.original_url);
  if (!url && !original_url) return undefined;
  return present({
    url,
    original_url,
    title: text(value.title),
    description: text(value.description),
    site_name: text(value.site_name),
    images: listIn(value.images, (one) => {
      const { image, url } = fieldsOf(one);
      const address = text(image) ?? text(url);
      return address === undefined ? undefined : { image: address };
    }),
    type: text(value.type),
    duration: number(duration) ?? text(duration),
    author: isObject(author) ? present({ name: text(author.name) }) : undefined,
  });
}

const attachmentsIn = (value: unknown): FeedAttachments | undefined =>
  isObject(value)
    ? present({
        og: openGraphIn(value.og),
        images: listIn(value.images, text),
        imagesWithData: listIn(value.imagesWithData, sizedPictureIn),
      })
    : undefined;

/** Old records keep the text in a list. */
const writtenIn = (value: unknown) => text(Array.isArray(value) ? value[0] : value);

const countsIn = (value: unknown): ReactionCounts | undefined =>
  byKind(value, (count) => number(count) ?? 0);
const reactionsIn = (value: unknown): ReactionsByKind | undefined =>
  byKind(value, (reactions) => each(reactions, wholeReaction));
const pagesIn = (value: unknown): ReactionPages | undefined =>
  byKind(value, (page) => present({ next: text(fieldsOf(page).next) }));

/** What the author's app wrote with a post or comment. Their rights stand in their own record. */
const contentIn = (data: Fields) => ({
  feedId: text(data.feedId),
  feedName: text(data.feedName),
  level: number(data.level),
  mentionedUsers: listIn(data.mentionedUsers, mentionIn),
  attachments: attachmentsIn(data.attachments),
});

const reactionDataIn = (data: Fields): FeedReactionData =>
  present({
    ...contentIn(data),
    text: writtenIn(data.text),
    object: writtenIn(data.object),
    grandParent: text(data.grandParent),
  });

/** A comment, a reply, a feeling or a bookmark; nothing when it is none. */
export function wholeReaction(value: unknown): FeedReaction | undefined {
  const record = fieldsOf(value);
  const { id, data } = record;
  if (typeof id !== 'string') return undefined;
  return present({
    id,
    kind: text(record.kind) ?? '',
    activity_id: text(record.activity_id) ?? '',
    parent: text(record.parent),
    user_id: text(record.user_id) ?? '',
    user: wholeUser(record.user),
    data: isObject(data) ? reactionDataIn(data) : undefined,
    created_at: text(record.created_at) ?? '',
    updated_at: text(record.updated_at),
    children_counts: countsIn(record.children_counts),
    own_children: reactionsIn(record.own_children),
    latest_children: reactionsIn(record.latest_children),
  });
}

/** A post, or what tells a feed of a reaction; nothing when it is neither. */
export function wholePost(value: unknown): FeedActivity | undefined {
  const record = fieldsOf(value);
  const { id, date_published: published } = record;
  if (typeof id !== 'string') return undefined;
  const actor = wholeUser(record.actor);
  const reaction = wholeReaction(record.reaction);
  const post = {
    id,
    actor,
    foreign_id: text(record.foreign_id),
    verb: text(record.verb) as string, // only what is gone has none
    time: text(record.time) as string,
    reaction,
    object:
      reaction && isObject(record.object) ? wholePost(record.object) : writtenIn(record.object),
    ...contentIn(record),
    // Only the team recommends articles and podcasts.
    ...(isOfTeam(actor) && {
      is_moderator_post: flag(record.is_moderator_post),
      categoryCode: text(record.categoryCode),
      categoryText: text(record.categoryText),
      date_published: number(published) ?? text(published),
    }),
    is_pinned: flag(record.is_pinned),
    is_pinned_live: flag(record.is_pinned_live),
    was_pinned_live: flag(record.was_pinned_live),
    tagged_for_email_digest: flag(record.tagged_for_email_digest),
    reaction_counts: countsIn(record.reaction_counts),
    own_reactions: reactionsIn(record.own_reactions),
    latest_reactions: reactionsIn(record.latest_reactions),
    latest_reactions_extra: pagesIn(record.latest_reactions_extra),
  };
  return present(post);
}

function groupIn(record: Fields): ActivityGroup | undefined {
  const { id, activities } = record;
  if (typeof id !== 'string') return undefined;
  return present({
    id,
    verb: text(record.verb) ?? '',
    activities: each(activities, wholePost),
    activity_count: number(record.activity_count) ?? 0,
    actor_count: number(record.actor_count) ?? 0,
    created_at: text(record.created_at) ?? '',
    updated_at: text(record.updated_at),
    is_read: flag(record.is_read),
    is_seen: flag(record.is_seen),
  });
}

/**
 * One item of a feed. What the service puts between the posts has a `type`, and is taken as it is. Only the team signs some of
 * its cards: whatever else has an author is their post, be it called a card.
 */
function wholeItem(value: unknown): FeedItem | undefined {
  if (!isObject(value)) return undefined;
  const isCard = value.type === 'card' && isOfTeam(wholeUser(value.actor));
  if (value.actor && !isCard) return wholePost(value);
  if (Array.isArray(value.activities)) return groupIn(value);
  return typeof value.type === 'string' ? value : wholePost(value);
}

/** The type is what the caller asked for: a feed holds posts or groups of them. */
export const wholeItems = <Item extends FeedItem>(values: unknown): Item[] =>
  each(values, wholeItem) as Item[];

export function wholeEvent(value: unknown): FeedEvent {
  const { new: arrived, deleted, deleted_foreign_ids: foreignIds } = fieldsOf(value);
  return present({
    new: each(arrived, wholePost),
    deleted: each(deleted, text),
    deleted_foreign_ids: listIn(foreignIds, (pair): [string, string] => {
      const [foreignId, time] = Array.isArray(pair) ? pair : [];
      return [text(foreignId) ?? '', text(time) ?? ''];
    }),
  });
}
