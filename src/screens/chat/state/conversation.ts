import type { ChatMessage } from '@/store';

export interface Conversation {
  status: 'loading' | 'loaded' | 'failed';
  /** Oldest first. */
  messages: readonly ChatMessage[];
  /** Ids of the messages with a date above them. */
  datedIds: ReadonlySet<number>;
  hasOlder: boolean;
  olderStatus: 'idle' | 'loading' | 'failed';
  isOtherTyping: boolean;
}

export const emptyConversation: Conversation = {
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

/** After a longer pause, the member's next message gets a date. */
const MAX_UNDATED_PAUSE_MS = 3_600_000;

const getDay = (message?: ChatMessage) => message && new Date(message.createdAt).toDateString();

/** Returns the ids of messages that were written on another day than the previous one. */
const getDayStartIds = (messages: readonly ChatMessage[]): number[] =>
  messages
    .filter((message, index) => index > 0 && getDay(messages[index - 1]) !== getDay(message))
    .map(({ messageId }) => messageId);

/** Adds messages in chronological order. Of messages with the same id, the one that arrived last is used. */
function mergeMessages({ messages }: Conversation, added: readonly ChatMessage[]) {
  const messagesById = new Map(
    [...messages, ...added].map((message) => [message.messageId, message]),
  );
  return [...messagesById.values()].sort(
    (a, b) => a.createdAt - b.createdAt || a.messageId - b.messageId,
  );
}

function withHistory(state: Conversation, page: Page): Conversation {
  const messages = mergeMessages(state, page.messages);
  const dated = new Set([...state.datedIds, ...getDayStartIds(messages)]);
  return { ...state, status: 'loaded', messages, datedIds: dated };
}

export const withOlder = (state: Conversation, page: Page): Conversation => ({
  ...withHistory(state, page),
  hasOlder: page.hasMore,
  olderStatus: 'idle',
});

/** Whether there can't be missing messages between the page with the newest messages and the loaded ones. */
export const isContiguous = ({ messages }: Conversation, page: Page): boolean =>
  !page.hasMore ||
  page.messages.some(({ messageId }) => messages.some((known) => known.messageId === messageId));

/** Adds the newest messages after a lost connection. If there may be a gap, they replace all others. */
export const withNewest = (state: Conversation, page: Page): Conversation =>
  isContiguous(state, page)
    ? withHistory(state, page)
    : withOlder({ ...emptyConversation, isOtherTyping: state.isOtherTyping }, page);

export const withReceived = (state: Conversation, message: ChatMessage): Conversation => ({
  ...state,
  messages: mergeMessages(state, [message]),
});

export function withSent(state: Conversation, message: ChatMessage): Conversation {
  const last = state.messages.at(-1);
  const isAfterPause = last && message.createdAt - last.createdAt > MAX_UNDATED_PAUSE_MS;
  const dated = isAfterPause ? new Set([...state.datedIds, message.messageId]) : state.datedIds;
  return { ...withReceived(state, message), datedIds: dated };
}
