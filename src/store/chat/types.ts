import type { GroupChannel as Channel } from '@/platform/chat/types';
import type { MatchedMember } from '../user/types';

export type { ChatMember, ChatMessage } from '@/platform/chat/types';

/** A conversation, with additional fields for the messages tab. */
export interface GroupChannel extends Channel {
  /** The other member has sent a match request. */
  isMatchRequest?: boolean;
  /** The signed-in member has sent a match request, which is still pending. */
  matchRequestSent?: boolean;
  /** The other member is no longer in the conversation. */
  userIsDeleted?: boolean;
  /**
   * The other member's name in their profile. `inChat` is their chat nickname at the time when the profile was loaded: if the
   * nickname has changed since, the profile is loaded again.
   */
  named?: { name: string; inChat?: string };
  /** The signed-in member has blocked the other one in the chat service. */
  memberIsBlocked?: boolean;
  /** ID of the newest message that the signed-in member has read. The chat service may not know yet that it was read. */
  readUntil?: number;
  /** `messageId` and `readUnreadMessage` are only set in the sample data of sister apps. */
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
  /** The conversation on screen. "" before the first one was opened, null after one was closed. */
  currentChannel: GroupChannel | '' | null;
  currentThread: ThreadPost | null;
  todaysMatch: MatchedMember | null;
  /** Not used by this app. */
  showTodaysMatchPlaceholder: boolean;
}
