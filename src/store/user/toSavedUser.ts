import type { GroupChannel } from '../chat/types';
import { tokenFields } from './savedTokens';
import type { UserState } from './types';

/** Only data: a live channel leads to the whole chat client. */
const toRecord = (channel: GroupChannel): GroupChannel => ({
  url: channel.url,
  name: channel.name,
  channelType: channel.channelType,
  members: channel.members?.map((member) => ({
    userId: member.userId,
    nickname: member.nickname,
    profileUrl: member.profileUrl,
    isActive: member.isActive,
    isBlockedByMe: member.isBlockedByMe,
    isBlockingMe: member.isBlockingMe,
  })),
  lastMessage: channel.lastMessage && {
    messageId: channel.lastMessage.messageId,
    messageType: channel.lastMessage.messageType,
    message: channel.lastMessage.message,
    customType: channel.lastMessage.customType,
    createdAt: channel.lastMessage.createdAt,
  },
  unreadMessageCount: channel.unreadMessageCount,
  createdAt: channel.createdAt,
  data: channel.data,
  isMatchRequest: channel.isMatchRequest,
  matchRequestSent: channel.matchRequestSent,
  userIsDeleted: channel.userIsDeleted,
  memberIsBlocked: channel.memberIsBlocked,
});

const unsaved = Object.fromEntries(['password', ...tokenFields].map((field) => [field, undefined]));

/** The member's record as it is written to the device: neither the password nor a token is in it. */
export const toSavedUser = (user: UserState): Partial<UserState> => ({
  ...user,
  ...unsaved,
  messages: user.messages.map(toRecord),
});
