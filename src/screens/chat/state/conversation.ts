import type { ChatMessage } from '@/store';

export interface Conversation {
  status: 'loading' | 'loaded' | 'failed';
  /** The oldest one first. */
  messages: readonly ChatMessage[];
  /** Messages with their date above them, by id. */
  dated: ReadonlySet<number>;
  hasOlder: boolean;
  olderStatus: 'idle' | 'loading' | 'failed';
  isOtherTyping: boolean;
}

export const emptyConversation: Conversation = {
  status: 'loading',
  messages: [],
  dated: new Set(),
  hasOlder: true,
  olderStatus: 'idle',
  isOtherTyping: false,
};

export interface Page {
  /** The oldest one first. */
  messages: readonly ChatMessage[];
  hasMore: boolean;
}

/** After such a pause what the member writes gets a date. */
const PAUSE = 3_600_000;

const dayOf = (message?: ChatMessage) => message && new Date(message.createdAt).toDateString();

/** Those written on another day than the one before them. */
const firstOfDays = (messages: readonly ChatMessage[]): number[] =>
  messages
    .filter((message, index) => index > 0 && dayOf(messages[index - 1]) !== dayOf(message))
    .map(({ messageId }) => messageId);

/** The same message may come by several ways: it is there once, as it was heard of last. */
function withMessages({ messages }: Conversation, added: readonly ChatMessage[]) {
  const known = new Map([...messages, ...added].map((message) => [message.messageId, message]));
  return [...known.values()].sort(
    (one, other) => one.createdAt - other.createdAt || one.messageId - other.messageId,
  );
}

function withHistory(state: Conversation, page: Page): Conversation {
  const messages = withMessages(state, page.messages);
  const dated = new Set([...state.dated, ...firstOfDays(messages)]);
  return { ...state, status: 'loaded', messages, dated };
}

export const withOlder = (state: Conversation, page: Page): Conversation => ({
  ...withHistory(state, page),
  hasOlder: page.hasMore,
  olderStatus: 'idle',
});

/** Whether the newest messages go on from those that are known: so much may have been missed that some lie between. */
export const isConnectedTo = ({ messages }: Conversation, page: Page): boolean =>
  !page.hasMore ||
  page.messages.some(({ messageId }) => messages.some((known) => known.messageId === messageId));

/** Takes in what was written while nobody told of it. */
export const withNewest = (state: Conversation, page: Page): Conversation =>
  isConnectedTo(state, page)
    ? withHistory(state, page)
    : withOlder({ ...emptyConversation, isOtherTyping: state.isOtherTyping }, page);

export const withReceived = (state: Conversation, message: ChatMessage): Conversation => ({
  ...state,
  messages: withMessages(state, [message]),
});

export function withSent(state: Conversation, message: ChatMessage): Conversation {
  const last = state.messages.at(-1);
  const isLate = last && message.createdAt - last.createdAt > PAUSE;
  const dated = isLate ? new Set([...state.dated, message.messageId]) : state.dated;
  return { ...withReceived(state, message), dated };
}
