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

// Members write posts, comments and their own user record with their own token, so any field may contain anything. Everything
// from the feed service is parsed here once. Afterwards, each field has its declared type or is missing.
//
// Some fields are reserved for the team. The service itself protects the `permissions` in user records, and fields such as
// `is_pinned`. The fields of recommended articles and podcasts are dropped here, unless the author belongs to the team.

type Fields = Readonly<Record<string, unknown>>;

const toFields = (value: unknown): Fields => (isObject(value) ? value : {});
const asString = (value: unknown) => (typeof value === 'string' ? value : undefined);
const asNumber = (value: unknown) => (typeof value === 'number' ? value : undefined);
const asBoolean = (value: unknown) => (typeof value === 'boolean' ? value : undefined);

/** Records are merged by spreading, where an undefined field would overwrite a value. */
const omitUndefined = <Item extends object>(fields: Item): Item =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)) as Item;

const parseList = <Item>(value: unknown, parse: (entry: unknown) => Item | undefined): Item[] =>
  Array.isArray(value) ? value.map(parse).filter((item) => item !== undefined) : [];

const parseOptionalList = <Item>(value: unknown, parse: (entry: unknown) => Item | undefined) =>
  Array.isArray(value) ? parseList(value, parse) : undefined;

/** Parses an object with a value for each kind of reaction. */
const parseByKind = <Value>(value: unknown, parse: (entry: unknown) => Value) =>
  isObject(value)
    ? Object.fromEntries(Object.entries(value).map(([kind, entry]) => [kind, parse(entry)]))
    : undefined;

function parsePermissions(value: unknown): ActivityPermissions | undefined {
  if (!isObject(value)) return undefined;
  const role = toFields(value.role);
  return omitUndefined({
    canBeReported: asBoolean(value.canBeReported),
    canOthersViewProfile: asBoolean(value.canOthersViewProfile),
    roleName: asString(value.roleName),
    showAdminProfile: value.showAdminProfile === true || undefined,
    role: omitUndefined({
      code: asString(role.code) ?? '',
      showBadge: role.showBadge === true || undefined,
      badgeImageUrl: asString(role.badgeImageUrl),
      hexColor: asString(role.hexColor),
      imageHeight: asNumber(role.imageHeight),
      imageWidth: asNumber(role.imageWidth),
      title: asString(role.title),
    }),
  });
}

const parseUserData = (data: Fields): FeedUserData =>
  omitUndefined({
    UserID: asString(data.UserID),
    name: asString(data.name),
    profileImage: asString(data.profileImage),
    permissions: parsePermissions(data.permissions),
    disabled: asBoolean(data.disabled),
  });

function parseUser(value: unknown): FeedUser | undefined {
  const { id, data, error, created_at, updated_at } = toFields(value);
  if (typeof id !== 'string') return undefined;
  return omitUndefined({
    id,
    data: isObject(data) ? parseUserData(data) : undefined,
    created_at: asString(created_at),
    updated_at: asString(updated_at),
    error: asString(error),
  });
}

function parseMention(value: unknown): FeedMention | undefined {
  const { id, name, data } = toFields(value);
  if (typeof id !== 'string') return undefined;
  return omitUndefined({
    id,
    name: asString(name),
    data: isObject(data) ? parseUserData(data) : undefined,
  });
}

function parseSizedImage(value: unknown): FeedPicture | undefined {
  const { url, width, height } = toFields(value);
  return typeof url === 'string'
    ? omitUndefined({ url, width: asNumber(width), height: asNumber(height) })
    : undefined;
}

/** Link preview, with the additional fields of articles and podcasts. Without a URL it is useless, so it is dropped. */
function parseOpenGraph(value: unknown): OpenGraph | undefined {
  if (!isObject(value)) return undefined;
  const { duration, author } = value;
  const url = asString(value.url);
  const original_url = asString(value.original_url);
  if (!url && !original_url) return undefined;
  return omitUndefined({
    url,
    original_url,
    title: asString(value.title),
    description: asString(value.description),
    site_name: asString(value.site_name),
    images: parseOptionalList(value.images, (entry) => {
      const { image, url } = toFields(entry);
      const imageUrl = asString(image) ?? asString(url);
      return imageUrl === undefined ? undefined : { image: imageUrl };
    }),
    type: asString(value.type),
    duration: asNumber(duration) ?? asString(duration),
    author: isObject(author) ? omitUndefined({ name: asString(author.name) }) : undefined,
    openExternalLink: asBoolean(value.openExternalLink),
  });
}

const parseAttachments = (value: unknown): FeedAttachments | undefined =>
  isObject(value)
    ? omitUndefined({
        og: parseOpenGraph(value.og),
        images: parseOptionalList(value.images, asString),
        imagesWithData: parseOptionalList(value.imagesWithData, parseSizedImage),
      })
    : undefined;

/** In old records, the text is in an array. */
const parseText = (value: unknown) => asString(Array.isArray(value) ? value[0] : value);

const parseCounts = (value: unknown): ReactionCounts | undefined =>
  parseByKind(value, (count) => asNumber(count) ?? 0);
const parseReactions = (value: unknown): ReactionsByKind | undefined =>
  parseByKind(value, (reactions) => parseList(reactions, parseReaction));
