import type { ChatMessage } from '@/store';

export interface ConversationState {
  status: 'loading' | 'loaded' | 'failed';
  /** Oldest first. */
  messages: readonly ChatMessage[];
  /** Ids of the messages with a date above them. */
  datedIds: ReadonlySet<number>;
  hasOlder: boolean;
  olderStatus: 'idle' | 'loading' | 'failed';
  isOtherTyping: boolean;
}

export const emptyConversation: ConversationState = {
  status: 'loading',
  messages: [],
  datedIds: new Set(),
  hasOlder: true,
  olderStatus: 'idle',
  isOtherTyping: false,
};

export interface Page {
  /** Oldest first. */
  messages: readonly ChatMessage[];
  hasMore: boolean;
}

/** A sent message gets a date above it if the pause before it was longer than this. */
const MAX_UNDATED_PAUSE_MS = 3_600_000;

const getDay = (message?: ChatMessage) => message && new Date(message.createdAt).toDateString();

/** Returns the ids of messages that were written on another day than the message before. */
const getDayStartIds = (messages: readonly ChatMessage[]): number[] =>
  messages
    .filter((message, index) => index > 0 && getDay(messages[index - 1]) !== getDay(message))
    .map(({ messageId }) => messageId);

/** Adds messages in chronological order. Of messages with the same id, the one that arrived last is used. */
function mergeMessages({ messages }: ConversationState, added: readonly ChatMessage[]) {
  const messagesById = new Map(
    [...messages, ...added].map((message) => [message.messageId, message]),
  );
  return [...messagesById.values()].sort(
    (a, b) => a.createdAt - b.createdAt || a.messageId - b.messageId,
  );
}

/** Adds a page of loaded messages, and a date above the first message of each day. */
function withHistory(state: ConversationState, page: Page): ConversationState {
  const messages = mergeMessages(state, page.messages);
  const dated = new Set([...state.datedIds, ...getDayStartIds(messages)]);
  return { ...state, status: 'loaded', messages, datedIds: dated };
}

export const withOlder = (state: ConversationState, page: Page): ConversationState => ({
  ...withHistory(state, page),
  hasOlder: page.hasMore,
  olderStatus: 'idle',
});

/** Whether the page with the newest messages surely follows the known messages without a gap. */
export const isContiguous = ({ messages }: ConversationState, page: Page): boolean =>
  !page.hasMore ||
  page.messages.some(({ messageId }) => messages.some((known) => known.messageId === messageId));

/** Adds the newest messages after a lost connection. If there may be a gap, they replace all others. */
export const withNewest = (state: ConversationState, page: Page): ConversationState =>
  isContiguous(state, page)
    ? withHistory(state, page)
    : withOlder({ ...emptyConversation, isOtherTyping: state.isOtherTyping }, page);

export const withReceived = (
  state: ConversationState,
  message: ChatMessage,
): ConversationState => ({
  ...state,
  messages: mergeMessages(state, [message]),
});

export function withSent(state: ConversationState, message: ChatMessage): ConversationState {
  const last = state.messages.at(-1);
  const isAfterPause = last && message.createdAt - last.createdAt > MAX_UNDATED_PAUSE_MS;
  const dated = isAfterPause ? new Set([...state.datedIds, message.messageId]) : state.datedIds;
  return { ...withReceived(state, message), datedIds: dated };
}
