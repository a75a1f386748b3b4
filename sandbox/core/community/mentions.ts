/*
 * Stores an unread mention for each member named in a post and notifies them by push. Ids are
 * handled one after the other, so an unknown one stops the call after earlier members have been
 * notified.
 */
import { randomUUID } from 'node:crypto';
import type { Endpoints } from '../../service/endpoints';
import { HttpError } from '../../service/httpError';
import { getExcludedMemberIds } from '../../world/excludedMembers';
import type { MemberCall } from '../account/session';

export const mentionEndpoints: Endpoints<MemberCall> = {
  '/shared/mentionUsers': ({ sandbox, world, me, body }) => {
    const groupName = body.text('groupName');
    // The set makes sure that an id listed twice leads to one mention and one push.
    for (const id of new Set(body.texts('mentioneeIds'))) {
      const member = world.members[id];
      if (!member) throw new HttpError(404, 'This member doesn’t exist.');
      // Looks at the exclusions of the mentioned member, not the author's, and skips them without
      // an error.
      if (member === me || getExcludedMemberIds(world, id).has(me.id)) continue;
      world.mentions.push({
        messageId: randomUUID(),
        mentioner: me.id,
        mentionee: id,
        groupName,
        status: 'unread',
        mentioned: Date.now(),
      });
      sandbox.pushPages.sendUserInitiated(world, id, {
        title: `${me.profile.username} mentioned you in ${groupName}`,
        data: { type: 'mention', userId: me.id, feedName: groupName },
      });
    }
  },
};
