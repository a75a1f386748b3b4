import { chatClient, type ChatUser } from '@/platform/chat';
import { pause } from '@/platform/pause';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { GroupChannel, UserState } from '@/store';
import type { ChatMember } from '@/store/chat/types';

type Known = Pick<UserState, 'oauthId'>;

const RETRIES = 3;
const RETRY_DELAY = 200;

const isMatchRequest = ({ lastMessage }: GroupChannel): boolean =>
  lastMessage?.customType === constants.CUSTOM_MESSAGE_MATCH_REQUEST;

export const SendBirdHelper = {
  /** Connects the member and brings name and picture up to date. */
  async connect(
    userId: string,
    token: string,
    nickname: string,
    profileUrl: string,
  ): Promise<ChatUser> {
    const user = await chatClient().connect(userId, token);
    await SendBirdHelper.updateCurrentUserInfo(nickname, profileUrl);
    return user;
  },

  async updateCurrentUserInfo(nickname: string, profileUrl: string): Promise<ChatUser> {
    const client = chatClient();
    for (let retries = 0; ; retries += 1) {
      try {
        return await client.updateCurrentUserInfo(nickname, profileUrl);
      } catch (failure) {
        if (retries === RETRIES) {
          QVErrorTracker.notify(failure);
          throw failure;
        }
        if (client.connectionState !== 'OPEN') client.reconnect();
        await pause(RETRY_DELAY);
      }
    }
  },

  /** The one conversation with that member. */
  createSendbirdChannel: (otherId: string, name: string): Promise<GroupChannel> =>
    chatClient().openChannel(otherId, name),

  /** The other member of a conversation; nothing when they have left. */
  getChatUserFromChannel: (
    channel: GroupChannel | null | undefined,
    { oauthId }: Known,
  ): ChatMember | undefined => channel?.members?.find(({ userId }) => userId !== oauthId),

  getMyUserFromChannel: (
    channel: GroupChannel | null | undefined,
    { oauthId }: Known,
  ): ChatMember | undefined => channel?.members?.find(({ userId }) => userId === oauthId),

  lastMessageSentIsMatchRequest: isMatchRequest,

  lastMessageSentIsMatchRequestFromUser: (
    channel: GroupChannel | null | undefined,
    user: Known | null | undefined,
  ): boolean =>
    Boolean(channel && user) &&
    isMatchRequest(channel as GroupChannel) &&
    channel?.lastMessage?.sender?.userId === user?.oauthId,
};
