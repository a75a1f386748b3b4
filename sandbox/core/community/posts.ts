import { getUIDateFromStream } from 'quorvane-mendra-core';
import type { Data, Json } from '../../feeds';
import type { Endpoints } from '../../service/endpoints';
import { Refusal } from '../../service/refusal';
import { partedFrom } from '../../world/unseen';
import type { MemberCall } from '../account/session';
import { may } from '../profile/roles';

type Permission = Parameters<typeof may>[1];

function requireRight({ me }: MemberCall, permission: Permission): void {
  if (!may(me.role, permission)) throw new Refusal(403, 'You don’t have the right to do this.');
}

/** What somebody wrote is theirs; for some things the team has the right as well. */
function requireAuthor(call: MemberCall, author: string | undefined, orWith?: Permission): void {
  if (author === undefined) throw new Refusal(404, 'This post is no longer there.');
  if (author === call.me.id || (orWith && may(call.me.role, orWith))) return;
  throw new Refusal(403, 'Only its author can change this.');
}

const postAuthor = ({ sandbox }: MemberCall, id: string) =>
  sandbox.feeds.state.activities[id]?.actor.slice('SU:'.length);
const commentAuthor = ({ sandbox }: MemberCall, id: string) =>
  sandbox.feeds.state.reactions[id]?.user_id;

/** A pin belongs to a post and to the group that it stands in. */
function pinned(call: MemberCall): { groupId: string; id: string } {
  const groupId = call.body.text('groupId');
  const id = call.body.text('activityId');
  if (!call.sandbox.feeds.state.feeds[`group:${groupId}`]?.includes(id))
    throw new Refusal(404, 'There is no such post in this group.');
  return { groupId, id };
}

const asData = (value: Json | undefined): Data =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? value : {};

/** The id of the reader's own reaction of each kind. */
const ownReactionIds = (reactions: Data) =>
  Object.fromEntries(
    Object.entries(reactions).map(([kind, own]) => [
      kind,
      (Array.isArray(own) && asData(own[0]).id) || null,
    ]),
  );

const linkPreview = ({ url, title, description, images }: Data) => ({
  url,
  title,
  description,
  images: Array.isArray(images) ? images.map((image) => ({ url: asData(image).image })) : [],
});

function postSummary(post: Data) {
  const author = asData(post.actor);
  const { name = '', profileImage = '' } = asData(author.data);
  const counts = asData(post.reaction_counts);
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
    ownReactionCounts: ownReactionIds(asData(post.own_reactions)),
    images: Array.isArray(images) ? images.map((url) => ({ url })) : [],
    openGraphData: og ? linkPreview(asData(og)) : null,
    isPinned: post.is_pinned,
    isPinnedLive: post.is_pinned_live,
  };
}

const pinRight = (type: string): Permission =>
  type === 'live' ? 'canPinLiveChats' : 'canPinPosts';

export const postEndpoints: Endpoints<MemberCall> = {
  '/stream/getPostCountForUser': ({ sandbox, world, me, body }) => {
    const author = body.text('userId');
    const isOpen = !partedFrom(world, me.id).has(author);
    return { count: isOpen ? sandbox.feeds.countPostsOf(author) : 0 };
  },

  /** Whoever hides somebody's posts from their feeds may still look at them here. */
  '/stream/getPostsForUser': ({ sandbox, world, me, body }) => {
    if (partedFrom(world, me.id).has(body.text('userId'))) return { items: [] };
    const paging = body.record('paging');
    const posts = sandbox.feeds.getPostsOf(body.text('userId'), {
      start: paging.number('startIndex'),
      count: paging.number('count'),
      viewer: me.id,
    });
    return { items: posts.map(postSummary) };
  },

  /** Also asked for reactions that are gone: the app only learns of their deletion. */
  '/stream/getStreamPostDetails': ({ sandbox, body }) =>
    sandbox.feeds.details(body.text('activityId')),

  '/shared/editStreamActivityText': (call) => {
    const id = call.body.text('activityId');
    requireAuthor(call, postAuthor(call, id));
    const post = call.sandbox.feeds.editPostText(id, call.body.text('text'));
    call.sandbox.tellOfEdit(id);
    return post;
  },

  '/shared/editStreamComment': (call) => {
    const id = call.body.text('reactionId');
    requireAuthor(call, commentAuthor(call, id));
    const text = call.body.text('comment');
    return { ...call.sandbox.feeds.editReactionText(id, text), object: text };
  },

  '/shared/pinStreamActivity': (call) => {
    const type = call.body.text('pinType') === 'live' ? 'live' : 'regular';
    requireRight(call, pinRight(type));
    const { groupId, id } = pinned(call);
    call.sandbox.feeds.pin(groupId, id, type);
  },

  '/shared/unpinStreamActivity': (call) => {
    requireRight(call, pinRight(call.body.text('pinType')));
    call.sandbox.feeds.unpin(pinned(call).id);
  },

  '/shared/tagStreamActivity': (call) => {
    requireRight(call, 'canTagActivities');
    call.sandbox.feeds.tag(call.body.text('activityId'), call.body.text('tagName'));
  },

  '/shared/untagStreamActivity': (call) => {
    requireRight(call, 'canTagActivities');
    call.sandbox.feeds.tag(call.body.text('activityId'), call.body.text('tagName'), false);
  },
};

export const postDeletions: Endpoints<MemberCall> = {
  '/stream/activity': (call) => {
    const id = call.body.text('activityId');
    requireAuthor(call, postAuthor(call, id), 'canDeleteOthersPosts');
    call.sandbox.feeds.deleteActivity(id);
  },

  '/stream/reaction': (call) => {
    const id = call.body.text('reactionId');
    requireAuthor(call, commentAuthor(call, id), 'canDeleteOthersPosts');
    call.sandbox.feeds.deleteReaction(id);
  },
};