const parsePages = (value: unknown): ReactionPages | undefined =>
  parseByKind(value, (page) => omitUndefined({ next: asString(toFields(page).next) }));

/**
 * Parses the fields that the author's app has written. Drops its copy of the author's `permissions`, which could be forged: the
 * author's user record contains the real ones.
 */
const parseContent = (data: Fields) => ({
  feedId: asString(data.feedId),
  feedName: asString(data.feedName),
  level: asNumber(data.level),
  mentionedUsers: parseOptionalList(data.mentionedUsers, parseMention),
  attachments: parseAttachments(data.attachments),
});

const parseReactionData = (data: Fields): FeedReactionData =>
  omitUndefined({
    ...parseContent(data),
    text: parseText(data.text),
    object: parseText(data.object),
    grandParent: asString(data.grandParent),
  });

/** Parses a comment, reply, like or bookmark. Returns undefined if it is invalid. */
export function parseReaction(value: unknown): FeedReaction | undefined {
  const record = toFields(value);
  const { id, data } = record;
  if (typeof id !== 'string') return undefined;
  return omitUndefined({
    id,
    kind: asString(record.kind) ?? '',
    activity_id: asString(record.activity_id) ?? '',
    parent: asString(record.parent),
    user_id: asString(record.user_id) ?? '',
    user: parseUser(record.user),
    data: isObject(data) ? parseReactionData(data) : undefined,
    created_at: asString(record.created_at) ?? '',
    updated_at: asString(record.updated_at),
    children_counts: parseCounts(record.children_counts),
    own_children: parseReactions(record.own_children),
    latest_children: parseReactions(record.latest_children),
  });
}

/** Parses a post, or an activity about a reaction. Returns undefined if it is invalid. */
export function parsePost(value: unknown): FeedActivity | undefined {
  const record = toFields(value);
  const { id, date_published: publishedAt } = record;
  if (typeof id !== 'string') return undefined;
  const actor = parseUser(record.actor);
  const reaction = parseReaction(record.reaction);
  const post = {
    id,
    actor,
    foreign_id: asString(record.foreign_id),
    verb: asString(record.verb) as string, // only deleted posts have none
    time: asString(record.time) as string,
    reaction,
    // For an activity about a reaction, `object` is the post. For a post, it is the text.
    object:
      reaction && isObject(record.object) ? parsePost(record.object) : parseText(record.object),
    ...parseContent(record),
    // Only the team recommends articles and podcasts.
    ...(isOfTeam(actor) && {
      is_moderator_post: asBoolean(record.is_moderator_post),
      categoryCode: asString(record.categoryCode),
      categoryText: asString(record.categoryText),
      date_published: asNumber(publishedAt) ?? asString(publishedAt),
    }),
    is_pinned: asBoolean(record.is_pinned),
    is_pinned_live: asBoolean(record.is_pinned_live),
    was_pinned_live: asBoolean(record.was_pinned_live),
    tagged_for_email_digest: asBoolean(record.tagged_for_email_digest),
    reaction_counts: parseCounts(record.reaction_counts),
    own_reactions: parseReactions(record.own_reactions),
    latest_reactions: parseReactions(record.latest_reactions),
    latest_reactions_extra: parsePages(record.latest_reactions_extra),
  };
  return omitUndefined(post);
}

function parseGroup(record: Fields): ActivityGroup | undefined {
  const { id, activities } = record;
  if (typeof id !== 'string') return undefined;
  return omitUndefined({
    id,
    verb: asString(record.verb) ?? '',
    activities: parseList(activities, parsePost),
    activity_count: asNumber(record.activity_count) ?? 0,
    actor_count: asNumber(record.actor_count) ?? 0,
    created_at: asString(record.created_at) ?? '',
    updated_at: asString(record.updated_at),
    is_read: asBoolean(record.is_read),
    is_seen: asBoolean(record.is_seen),
  });
}

/**
 * Parses one item of a feed. An item with an author is parsed as a post, even if it has a `type`: a member could have added the
 * `type` to get around the parser. Only two kinds of items are returned unchanged: cards by the team, and items with a `type` but
 * without an author, such as ads, which the service inserts between posts.
 */
function parseItem(value: unknown): FeedItem | undefined {
  if (!isObject(value)) return undefined;
  const isCard = value.type === 'card' && isOfTeam(parseUser(value.actor));
  if (value.actor && !isCard) return parsePost(value);
  if (Array.isArray(value.activities)) return parseGroup(value);
  return typeof value.type === 'string' ? value : parsePost(value);
}

/** The caller chooses the item type, since a feed contains either posts or groups. */
export const parseFeedItems = <Item extends FeedItem>(values: unknown): Item[] =>
  parseList(values, parseItem) as Item[];

export function parseFeedEvent(value: unknown): FeedEvent {
  const { new: added, deleted, deleted_foreign_ids: foreignIds } = toFields(value);
  return omitUndefined({
    new: parseList(added, parsePost),
    deleted: parseList(deleted, asString),
    deleted_foreign_ids: parseOptionalList(foreignIds, (pair): [string, string] => {
      const [foreignId, time] = Array.isArray(pair) ? pair : [];
      return [asString(foreignId) ?? '', asString(time) ?? ''];
    }),
  });
}
