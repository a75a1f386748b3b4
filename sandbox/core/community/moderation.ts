import type { Body } from '../../service/body';
import type { Endpoints } from '../../service/endpoints';
import { Refusal } from '../../service/refusal';
import { findOption } from '../../world/content';
import type { Member, Report, World } from '../../world/types';
import type { MemberCall } from '../account/session';
import { block } from './relations';

const addTo = (list: string[], id: string) => {
  if (id && !list.includes(id)) list.push(id);
};
const without = (list: string[], id: string) => list.filter((one) => one !== id);

function otherMember(world: World, me: Member, id: string): Member {
  const other = world.members[id];
  if (!other || other === me) throw new Refusal(404, 'This member doesn’t exist.');
  return other;
}

/** A report from a conversation names a message in place of a post. */
const isSaidBetween = ({ conversations }: World, me: Member, other: string, messageId: string) =>
  conversations.some(
    ({ readers, messages }) =>
      readers[me.id] && readers[other] && messages.some(({ id }) => String(id) === messageId),
  );

function keepReport({ sandbox, world, me }: MemberCall, kind: Report['kind'], sent: Body): void {
  const about = otherMember(world, me, sent.text('userId')).id;
  const postId = sent.text('postId');
  const isPost = sandbox.feeds.knows(postId);
  if (postId && !isPost && !isSaidBetween(world, me, about, postId))
    throw new Refusal(404, 'There is no such post.');
  const text = sent.text('tellUsMore');
  const reasonCode = sent.text('reasonCode');
  world.reports.push({ by: me.id, about, kind, postId, reasonCode, text, sent: Date.now() });
  if (isPost) addTo(kind === 'report' ? me.reportedPostIds : me.supportedPostIds, postId);
  if (sent.flag('blockUser')) block(world, me, about);
}

export const moderationEndpoints: Endpoints<MemberCall> = {
  '/blockUser/blockUser': ({ world, me, body }) =>
    block(world, me, otherMember(world, me, body.text('userId')).id),

  '/blockUser/unblockUser': ({ world, me, body }) => {
    me.blockedIds = without(me.blockedIds, otherMember(world, me, body.text('userId')).id);
  },

  '/shared/hideUserPosts': ({ world, me, body }) => {
    addTo(me.hiddenIds, otherMember(world, me, body.text('userIdToHide')).id);
    return { success: true };
  },

  '/shared/unhideUserPosts': ({ world, me, body }) => {
    me.hiddenIds = without(me.hiddenIds, otherMember(world, me, body.text('userIdToUnhide')).id);
    return { success: true };
  },

  '/shared/reportUser': (call) => {
    const sent = call.body.record('reportUserObject');
    const reason = sent.text('reasonCode'); // a conversation asks for none
    if (reason && !findOption('reportUserReasons', reason))
      throw new Refusal(400, 'Please choose a reason.');
    keepReport(call, 'report', sent);
  },

  '/shared/sendSupport': (call) =>
    keepReport(call, 'support', call.body.record('reportUserObject')),
};
