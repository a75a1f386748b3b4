import type { MatchedMember } from '../user/types';

export interface ChatMember {
  userId: string;
  nickname?: string;
  /** The address of the avatar. */
  profileUrl?: string;
  connectionStatus?: string;
  /** False for an account that was deleted or switched off. */
  isActive?: boolean;
  isBlockedByMe?: boolean;
  isBlockingMe?: boolean;
}

export interface ChatMessage {
  messageId: number;
  messageType?: string;
  message?: string;
  /** The address of a photo. */
  url?: string;
  customType?: string;
  /** Epoch milliseconds. */
  createdAt?: number;
  sender?: ChatMember | null;
  channelUrl?: string;
}

/**
 * A conversation of two members. In the running app it is a live object of the chat client, which keeps
 * its state in ordinary fields; after a restart `user.messages` holds plain copies until they are loaded anew.
 */
export interface GroupChannel {
  url: string;
  name?: string;
  channelType?: string;
  members?: ChatMember[];
  lastMessage?: ChatMessage | null;
  unreadMessageCount?: number;
  /** Epoch milliseconds. */
  createdAt?: number;
  /** JSON text that names who asked for a match, or "". */
  data?: string;

  // Marks of the conversation list.
  isMatchRequest?: boolean;
  matchRequestSent?: boolean;
  userIsDeleted?: boolean;
  memberIsBlocked?: boolean;
  messageId?: number;
  readUnreadMessage?: boolean;
}

/** The post whose thread is open. */
export interface ThreadPost {
  id: string;
}

export interface ChatState {
  /** Whether the chat service is connected. */
  sendbirdConnected: boolean;
  /** The conversation on screen. */
  currentChannel: GroupChannel | '' | null;
  currentThread: ThreadPost | null;
  todaysMatch: MatchedMember | null;
  showTodaysMatchPlaceholder: boolean;
}
