/*
 * Serves posts, comments and replies to visitors without an account, hiding who wrote them. Each
 * item is taken from the feed state, enriched, turned into the front end's own shape by the shared
 * converters and only then copied by `anonymize`, which picks its fields one by one. Lists are cut
 * by `pageOf`. `commentsOn` serves both the comments on a post and the replies to a comment,
 * because `state.reactionsOn` is looked up by the id of either.
 */
import type { FeedActivity, FeedReaction } from 'quorvane-mendra-core';
import {
  ANONYMOUS_USERNAME,
  convertActivityToThread,
  getUiTextForRole,
  processIndividualComment,
  type FeedComment,
  type FeedThread,
  type SecondLevelComment,
} from '../../../quorvane-mendra-core/src/web/feeds/converters';
import { newestFirst } from '../../feeds/store/contents';
import { activityRecord, reactionRecord } from '../../feeds/store/enrich';
import type { Sandbox } from '../../sandbox';
import type { Body } from '../../service/body';
import type { Call, Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';

/** Copies a post, comment or reply without the names and photos of its author and the mentioned members. */
const anonymize = (item: FeedThread | FeedComment | SecondLevelComment) => ({
  id: item.id,
  type: item.type,
  username: getUiTextForRole(item.permissions?.roleName),
  badgeColor: item.badgeColor,
  showBadge: item.showBadge,
  badgeText: item.badgeText,
  profileImageUrl: '',
  rawTimestamp: item.rawTimestamp,
  formattedTimestamp: item.formattedTimestamp,
  groupId: item.groupId,
  groupName: item.groupName,
  content: item.mentions.reduce(
    (text, { username }) => text.replaceAll(`@${username}`, ANONYMOUS_USERNAME),
    item.content ?? '',
  ),
  mentions: item.mentions.map(() => ({ username: ANONYMOUS_USERNAME })),
  images: item.images,
  openGraphData: item.openGraphData,
  reactionCounts: item.reactionCounts,
});

/**
 * `parentCommentId` exists only on second-level comments. Replies loaded through `commentsOn`
 * arrive as `FeedComment`, so they may lack it and the field is then undefined.
 */
const replyRecord = (reply: FeedComment | SecondLevelComment) => ({
  ...anonymize(reply),
  threadId: reply.threadId,
  parentCommentId: 'parentCommentId' in reply ? reply.parentCommentId : undefined,
});

/**
 * The nested replies have authors of their own, so each goes through `replyRecord` rather than
 * being copied as it is.
 */
const commentRecord = (comment: FeedComment) => ({
  ...anonymize(comment),
  threadId: comment.threadId,
  foreignId: comment.foreignId,
  responses: comment.responses.map(replyRecord),
  numResponses: comment.numResponses ?? 0,
});

/**
 * No viewer is given, as there is no signed-in member whose own reactions could be looked up.
 */
const enrichment = { counts: true, recent: true };

/**
 * Conversion has to come before `anonymize`, which needs the role and the mentions that the
 * converter works out. A post that is gone causes a 404.
 */
function threadRecord({ feeds }: Sandbox, id: string) {
  const post = feeds.state.activities[id];
  if (!post) throw new HttpError(404, 'This post is no longer there.');
  const thread = convertActivityToThread(
    activityRecord(feeds.state, post, enrichment) as unknown as FeedActivity,
  );
  return {
    ...anonymize(thread),
    comments: thread.comments.map(commentRecord),
    numComments: thread.numComments ?? 0,
    totalResponses: thread.totalResponses ?? 0,
    wasPinnedLive: thread.wasPinnedLive ?? false,
  };
}

/** Returns a page of a list and whether there are more items. */
function pageOf<Item>(all: readonly Item[], paging: Body, defaultCount = 10) {
  // With 25 items, `startIndex` 10 and `count` 10 give items 10 to 19, and `hasMore` is true as 20
  // < 25. From 20, five items are left and `hasMore` is false. A start past the end gives an empty
  // page.
  const startIndex = paging.number('startIndex') ?? 0;
  const items = all.slice(startIndex, startIndex + (paging.number('count') ?? defaultCount));
  return {
    items,
    startIndex,
    count: items.length,
    hasMore: startIndex + items.length < all.length,
  };
}

function commentsOn({ sandbox, body }: Call, id: string) {
  const { state } = sandbox.feeds;
  // `toReversed` makes a copy. Reversing in place would change the order in the store itself. An
  // id without comments gives an empty page.
  const newest = (state.reactionsOn[id]?.comment ?? []).toReversed();
  const { items, ...page } = pageOf(newest, body.record('paging'));
  return {
    ...page,
    items: items.flatMap((comment) => {
      // Ids whose reaction is no longer in the state are skipped.
      const reaction = state.reactions[comment];
      if (!reaction) return [];
      return processIndividualComment(
        activityRecord(state, state.activities[reaction.activity_id]!) as Partial<FeedActivity>,
        reactionRecord(state, reaction) as unknown as FeedReaction,
      );
    }),
  };
}

function postsIn({ sandbox, body }: Call, groupIds: string[]) {
  const { state } = sandbox.feeds;
  // A group that has no feed yet adds nothing. The ids of all groups are joined before sorting, so
  // that paging runs over one common list instead of group by group.
  const ids = groupIds.flatMap((id) => state.feeds[`group:${id}`] ?? []);
  const { items, startIndex, count } = pageOf(newestFirst(state, ids), body.record('paging'), 25);
  return { items: items.map((id) => threadRecord(sandbox, id)), startIndex, count };
}

/** The community's posts for visitors who haven't signed in. */
export const visitorFeedEndpoints: Endpoints<Call> = {
  '/stream/getUnregisteredFeed': (call) =>
    postsIn(
      call,
      call.world.groups.map(({ id }) => id),
    ),

  '/stream/getUnregisteredGroupFeed': (call) => {
    const id = call.body.text('groupId');
    // The group is looked up first, so an unknown id gives a 404 and not an empty list of posts.
    const group = call.world.groups.find((candidate) => candidate.id === id);
    if (!group) throw new HttpError(404, 'There is no such group.');
    const { title, subtitle, picture } = group;
    const chatGroup = { _id: id, code: id, title, subtitle, image: { url: picture } };
    return { ...postsIn(call, [id]), chatGroup };
  },

  '/stream/getUnregisteredThreadById': (call) => {
    const id = call.body.text('threadId');
    // Comes before `commentsOn` so that a missing post ends in a 404. Its own `comments`, which
    // come from the recent reactions, are replaced below by the requested page.
    const thread = threadRecord(call.sandbox, id);
    const { items, startIndex, count, hasMore } = commentsOn(call, id);
    return {
      thread: { ...thread, comments: items.map(commentRecord) },
      commentStartIndex: startIndex,
      numCommentsLoaded: count,
      hasMoreComments: hasMore,
    };
  },

  '/stream/getCommentsForUnregisteredThread': (call) => {
    const { items, hasMore, ...page } = commentsOn(call, call.body.text('threadId'));
    return { ...page, items: items.map(commentRecord), hasMoreComments: hasMore };
  },

  '/stream/getResponsesForUnregisteredComment': (call) => {
    // Passing the id of a comment instead of a post makes `commentsOn` return the replies to it.
    const { items, hasMore, ...page } = commentsOn(call, call.body.text('commentId'));
    return { ...page, items: items.map(replyRecord), hasMoreResponses: hasMore };
  },
};
