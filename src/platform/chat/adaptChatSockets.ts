/** URLs of the vendor's chat service. The app's other connections aren't changed. */
const CHAT_URL = /^wss:\/\/[^/]+\.sendbird\.com\//;

/**
 * Corrects how the connections of the vendor's SDK end. Calls the listener when one has ended before the service has sent anything,
 * so that the attempt to connect has failed.
 */
export function adaptChatSockets(onFailedAttempt: () => void): void {
  let currentSocket: ChatSocket | undefined;

  class ChatSocket extends WebSocket {
    private hasReceivedData = false;
    private isAbandoned = false;

    constructor(url: string, protocols?: string | string[]) {
      super(url, protocols);
      this.addEventListener('message', () => {
        this.hasReceivedData = true;
      });
      this.addEventListener('close', () => this.handleEnd());
      this.addEventListener('open', () => {
        if (this.isAbandoned) super.close(); // Android ignores `close` while a connection is being opened
      });
    }

    /** Reports the end immediately. If the SDK had to wait for it, it might never connect again. */
    override close(): void {
      if (currentSocket !== this) return; // React Native also calls `close` after the end
      const { onclose } = this;
      this.abandon();
      this.handleEnd();
      onclose?.call(this, { type: 'close', code: 1000, reason: '', wasClean: true } as CloseEvent);
    }

    /** Closes the connection without notifying the SDK. */
    abandon(): void {
      this.isAbandoned = true;
      this.onopen = this.onmessage = this.onerror = this.onclose = null;
      super.close();
    }

    private handleEnd(): void {
      if (currentSocket !== this) return;
      currentSocket = undefined;
      if (!this.hasReceivedData) onFailedAttempt();
    }
  }

  const AdaptedWebSocket: typeof WebSocket = new Proxy(WebSocket, {
    construct(Original, args: [string], newTarget) {
      if (newTarget !== AdaptedWebSocket || !CHAT_URL.test(args[0]))
        return Reflect.construct(Original, args, newTarget) as WebSocket;
      currentSocket?.abandon(); // the SDK can forget to close its previous connection
      currentSocket = new ChatSocket(...args);
      return currentSocket;
    },
  });
  globalThis.WebSocket = AdaptedWebSocket;
}
