import type { ChatListener, ChatMessage, ConnectionHandler, GroupChannel } from './types';

/** Typing that nobody hears the end of is over by then. */
export const TYPING_LIMIT = 10_000;

/** Who is told of what happens in the chat. They may come before the chat does. */
export class Audience {
  private readonly connectionHandlers = new Map<string, ConnectionHandler>();
  private readonly listeners = new Set<ChatListener>();
  /** Ends of typing that nobody has told of yet, by conversation. */
  private readonly typing = new Map<string, ReturnType<typeof setTimeout>>();

  addConnectionHandler(id: string, handler: ConnectionHandler): void {
    this.connectionHandlers.set(id, handler);
  }

  removeConnectionHandler(id: string): void {
    this.connectionHandlers.delete(id);
  }

  listen(listener: ChatListener): () => void {
    const own = { ...listener };
    this.listeners.add(own);
    return () => void this.listeners.delete(own);
  }

  tellConnection(event: keyof ConnectionHandler): void {
    for (const handler of [...this.connectionHandlers.values()]) handler[event]?.();
  }

  private tell(call: (listener: ChatListener) => void): void {
    for (const listener of [...this.listeners]) call(listener);
  }

  tellMessage(url: string, message: ChatMessage): void {
    this.tellTyping(url, false);
    this.tell((listener) => listener.onMessageReceived?.(url, message));
  }

  tellChannel(channel: GroupChannel): void {
    this.tell((listener) => listener.onChannelChanged?.(channel));
  }

  tellTyping(url: string, isTyping: boolean): void {
    const timer = this.typing.get(url);
    if (!timer && !isTyping) return;
    clearTimeout(timer);
    this.typing.delete(url);
    if (isTyping) {
      this.typing.set(
        url,
        setTimeout(() => this.tellTyping(url, false), TYPING_LIMIT),
      );
    }
    this.tell((listener) => listener.onTyping?.(url, isTyping));
  }

  /** The member has gone. */
  endTyping(): void {
    for (const url of [...this.typing.keys()]) this.tellTyping(url, false);
  }
}
