import type { Action } from '../../actionTypes';
import type { ChatMessage, GroupChannel } from '../../chat/types';
import type { MatchHistoryEntry } from '../types';

/**
 * Action creators for the conversations and matches of the messages tab. Most names call a conversation "message": `deleteMessage`
 * removes a whole conversation from the list.
 */
export const conversationCreators = {
  setMessages: (data: GroupChannel[]): Action => ({ type: 'SET_USER_MESSAGES', data }),
  setInitialMessageCount: (data: number | null): Action => ({
    type: 'SET_USER_INITIAL_MESSAGE_COUNT',
    data,
  }),
  setMessageRead: (data: GroupChannel['messageId']): Action => ({ type: 'SET_MESSAGE_READ', data }),
  deleteMessage: (data: GroupChannel): Action => ({ type: 'DELETE_MESSAGE', data }),
  setLastMessageForChannel: (
    channel?: GroupChannel | null,
    lastMessage?: ChatMessage | null,
  ): Action => ({ type: 'SET_LAST_MESSAGE_FOR_CHANNEL', data: { channel, lastMessage } }),
  setMatchHistory: (data?: MatchHistoryEntry[]): Action => ({
    type: 'SET_USER_MATCH_HISTORY',
    data,
  }),
  refreshMatchHistory: (): Action => ({ type: 'REFRESH_USER_MATCH_HISTORY' }),
};
