import type { GroupChannel as Channel } from '@/platform/chat/types';
import type { MatchedMember } from '../user/types';

export type { ChatMember, ChatMessage } from '@/platform/chat/types';

/** A conversation, and what the member's list tells of it. */
export interface GroupChannel extends Channel {
  /** The other member asks to connect. */
  isMatchRequest?: boolean;
  /** The member has asked, and waits. */
  matchRequestSent?: boolean;
  userIsDeleted?: boolean;
  /** What the other member's record calls them, and what they called themselves in the chat when it was read. */
  named?: { name: string; inChat?: string };
  memberIsBlocked?: boolean;
  /** The newest message that the member has seen there. The service may not know of it yet. */
  readUntil?: number;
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
