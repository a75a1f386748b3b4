import type { ChatListener, ChatMessage, ConnectionHandler, GroupChannel } from './types';

/** Typing indicators end after this time, in case the event for their end was lost. */
export const TYPING_TIMEOUT_MS = 10_000;

/** Stores the app's listeners and emits chat events to them. Listeners can be added before the SDK has loaded. */
export class ChatEmitter {
  private readonly connectionHandlers = new Map<string, ConnectionHandler>();
  private readonly listeners = new Set<ChatListener>();
  /** Timers that end the typing indicators, by conversation URL. */
  private readonly typingTimers = new Map<string, ReturnType<typeof setTimeout>>();

  addConnectionHandler(id: string, handler: ConnectionHandler): void {
    this.connectionHandlers.set(id, handler);
  }

  removeConnectionHandler(id: string): void {
    this.connectionHandlers.delete(id);
  }

  listen(listener: ChatListener): () => void {
    const entry = { ...listener };
    this.listeners.add(entry);
    return () => void this.listeners.delete(entry);
  }

  emitConnection(event: keyof ConnectionHandler): void {
    for (const handler of [...this.connectionHandlers.values()]) handler[event]?.();
  }

  private emit(call: (listener: ChatListener) => void): void {
    for (const listener of [...this.listeners]) call(listener);
  }

  emitMessage(url: string, message: ChatMessage): void {
    this.emitTyping(url, false);
    this.emit((listener) => listener.onMessageReceived?.(url, message));
  }

  emitChannel(channel: GroupChannel): void {
    this.emit((listener) => listener.onChannelChanged?.(channel));
  }

  emitTyping(url: string, isTyping: boolean): void {
    const timer = this.typingTimers.get(url);
    if (!timer && !isTyping) return;
    clearTimeout(timer);
    this.typingTimers.delete(url);
    if (isTyping) {
      this.typingTimers.set(
        url,
        setTimeout(() => this.emitTyping(url, false), TYPING_TIMEOUT_MS),
      );
    }
    this.emit((listener) => listener.onTyping?.(url, isTyping));
  }

  /** Ends all typing indicators, because the member has signed out. */
  endAllTyping(): void {
    for (const url of [...this.typingTimers.keys()]) this.emitTyping(url, false);
  }
}
