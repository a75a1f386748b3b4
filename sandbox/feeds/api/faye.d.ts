/** Types for the server side. The feed SDK brings its own for the client. */
declare module 'faye' {
  import type { IncomingMessage, Server } from 'node:http';

  interface ServerMessage {
    channel: string;
    subscription?: string;
    ext?: { [field: string]: unknown };
    error?: string;
    data?: unknown;
  }

  // A handler passes the message on by calling `done`, and refuses it by setting `error` on it
  // first. `request` can be null, so read it with `?.`.
  type MessageHandler = (
    message: ServerMessage,
    request: IncomingMessage | null,
    done: (m: ServerMessage) => void,
  ) => void;

  interface Publisher {
    addExtension(extension: {
      outgoing: (message: ServerMessage, done: (m: ServerMessage) => void) => void;
    }): void;
    /**
     * `PromiseLike` promises only `then`, so a failure has to be handled by its second argument,
     * not by `catch`.
     */
    publish(channel: string, data: unknown): PromiseLike<void>;
    disconnect(): void;
  }

  export class NodeAdapter {
    constructor(options: { mount: string; timeout: number });
    addExtension(extension: { incoming: MessageHandler; outgoing: MessageHandler }): void;
    getClient(): Publisher;
    attach(server: Server): void;
  }
}
