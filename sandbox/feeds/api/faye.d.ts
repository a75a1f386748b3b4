/** The server side; the feed client's own types cover the other one. */
declare module 'faye' {
  import type { IncomingMessage, Server } from 'node:http';

  interface Passing {
    channel: string;
    subscription?: string;
    ext?: { [field: string]: unknown };
    error?: string;
    data?: unknown;
  }

  type Pass = (
    message: Passing,
    request: IncomingMessage | null,
    done: (m: Passing) => void,
  ) => void;

  interface Publisher {
    addExtension(extension: {
      outgoing: (message: Passing, done: (m: Passing) => void) => void;
    }): void;
    publish(channel: string, data: unknown): PromiseLike<void>;
    disconnect(): void;
  }

  export class NodeAdapter {
    constructor(options: { mount: string; timeout: number });
    addExtension(extension: { incoming: Pass; outgoing: Pass }): void;
    getClient(): Publisher;
    attach(server: Server): void;
  }
}
