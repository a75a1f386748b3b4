/*
 * Handles the requests with which a member blocks, hides, reports or supports another member. The
 * target always goes through `requireOtherMember` before anything is changed, so an unknown id or
 * the caller's own ends in a 404. Blocked and hidden members are lists on the caller's own record,
 * while reports and offers of support go through `saveReport` into one list of the world.
 */
import type { Body } from '../../service/body';
import type { Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import { findOption } from '../../world/content';
import type { Member, Report, World } from '../../world/types';
import type { MemberCall } from '../account/session';
import { block } from './relations';

/**
 * Changes the list in place and ignores empty ids and duplicates. `without` returns a new list
 * instead, so its result has to be assigned.
 */
const addTo = (list: string[], id: string) => {
  if (id && !list.includes(id)) list.push(id);
};
const without = (list: string[], id: string) => list.filter((entry) => entry !== id);

function requireOtherMember(world: World, me: Member, id: string): Member {
  const other = world.members[id];
  if (!other || other === me) throw new HttpError(404, 'This member doesn’t exist.');
  return other;
}

/**
 * Whether the message is from a conversation between `me` and the other member. Reports from a conversation contain a
 * message id in `postId`.
 */
const isMessageBetween = ({ conversations }: World, me: Member, other: string, messageId: string) =>
  conversations.some(
    ({ readers, messages }) =>
      readers[me.id] && readers[other] && messages.some(({ id }) => String(id) === messageId),
  );

/**
 * All checks come before the first change, so a rejected request saves nothing. An empty `postId`
 * is accepted: the report is then about the member, not about a single post or message.
 */
function saveReport({ sandbox, world, me }: MemberCall, kind: Report['kind'], request: Body): void {
  const reportedId = requireOtherMember(world, me, request.text('userId')).id;
  const postId = request.text('postId');
  const isPost = sandbox.feeds.hasExisted(postId);
  if (postId && !isPost && !isMessageBetween(world, me, reportedId, postId))
    throw new HttpError(404, 'There is no such post.');
  const text = request.text('tellUsMore');
  const reasonCode = request.text('reasonCode');
  world.reports.push({
    by: me.id,
    about: reportedId,
    kind,
    postId,
    reasonCode,
    text,
    sent: Date.now(),
  });
  // The id of a chat message is kept only in the report, not in the caller's lists of posts.
  if (isPost) addTo(kind === 'report' ? me.reportedPostIds : me.supportedPostIds, postId);
  if (request.flag('blockUser')) block(world, me, reportedId);
}

export const moderationEndpoints: Endpoints<MemberCall> = {
  '/blockUser/blockUser': ({ world, me, body }) =>
    block(world, me, requireOtherMember(world, me, body.text('userId')).id),

  '/blockUser/unblockUser': ({ world, me, body }) => {
    // This doesn't bring back the conversation that `block` cleared, because the reader's
    // `cleared` mark stays.
    me.blockedIds = without(me.blockedIds, requireOtherMember(world, me, body.text('userId')).id);
  },

  '/shared/hideUserPosts': ({ world, me, body }) => {
    addTo(me.hiddenIds, requireOtherMember(world, me, body.text('userIdToHide')).id);
    return { success: true };
  },

  '/shared/unhideUserPosts': ({ world, me, body }) => {
    me.hiddenIds = without(
      me.hiddenIds,
      requireOtherMember(world, me, body.text('userIdToUnhide')).id,
    );
    return { success: true };
  },

  '/shared/reportUser': (call) => {
    const request = call.body.record('reportUserObject');
    const reason = request.text('reasonCode'); // empty in reports from a conversation
    if (reason && !findOption('reportUserReasons', reason))
      throw new HttpError(400, 'Please choose a reason.');
    saveReport(call, 'report', request);
  },

  '/shared/sendSupport': (call) =>
    saveReport(call, 'support', call.body.record('reportUserObject')),
};
