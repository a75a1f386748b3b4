import type { GroupChannel as Channel } from '@/platform/chat/types';
import type { MatchedMember } from '../user/types';

export type { ChatMember, ChatMessage } from '@/platform/chat/types';

/** A conversation, with additional fields for the messages tab. */
export interface GroupChannel extends Channel {
  /** The other member has sent a match request. */
  isMatchRequest?: boolean;
  /** The signed-in member has sent a match request, which is still pending. */
  matchRequestSent?: boolean;
  userIsDeleted?: boolean;
  /** The other member's name in their profile, and their chat nickname at the time when the profile was loaded. */
  named?: { name: string; inChat?: string };
  memberIsBlocked?: boolean;
  /** ID of the newest message that the member has read. The chat service may not have received it yet. */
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
