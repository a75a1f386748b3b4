import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import type { GroupChannel, UserState } from '@/store';

type CurrentMember = Pick<UserState, 'oauthId'>;

/** Returns who sent the match request, if there is one. Both members can write `data`, so it may contain anything. */
function getRequesterId({ data }: GroupChannel): string | undefined {
  try {
    const { matchRequestFrom } = JSON.parse(data || '{}') as { matchRequestFrom?: unknown };
    return typeof matchRequestFrom === 'string' ? matchRequestFrom : undefined;
  } catch {
    return undefined;
  }
}

/** Adds the flags that the list of conversations needs. */
export function withListFlags(channel: GroupChannel, user: CurrentMember): GroupChannel {
  const requesterId = getRequesterId(channel);
  return {
    ...channel,
    matchRequestSent: Boolean(requesterId) && requesterId === user.oauthId,
    isMatchRequest: Boolean(requesterId) && requesterId !== user.oauthId,
    userIsDeleted: !SendBirdHelper.getChatUserFromChannel(channel, user),
    memberIsBlocked: channel.members?.some(({ isBlockedByMe }) => isBlockedByMe) ?? false,
  };
}

/** Returns the conversations without those with blocked members, whether they were blocked in the chat or elsewhere. */
export const getVisibleConversations = ({
  messages,
  blockedUserIds,
}: Pick<UserState, 'messages' | 'blockedUserIds'>): GroupChannel[] =>
  messages.filter(
    ({ memberIsBlocked, members }) =>
      !memberIsBlocked && !members?.some(({ userId }) => blockedUserIds.includes(userId)),
  );
