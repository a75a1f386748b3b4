import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import type { GroupChannel, UserState } from '@/store';

type Known = Pick<UserState, 'oauthId'>;

/** Who asks for a match there. Nobody when the text, which either of the two may write, says nothing of the kind. */
function requesterIn({ data }: GroupChannel): string | undefined {
  try {
    const { matchRequestFrom } = JSON.parse(data || '{}') as { matchRequestFrom?: unknown };
    return typeof matchRequestFrom === 'string' ? matchRequestFrom : undefined;
  } catch {
    return undefined;
  }
}

/** The conversation with what the list tells of it. */
export function withMarks(channel: GroupChannel, user: Known): GroupChannel {
  const requester = requesterIn(channel);
  return {
    ...channel,
    matchRequestSent: Boolean(requester) && requester === user.oauthId,
    isMatchRequest: Boolean(requester) && requester !== user.oauthId,
    userIsDeleted: !SendBirdHelper.getChatUserFromChannel(channel, user),
    memberIsBlocked: channel.members?.some(({ isBlockedByMe }) => isBlockedByMe) ?? false,
  };
}

/** What the member gets to see of the conversations: none with somebody they have blocked, wherever they did that. */
export const listedConversations = ({
  messages,
  blockedUserIds,
}: Pick<UserState, 'messages' | 'blockedUserIds'>): GroupChannel[] =>
  messages.filter(
    ({ memberIsBlocked, members }) =>
      !memberIsBlocked && !members?.some(({ userId }) => blockedUserIds.includes(userId)),
  );
