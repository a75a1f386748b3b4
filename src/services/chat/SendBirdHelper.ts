/*
 * Connects the member to chat, keeps their profile there up to date, and answers questions about a
 * conversation's members and last message. Connecting is followed by a profile update, which is
 * retried on failure. The lookups work only on the channel object passed in and make no requests.
 */
import { chatClient, type ChatUser } from '@/platform/chat';
import { pause } from '@/platform/pause';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { GroupChannel, UserState } from '@/store';
import type { ChatMember } from '@/store/chat/types';

type CurrentMember = Pick<UserState, 'oauthId'>;

const MAX_RETRIES = 3;
const RETRY_DELAY_MS = 200;

const isLastMessageMatchRequest = ({ lastMessage }: GroupChannel): boolean =>
  lastMessage?.customType === constants.CUSTOM_MESSAGE_MATCH_REQUEST;

export const SendBirdHelper = {
  /** Connects the member to the chat service, and updates their name and photo there. */
  async connect(
    userId: string,
    token: string,
    nickname: string,
    profileUrl: string,
  ): Promise<ChatUser> {
    const user = await chatClient().connect(userId, token);
    // Runs after the connection is made. If all its attempts fail, `connect` rejects too, although
    // the chat service has accepted the member.
    await SendBirdHelper.updateCurrentUserInfo(nickname, profileUrl);
    return user;
  },

  async updateCurrentUserInfo(nickname: string, profileUrl: string): Promise<ChatUser> {
    const client = chatClient();
    for (let retries = 0; ; retries += 1) {
      try {
        return await client.updateCurrentUserInfo(nickname, profileUrl);
      } catch (failure) {
        // The first attempt has `retries` 0, so there are up to four attempts with three pauses,
        // 600 ms in total. Only the last failure is tracked and thrown.
        if (retries === MAX_RETRIES) {
          QVErrorTracker.notify(failure);
          throw failure;
        }
        // Reconnects only if the connection isn't open; the pause then gives it some time before
        // the next attempt.
        if (client.connectionState !== 'OPEN') client.reconnect();
        await pause(RETRY_DELAY_MS);
      }
    }
  },

  /** Returns the conversation with another member. Creates it with the given name if there is none. */
  createSendbirdChannel: (otherId: string, name: string): Promise<GroupChannel> =>
    chatClient().openChannel(otherId, name),

  /** Returns the other member of a conversation, or undefined if they have left. */
  getChatUserFromChannel: (
    channel: GroupChannel | null | undefined,
    { oauthId }: CurrentMember,
  ): ChatMember | undefined => channel?.members?.find(({ userId }) => userId !== oauthId),

  getMyUserFromChannel: (
    channel: GroupChannel | null | undefined,
    { oauthId }: CurrentMember,
  ): ChatMember | undefined => channel?.members?.find(({ userId }) => userId === oauthId),

  lastMessageSentIsMatchRequest: isLastMessageMatchRequest,

  // False if the channel or user is missing. The casts and optional chaining are there because
  // TypeScript doesn't narrow types through `Boolean(...)`.
  lastMessageSentIsMatchRequestFromUser: (
    channel: GroupChannel | null | undefined,
    user: CurrentMember | null | undefined,
  ): boolean =>
    Boolean(channel && user) &&
    isLastMessageMatchRequest(channel as GroupChannel) &&
    channel?.lastMessage?.sender?.userId === user?.oauthId,
};
