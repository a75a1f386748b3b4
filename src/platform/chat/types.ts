/** A member's record in the chat service. */
export interface ChatUser {
  userId: string;
  nickname: string;
  /** URL of the avatar. */
  profileUrl: string;
}

export type ConnectionState = 'CLOSED' | 'CONNECTING' | 'OPEN';

/** Callbacks for the automatic reconnection after the connection was lost. */
export interface ConnectionHandler {
  onReconnectStarted?(): void;
  onReconnectSucceeded?(): void;
  /** If the service has rejected the member, `currentUser` is undefined by now. */
  onReconnectFailed?(): void;
}

/** Thrown if the service rejects a request. Without a connection, a `NetworkError` is thrown instead. */
export class ChatError extends Error {
  override name = 'ChatError';
  constructor(
    message: string,
    readonly code: number,
  ) {
    super(message);
  }
}

/** Error codes of the service that the app handles. */
export const chatErrorCodes = {
  /** The token has expired or belongs to another member. */
  tokenRefused: 400302,
  /** The push token is no longer registered. */
  pushTokenUnknown: 400111,
  channelGone: 400201,
  notInChannel: 400108,
};

export interface ChatMember {
  userId: string;
  nickname?: string;
  /** URL of the avatar. */
  profileUrl?: string;
  /** "online" while the member is connected. */
  connectionStatus?: string;
  /** False if the account was deleted or deactivated. */
  isActive?: boolean;
  isBlockedByMe?: boolean;
  isBlockingMe?: boolean;
}

export interface ChatMessage {
  messageId: number;
  /** ID that the app assigns when the member taps "Send". It stays the same through all retries. */
  clientId?: string;
  messageType: 'user' | 'file' | 'admin';
  message?: string;
  /** URL of a photo. */
  url?: string;
  /** Empty for ordinary messages. */
  customType?: string;
  /** Epoch milliseconds. */
  createdAt: number;
  /** Missing for messages of the service itself. */
  sender?: ChatMember | null;
  mentionedUsers?: { nickname: string }[];
  channelUrl: string;
}

/** Snapshot of a conversation between two members. The functions of `ChatClient` identify it by its `url`. */
export interface GroupChannel {
  url: string;
  name?: string;
  channelType?: string;
  members?: ChatMember[];
  lastMessage?: ChatMessage | null;
  unreadMessageCount?: number;
  /** Epoch milliseconds. */
  createdAt?: number;
  /** JSON that names the member who requested a match, or "". */
  data?: string;
  /** Whether the signed-in member has deleted the earlier messages. */
  isCutShort?: boolean;
}

/** Options of a new message. Retries with the same `clientId` never create a second message. */
export interface OutgoingMessage {
  clientId: string;
  customType?: string;
  data?: string;
}

/** In browsers, `uri` is a data URL that contains the photo. */
export interface PhotoFile {
  uri: string;
  name: string;
  type?: string;
}

export interface OutgoingPhoto extends OutgoingMessage {
  /** A photo on the device, which is uploaded first, or the URL of an online image. */
  photo: PhotoFile | { url: string };
  /** From 0 to 1. */
  onProgress?: (progress: number) => void;
}

/** Callbacks for events in the member's conversations. Events missed while offline aren't repeated after reconnecting. */
export interface ChatListener {
  onMessageReceived?(channelUrl: string, message: ChatMessage): void;
  /** The other member has started or stopped typing. If the service never reports the end, this is called after a timeout. */
  onTyping?(channelUrl: string, isTyping: boolean): void;
  /** The name, the data, the members or their state has changed. */
  onChannelChanged?(channel: GroupChannel): void;
}

/** Which messages are sent to the member's phone as pushes. */
export type PushTrigger = 'all' | 'mention_only' | 'off';

/**
 * Everything the app needs from a chat service. It returns plain records, and identifies conversations by their URL. Rejected
 * requests throw a `ChatError`, a missing connection throws a `NetworkError`.
 */
export interface ChatClient {
  readonly connectionState: ConnectionState;
  /** The connected member. Stays set while the connection is lost. */
  readonly currentUser: ChatUser | undefined;
  /** Epoch milliseconds; 0 before the first connection. */
  readonly lastConnectedAt: number;

  /** Connects the member. Closes the previous member's connection first. */
  connect(userId: string, token: string): Promise<ChatUser>;
  /** Closes the connection and forgets the member, so that only `connect` can open a connection again. */
  disconnect(): Promise<void>;
  /** Restores a lost connection immediately. Returns false if no member is connected, or in the background. */
  reconnect(): boolean;
  /** While the app is in the background, the service sends pushes instead of messages. */
  setForegroundState(): void;
  setBackgroundState(): void;

  updateCurrentUserInfo(nickname: string, profileUrl: string): Promise<ChatUser>;
  registerPushToken(token: string): Promise<void>;
  unregisterPushToken(token: string): Promise<void>;
  getPushTrigger(): Promise<PushTrigger>;

  /** Replaces a handler with the same ID. */
  addConnectionHandler(id: string, handler: ConnectionHandler): void;
  removeConnectionHandler(id: string): void;
  /** Returns a function that removes this listener. */
  listen(listener: ChatListener): () => void;

  /** Returns the member's newest 100 conversations, without empty ones. */
  getChannels(): Promise<GroupChannel[]>;
  getChannel(url: string): Promise<GroupChannel>;
  /** Returns the conversation of the two members. Creates it with the given name if there is none. */
  openChannel(otherUserId: string, name: string): Promise<GroupChannel>;
  setChannelData(url: string, data: string): Promise<GroupChannel>;
  /** Removes the conversation with its messages from the member's list, until a new message arrives. */
  hideChannel(url: string): Promise<void>;
  leaveChannel(url: string): Promise<void>;
  /** Turns pushes about this conversation on or off. */
  setChannelPushes(url: string, areOn: boolean): Promise<void>;

  /** Returns 20 messages before the given one, or the newest 20. The oldest comes first. */
  getMessages(
    url: string,
    before?: ChatMessage,
  ): Promise<{ messages: ChatMessage[]; hasMore: boolean }>;
  sendText(url: string, text: string, options: OutgoingMessage): Promise<ChatMessage>;
  sendPhoto(url: string, options: OutgoingPhoto): Promise<ChatMessage>;
  markAsRead(url: string): Promise<void>;
  startTyping(url: string): void;
  endTyping(url: string): void;
}
