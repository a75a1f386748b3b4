import type { Action } from '../../actionTypes';
import type { ChatMessage, GroupChannel } from '../../chat/types';
import type { MatchHistoryEntry } from '../types';

/**
 * Action creators for the conversations and matches of the messages tab. They only change the store. Most names call a conversation
 * "message": `deleteMessage` removes a whole conversation from the list.
 */
export const conversationCreators = {
  setMessages: (data: GroupChannel[]): Action => ({ type: 'SET_USER_MESSAGES', data }),
  /** Stores how many conversations there were when the list was first loaded. */
  setInitialMessageCount: (data: number | null): Action => ({
    type: 'SET_USER_INITIAL_MESSAGE_COUNT',
    data,
  }),
  /** Toggles `readUnreadMessage`. Has no effect in this app: only sample data of sister apps has this field. */
  setMessageRead: (data: GroupChannel['messageId']): Action => ({ type: 'SET_MESSAGE_READ', data }),
  deleteMessage: (data: GroupChannel): Action => ({ type: 'DELETE_MESSAGE', data }),
  /** Stores a conversation's newest chat message, and moves the conversation to the top of the list. */
  setLastMessageForChannel: (
    channel?: GroupChannel | null,
    lastMessage?: ChatMessage | null,
  ): Action => ({ type: 'SET_LAST_MESSAGE_FOR_CHANNEL', data: { channel, lastMessage } }),
  /** Stores the matches that haven't expired and have no conversation yet. */
  setMatchHistory: (data?: MatchHistoryEntry[]): Action => ({
    type: 'SET_USER_MATCH_HISTORY',
    data,
  }),
  /** Removes stored matches that have expired or have a conversation by now. */
  refreshMatchHistory: (): Action => ({ type: 'REFRESH_USER_MATCH_HISTORY' }),
};
