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
  channelGone: 400201,
  notInChannel: 400108,
};

export interface ChatMember {
  userId: string;
  nickname?: string;
  /** The address of the avatar. */
  profileUrl?: string;
  /** "online" while they are connected. */
  connectionStatus?: string;
  /** False for an account that was deleted or switched off. */
  isActive?: boolean;
  isBlockedByMe?: boolean;
  isBlockingMe?: boolean;
}

export interface ChatMessage {
  messageId: number;
  /** The app's own name for it, from the press to the service's answer, through every retry. */
  clientId?: string;
  messageType: 'user' | 'file' | 'admin';
  message?: string;
  /** The address of a photo. */
  url?: string;
  /** The empty text for an ordinary one. */
  customType?: string;
  /** Epoch milliseconds. */
  createdAt: number;
  /** None for a message of the service itself. */
  sender?: ChatMember | null;
  mentionedUsers?: { nickname: string }[];
  channelUrl: string;
}

/** A conversation of two members, as it was when the service was asked. It is acted on by its `url`. */
export interface GroupChannel {
  url: string;
  name?: string;
  channelType?: string;
  members?: ChatMember[];
  lastMessage?: ChatMessage | null;
  unreadMessageCount?: number;
  /** Epoch milliseconds. */
  createdAt?: number;
  /** JSON text that names who asked for a match, or "". */
  data?: string;
  /** The member has deleted what was said at first. */
  isCutShort?: boolean;
}

/** What the member wants to say. The same `clientId` twice is one message, however often it is tried. */
export interface OutgoingMessage {
  clientId: string;
  customType?: string;
  data?: string;
}

/** In a browser `uri` is the photo itself, as a data address. */
export interface PhotoFile {
  uri: string;
  name: string;
  type?: string;
}

export interface OutgoingPhoto extends OutgoingMessage {
  /** A photo of the device, which is uploaded first, or the address of a picture that is online. */
  photo: PhotoFile | { url: string };
  /** From 0 to 1. */
  onProgress?: (part: number) => void;
}

/** Told of what others do in the member's conversations. A connection that comes back doesn't tell what was missed. */
export interface ChatListener {
  onMessageReceived?(channelUrl: string, message: ChatMessage): void;
  /** Whether the other member is typing. It ends by itself. */
  onTyping?(channelUrl: string, isTyping: boolean): void;
  /** Name, data, members or their state have changed. */
  onChannelChanged?(channel: GroupChannel): void;
}

/** When the member's phone is told of messages. */
export type PushTrigger = 'all' | 'mention_only' | 'off';

/**
 * All that the app knows of a chat service. Everything it gives is a plain record; a conversation is acted on by its
 * address. A refusal is a `ChatError`, no connection a `NetworkError`.
 */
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
  getPushTrigger(): Promise<PushTrigger>;

  /** A handler takes the place of one with the same id. */
  addConnectionHandler(id: string, handler: ConnectionHandler): void;
  removeConnectionHandler(id: string): void;
  /** The function it gives back ends this listener alone. */
  listen(listener: ChatListener): () => void;

  /** The member's newest 100 conversations. Those without a message are left out. */
  getChannels(): Promise<GroupChannel[]>;
  getChannel(url: string): Promise<GroupChannel>;
  /** The one conversation of the two members; made with that name when there is none. */
  openChannel(otherUserId: string, name: string): Promise<GroupChannel>;
  setChannelData(url: string, data: string): Promise<GroupChannel>;
  /** Takes it off the member's list, with all that was said, until a new message comes. */
  hideChannel(url: string): Promise<void>;
  leaveChannel(url: string): Promise<void>;
  /** Whether messages of this conversation reach the member's phone. */
  setChannelPushes(url: string, areOn: boolean): Promise<void>;

  /** Twenty messages before the given one, or the newest, the oldest first. */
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
