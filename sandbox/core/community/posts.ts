/*
 * Reads a member's posts, and edits, pins, tags or deletes posts and comments. Handlers that
 * change something first check authorship or a permission and then leave the change to the feed
 * store of the sandbox, so no state is kept here. Posts of a member pass through `postSummary`,
 * which turns the nested feed data into a flat record. Deletions have their own table because they
 * are registered for another HTTP method.
 */
import { getUIDateFromStream } from 'quorvane-mendra-core';
import type { JsonObject, Json } from '../../feeds';
import type { Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import { getBlockedMemberIds } from '../../world/excludedMembers';
import type { MemberCall } from '../account/session';
import { hasPermission } from '../profile/roles';

type Permission = Parameters<typeof hasPermission>[1];

function requirePermission({ me }: MemberCall, permission: Permission): void {
  if (!hasPermission(me.role, permission))
    throw new HttpError(403, 'You don’t have the right to do this.');
}

/** Throws unless the caller is the author or has the given permission. */
function requireAuthor(
  call: MemberCall,
  authorId: string | undefined,
  permission?: Permission,
): void {
  // Both lookups of an author return undefined for an unknown id. Checking this first gives a 404
  // even to callers who hold the permission.
  if (authorId === undefined) throw new HttpError(404, 'This post is no longer there.');
  // Without `permission`, as in the two edit endpoints, only the author gets past this line. The
  // deletions pass one, so moderators can remove posts but not reword them.
  if (authorId === call.me.id || (permission && hasPermission(call.me.role, permission))) return;
  throw new HttpError(403, 'Only its author can change this.');
}

/**
 * Posts store their author with a prefix, so "SU:kit" becomes "kit". Reactions store the plain
 * member id in `user_id`.
 */
const getPostAuthorId = ({ sandbox }: MemberCall, id: string) =>
  sandbox.feeds.state.activities[id]?.actor.slice('SU:'.length);
const getCommentAuthorId = ({ sandbox }: MemberCall, id: string) =>
  sandbox.feeds.state.reactions[id]?.user_id;

/** Returns the post to pin or unpin, and its group. Throws if the post isn't in the group. */
function requirePostInGroup(call: MemberCall): { groupId: string; id: string } {
  const groupId = call.body.text('groupId');
  const id = call.body.text('activityId');
  // The feed of a group lists the ids of its posts. If the group has no feed, the lookup gives
  // undefined, which ends in the same 404.
  if (!call.sandbox.feeds.state.feeds[`group:${groupId}`]?.includes(id))
    throw new HttpError(404, 'There is no such post in this group.');
  return { groupId, id };
}

/**
 * Anything but a plain object becomes an empty one, so lookups in nested feed data can be chained
 * without checks. Arrays need their own test, because `typeof` calls them objects too.
 */
const asData = (value: Json | undefined): JsonObject =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? value : {};

/** Returns, by kind, the id of the viewer's own reaction, or null. */
const getOwnReactionIds = (reactions: JsonObject) =>
  Object.fromEntries(
    Object.entries(reactions).map(([kind, ownReactions]) => [
      kind,
      (Array.isArray(ownReactions) && asData(ownReactions[0]).id) || null,
    ]),
  );

/**
 * The feed data has the address of a preview image in `image`, while the summary has it in `url`,
 * as for the images of the post itself.
 */
const linkPreview = ({ url, title, description, images }: JsonObject) => ({
  url,
  title,
  description,
  images: Array.isArray(images) ? images.map((image) => ({ url: asData(image).image })) : [],
});

function postSummary(post: JsonObject) {
  const author = asData(post.actor);
  const { name = '', profileImage = '' } = asData(author.data);
  const counts = asData(post.reaction_counts);
  // The default covers only missing images. Null or another type gets past it and is caught by
  // `Array.isArray` below.
  const { og, images = [] } = asData(post.attachments);
  return {
    id: post.id,
    userId: author.id,
    groupId: post.feedId,
    groupName: post.feedName,
    content: post.object,
    formattedTimestamp: getUIDateFromStream(typeof post.time === 'string' ? post.time : ''),
    profileImageUrl: profileImage,
    username: name,
    numComments: counts.comment ?? 0,
    reactionCounts: counts,
    ownReactionCounts: getOwnReactionIds(asData(post.own_reactions)),
    images: Array.isArray(images) ? images.map((url) => ({ url })) : [],
    openGraphData: og ? linkPreview(asData(og)) : null,
    isPinned: post.is_pinned,
    isPinnedLive: post.is_pinned_live,
  };
}

const getPinPermission = (type: string): Permission =>
  type === 'live' ? 'canPinLiveChats' : 'canPinPosts';

export const postEndpoints: Endpoints<MemberCall> = {
  '/stream/getPostCountForUser': ({ sandbox, world, me, body }) => {
    const author = body.text('userId');
    // A block gives a count of 0 instead of an error, the same answer as for a member without
    // posts. `getPostsForUser` has to apply the same rule, or the count and the list would
    // disagree.
    const isVisible = !getBlockedMemberIds(world, me.id).has(author);
    return { count: isVisible ? sandbox.feeds.countPostsOf(author) : 0 };
  },

  /** Also works for members whose posts the viewer has hidden, because hidden posts disappear only from feeds. */
  '/stream/getPostsForUser': ({ sandbox, world, me, body }) => {
    if (getBlockedMemberIds(world, me.id).has(body.text('userId'))) return { items: [] };
    const paging = body.record('paging');
    const posts = sandbox.feeds.getPostsOf(body.text('userId'), {
      start: paging.number('startIndex'),
      count: paging.number('count'),
      viewer: me.id,
    });
    return { items: posts.map(postSummary) };
  },

  /** Returns the kind, post and reaction of an activity. Works for deleted ones too, of which the app knows only the id. */
  '/stream/getStreamPostDetails': ({ sandbox, body }) =>
    sandbox.feeds.getDetails(body.text('activityId')),

  '/shared/editStreamActivityText': (call) => {
    const id = call.body.text('activityId');
    requireAuthor(call, getPostAuthorId(call, id));
    const post = call.sandbox.feeds.editPostText(id, call.body.text('text'));
    // Runs only if the edit went through, since an error in `editPostText` ends the handler before
    // this line.
    call.sandbox.onPostEdited(id);
    return post;
  },

  '/shared/editStreamComment': (call) => {
    const id = call.body.text('reactionId');
    requireAuthor(call, getCommentAuthorId(call, id));
    const text = call.body.text('comment');
    return { ...call.sandbox.feeds.editReactionText(id, text), object: text };
  },

  '/shared/pinStreamActivity': (call) => {
    // Any value other than "live" counts as a regular pin. An empty `pinType`, for example,
    // becomes "regular" and needs `canPinPosts`.
    const type = call.body.text('pinType') === 'live' ? 'live' : 'regular';
    requirePermission(call, getPinPermission(type));
    const { groupId, id } = requirePostInGroup(call);
    call.sandbox.feeds.pin(groupId, id, type);
  },

  '/shared/unpinStreamActivity': (call) => {
    requirePermission(call, getPinPermission(call.body.text('pinType')));
    // Only the post id is used for unpinning. The group serves as a check: if the post isn't in
    // it, the request fails with a 404.
    call.sandbox.feeds.unpin(requirePostInGroup(call).id);
  },

  '/shared/tagStreamActivity': (call) => {
    requirePermission(call, 'canTagActivities');
    call.sandbox.feeds.tag(call.body.text('activityId'), call.body.text('tagName'));
  },

  '/shared/untagStreamActivity': (call) => {
    requirePermission(call, 'canTagActivities');
    // The last argument turns tagging into removing the tag.
    call.sandbox.feeds.tag(call.body.text('activityId'), call.body.text('tagName'), false);
  },
};

export const postDeletions: Endpoints<MemberCall> = {
  '/stream/activity': (call) => {
    const id = call.body.text('activityId');
    requireAuthor(call, getPostAuthorId(call, id), 'canDeleteOthersPosts');
    call.sandbox.feeds.deleteActivity(id);
  },

  '/stream/reaction': (call) => {
    const id = call.body.text('reactionId');
    requireAuthor(call, getCommentAuthorId(call, id), 'canDeleteOthersPosts');
    call.sandbox.feeds.deleteReaction(id);
  },
};
