/** A member as the chat service knows them. */
export interface ChatUser {
  userId: string;
  nickname: string;
  /** The address of the avatar. */
  profileUrl: string;
}

export type ConnectionState = 'CLOSED' | 'CONNECTING' | 'OPEN';

/** Told when a connection was lost and the client tries to get it back by itself. */
export interface ConnectionHandler {
  onReconnectStarted?(): void;
  onReconnectSucceeded?(): void;
  /** When the service refused the member, there is no `currentUser` any more. */
  onReconnectFailed?(): void;
}

/** The service refused a request. Without a connection it fails with a `NetworkError` instead. */
export class ChatError extends Error {
  override name = 'ChatError';
  constructor(
    message: string,
    readonly code: number,
  ) {
    super(message);
  }
}

/** Codes of the service that the app acts on. */
export const chatErrorCodes = {
  /** The token has expired or isn't this member's. */
  tokenRefused: 400302,
  /** The push token is no longer registered. */
  pushTokenUnknown: 400111,
} as const;

/** All that the app knows of a chat service. */
export interface ChatClient {
  readonly connectionState: ConnectionState;
  /** Who is connected, or would be if the connection weren't lost. */
  readonly currentUser: ChatUser | undefined;
  /** Epoch milliseconds; 0 before the first connection. */
  readonly lastConnectedAt: number;

  /** Replaces the connection of a former member. */
  connect(userId: string, token: string): Promise<ChatUser>;
  /** Forgets the member as well: only `connect` opens a connection again. */
  disconnect(): Promise<void>;
  /** Tries at once to get a lost connection back. Answers whether there was one to get back. */
  reconnect(): boolean;
  /** In the background the service sends pushes in place of messages. */
  setForegroundState(): void;
  setBackgroundState(): void;

  updateCurrentUserInfo(nickname: string, profileUrl: string): Promise<ChatUser>;
  registerPushToken(token: string): Promise<void>;
  unregisterPushToken(token: string): Promise<void>;

  /** A handler takes the place of one with the same id. */
  addConnectionHandler(id: string, handler: ConnectionHandler): void;
  removeConnectionHandler(id: string): void;
}
