/*
 * Holds the open conversation and thread, today's match and the chat connection status. Handlers
 * copy the action's data into a new state object; only the one for last messages first decides
 * whether the action applies.
 */
import { createReducer } from '../createReducer';
import type { ChatState } from './types';

const initialState: ChatState = {
  sendbirdConnected: false,
  currentChannel: '',
  currentThread: null,
  todaysMatch: null,
  showTodaysMatchPlaceholder: false,
};

export const chat = createReducer(initialState, {
  SET_CURRENT_CHAT_CHANNEL: (state, { data }) => ({ ...state, currentChannel: data }),
  SET_CURRENT_THREAD: (state, { data }) => ({ ...state, currentThread: data }),
  SET_TODAYS_MATCH: (state, { data }) => ({ ...state, todaysMatch: data }),
  SET_CHAT_CHANNEL_AND_MATCH_PLACEHOLDER: (state, { data }) => ({
    ...state,
    currentChannel: data.channel,
    showTodaysMatchPlaceholder: data.showTodaysMatchPlaceholder,
  }),
  // Stores the first message of a conversation that was opened empty. The `user` reducer handles this action for later messages.
  SET_LAST_MESSAGE_FOR_CHANNEL: (state, { data: { channel, lastMessage } }) => {
    // Both "" and null mean that no conversation is open, so one falsy check covers them.
    const openChannel = state.currentChannel;
    // Returning the same object signals that nothing changed. With "a" open, a message for "b"
    // ends here, and so does a second one for "a".
    if (!lastMessage || !openChannel || channel?.url !== openChannel.url || openChannel.lastMessage)
      return state;
    return { ...state, currentChannel: { ...openChannel, lastMessage } };
  },
  SET_SENDBIRD_CONNECTION_STATUS: (state, { data }) => ({ ...state, sendbirdConnected: data }),
});
