import type {
  GroupChannel as SendbirdChannel,
  GroupChannelModule,
} from '@sendbird/chat/groupChannel';
import type {
  BaseMessage,
  FileMessage,
  FileMessageCreateParams,
  MessageRequestHandler,
  UserMessage,
} from '@sendbird/chat/message';
import type { PushTokenRegistrationState, SendbirdChatWith } from '@sendbird/chat';
import { Platform } from 'react-native';
import { NetworkError } from '../request';
import { adaptChatSockets } from './adaptChatSockets';
import { ChatEmitter } from './ChatEmitter';
import { toGroupChannel, toChatMessage, toChatUser } from './sendbirdRecords';
import {
  ChatError,
  type ChatClient,
  type ChatListener,
  type ChatMessage,
  type ChatUser,
  type ConnectionHandler,
  type ConnectionState,
  type GroupChannel,
  type OutgoingMessage,
  type OutgoingPhoto,
  type PhotoFile,
  type PushTrigger,
} from './types';
import { toFormDataValue } from './upload';

type Sdk = typeof import('./sendbird');
type Chat = SendbirdChatWith<[GroupChannelModule]>;
type Sendable = UserMessage | FileMessage;

const HANDLER_ID = 'APP';
const PAGE_SIZE = 20;
const MAX_CHANNELS = 100;
/** Delays after failed attempts to restore the connection. */
const RECONNECT_DELAYS_MS = [1000, 3000, 6000, 12_000, 24_000];

/** The SDK's types lack `requireAuth`, which tells whether only members may see the file. */
type UploadResult = Awaited<ReturnType<SendbirdChannel['uploadFile']>> & { requireAuth?: boolean };

/** The SDK doesn't throw if the service rejects a push token, or if there is no connection. */
function throwIfPushTokenFailed(state: `${PushTokenRegistrationState}`): void {
  if (state === 'pending') throw new NetworkError();
  if (state === 'error') throw new ChatError('The push token was not taken', 0);
}

/** Client for the vendor's chat service, based on its SDK. */
export class SendbirdChatClient implements ChatClient {
  private sdk: Sdk | undefined;
  private chat: Chat | undefined;
  private readonly emitter = new ChatEmitter();
  /** Messages that failed to send, by client ID. The SDK can resend them without creating duplicates. */
  private readonly failedMessages = new Map<string, Sendable>();
  /** Incremented with every sign-in and sign-out. If it has changed, a pending call is outdated. */
  private sessionNumber = 0;
  /** Set to false before an intended disconnect, which the SDK reports as a closed session too. */
  private hasSession = false;
  private inBackground = false;
  /** Failed attempts to restore the connection. */
  private failedAttempts = 0;
  private reconnectTimer?: ReturnType<typeof setTimeout>;
  /** Whether the service shows photos to members only. Stays false until the first upload, see `upload`. */
  private arePhotosPrivate = false;

  constructor(private readonly appId: string) {}

  get connectionState(): ConnectionState {
    return this.chat?.connectionState ?? 'CLOSED';
  }

  get currentUser(): ChatUser | undefined {
    const user = this.chat?.currentUser;
    return user ? toChatUser(user) : undefined;
  }

  get lastConnectedAt(): number {
    return this.chat?.lastConnectedAt ?? 0;
  }

  async connect(userId: string, token: string): Promise<ChatUser> {
    const sessionNumber = ++this.sessionNumber;
    const chat = await this.load();
    const isCurrent = () => sessionNumber === this.sessionNumber;
    return this.withSdk(async () => {
      if (chat.currentUser && chat.currentUser.userId !== userId) await this.endSession();
      if (!isCurrent()) throw new Error('The chat connection is no longer wanted');
      if (!chat.currentUser) chat.setBackgroundState(); // after `disconnect`, the SDK ignores `setForegroundState` otherwise
      chat.setForegroundState();
      const user = await chat.connect(userId, token);
      if (isCurrent()) {
        this.hasSession = true;
        this.updateConnection();
        return toChatUser(user);
      }
      await this.endSession();
      throw new Error('The chat connection is no longer wanted');
    });
  }

  private async endSession(): Promise<void> {
    this.hasSession = false;
    await this.chat?.disconnect();
  }

  /** In the background, a connection would prevent pushes. */
  private updateConnection(): void {
    if (this.inBackground) this.chat?.setBackgroundState();
    else this.chat?.setForegroundState();
  }

  /**
   * Retries later. By itself, the SDK would do so too, but `reconnect` couldn't end its delay: if the delay is interrupted, the SDK
   * opens a second connection afterwards. The background state prevents that.
   */
  private readonly handleFailedAttempt = (): void => {
    if (!this.chat?.currentUser) return; // `connect` rejects instead
    this.chat.setBackgroundState();
    clearTimeout(this.reconnectTimer);
    const delay = RECONNECT_DELAYS_MS[this.failedAttempts++];
    if (delay) this.reconnectTimer = setTimeout(() => this.updateConnection(), delay);
    else this.emitter.emitConnection('onReconnectFailed');
  };

  async disconnect(): Promise<void> {
    this.sessionNumber++;
    this.failedMessages.clear();
    this.emitter.endAllTyping();
    await this.endSession();
  }

  reconnect(): boolean {
    const { chat } = this;
    if (!chat?.currentUser || this.inBackground) return false;
    this.failedAttempts = 0;
    this.updateConnection();
    return true;
  }

  setForegroundState(): void {
    this.inBackground = false;
    this.updateConnection();
  }

  setBackgroundState(): void {
    this.inBackground = true;
    this.updateConnection();
  }

  updateCurrentUserInfo(nickname: string, profileUrl: string): Promise<ChatUser> {
    return this.withSdk(async (chat) =>
      toChatUser(await chat.updateCurrentUserInfo({ nickname, profileUrl })),
    );
  }

  registerPushToken(token: string): Promise<void> {
    return this.withSdk(async (chat) => {
      throwIfPushTokenFailed(
        await (Platform.OS === 'ios'
          ? chat.registerAPNSPushTokenForCurrentUser(token)
          : chat.registerFCMPushTokenForCurrentUser(token)),
      );
    });
  }

  unregisterPushToken(token: string): Promise<void> {
    return this.withSdk(async (chat) => {
      throwIfPushTokenFailed(
        await (Platform.OS === 'ios'
          ? chat.unregisterAPNSPushTokenForCurrentUser(token)
          : chat.unregisterFCMPushTokenForCurrentUser(token)),
      );
    });
  }

  getPushTrigger(): Promise<PushTrigger> {
    return this.withSdk(async (chat, { PushTriggerOption }) => {
      const option = await chat.getPushTriggerOption();
      return option === PushTriggerOption.DEFAULT ? PushTriggerOption.ALL : option; // by default, every message triggers a push
    });
  }

  addConnectionHandler(id: string, handler: ConnectionHandler): void {
    this.emitter.addConnectionHandler(id, handler);
  }

  removeConnectionHandler(id: string): void {
    this.emitter.removeConnectionHandler(id);
  }

  listen(listener: ChatListener): () => void {
    return this.emitter.listen(listener);
  }

  getChannels(): Promise<GroupChannel[]> {
    return this.withSdk(async ({ groupChannel }, { GroupChannelListOrder }) => {
      const query = groupChannel.createMyGroupChannelListQuery({
        limit: MAX_CHANNELS,
        includeEmpty: false,
        order: GroupChannelListOrder.LATEST_LAST_MESSAGE,
      });
      return (await query.next()).map(toGroupChannel);
    });
  }

  getChannel(url: string): Promise<GroupChannel> {
    return this.withChannel(url, async (channel) => toGroupChannel(await channel.refresh()));
  }

  openChannel(otherUserId: string, name: string): Promise<GroupChannel> {
    return this.withSdk(async ({ groupChannel }) => {
      const invitedUserIds = [otherUserId];
      const emptyFields = { coverUrl: '', data: '', customType: '' };
      const params = { invitedUserIds, isDistinct: true, name, ...emptyFields };
      return toGroupChannel(await groupChannel.createChannel(params));
    });
  }

  setChannelData(url: string, data: string): Promise<GroupChannel> {
    return this.withChannel(url, async (channel) => {
      const { name } = channel;
      return toGroupChannel(await channel.updateChannel({ name, coverUrl: '', data }));
    });
  }

  hideChannel(url: string): Promise<void> {
    return this.withChannel(url, async (channel) => {
      await channel.hide({ hidePreviousMessages: true });
    });
  }

  leaveChannel(url: string): Promise<void> {
    return this.withChannel(url, (channel) => channel.leave());
  }

  setChannelPushes(url: string, areOn: boolean): Promise<void> {
    return this.withChannel(url, async (channel, { PushTriggerOption: { DEFAULT, OFF } }) => {
      await channel.setMyPushTriggerOption(areOn ? DEFAULT : OFF); // DEFAULT follows the member's general setting
    });
  }

  getMessages(url: string, before?: ChatMessage) {
    return this.withChannel(url, async (channel) => {
      // The newest messages are requested without a time, because the phone's clock may be wrong.
      const messages = before
        ? await channel.getMessagesByMessageId(before.messageId, {
            prevResultSize: PAGE_SIZE,
            nextResultSize: 0,
            isInclusive: false,
          })
        : await channel.createPreviousMessageListQuery({ limit: PAGE_SIZE }).load();
      return { messages: messages.map(this.withClientId), hasMore: messages.length === PAGE_SIZE };
    });
  }

  /** Adds the client ID to a message that was sent although it seemed to have failed. */
  private readonly withClientId = (message: BaseMessage): ChatMessage => {
    const { reqId } = message as Sendable;
    const [clientId] =
      [...this.failedMessages].find(([, { reqId: id }]) => id && id === reqId) ?? [];
    return { ...toChatMessage(message), clientId };
  };

  sendText(url: string, message: string, options: OutgoingMessage): Promise<ChatMessage> {
    const { clientId, customType = '', data = '' } = options;
    return this.withChannel(url, (channel) =>
      this.send(channel, clientId, () => channel.sendUserMessage({ message, customType, data })),
    );
  }

  sendPhoto(url: string, options: OutgoingPhoto): Promise<ChatMessage> {
    const { clientId, customType = '', data = '', photo, onProgress } = options;
    return this.withChannel(url, async (channel) => {
      const { sessionNumber } = this;
      const isResend = this.failedMessages.has(clientId); // `send` then reuses the failed message with its photo
      const file =
        'url' in photo
          ? { fileUrl: photo.url }
          : isResend
            ? {}
            : await this.upload(channel, photo, onProgress);
      if (sessionNumber !== this.sessionNumber) throw new Error('Another member is there by now');
      return this.send(channel, clientId, () =>
        channel.sendFileMessage({ ...file, customType, data }),
      );
    });
  }

  /**
   * Prepares a photo for sending. Uploads it separately, because the SDK doesn't report the progress otherwise. But a message
   * with just the URL of a file can't restrict the file to members. If the service requires that, the file is sent together with
   * the message.
   */
  private async upload(
    channel: SendbirdChannel,
    photo: PhotoFile,
    onProgress?: OutgoingPhoto['onProgress'],
  ): Promise<FileMessageCreateParams> {
    const file = await toFormDataValue(photo);
    if (!this.arePhotosPrivate) {
      const { url, requireAuth }: UploadResult = await channel.uploadFile({
        file,
        progressHandler: (_id, loaded, total) => {
          if (total) onProgress?.(loaded / total);
        },
      });
      if (!requireAuth) return { fileUrl: url };
      this.arePhotosPrivate = true;
    }
    return { file, fileName: photo.name, mimeType: photo.type };
  }

  markAsRead(url: string): Promise<void> {
    return this.withChannel(url, (channel) => channel.markAsRead());
  }

  startTyping(url: string): void {
    this.withChannel(url, (channel) => channel.startTyping()).catch(() => {}); // typing indicators are optional
  }

  endTyping(url: string): void {
    this.withChannel(url, (channel) => channel.endTyping()).catch(() => {});
  }

  private send(
    channel: SendbirdChannel,
    clientId: string,
    sendNew: () => MessageRequestHandler,
  ): Promise<ChatMessage> {
    const failedMessage = this.failedMessages.get(clientId);
    const request = failedMessage ? channel.resendMessage(failedMessage as UserMessage) : sendNew();
    return new Promise((resolve, reject) => {
      request
        .onSucceeded((message) => {
          this.failedMessages.delete(clientId);
          resolve({ ...toChatMessage(message), clientId });
        })
        .onFailed((failure, message) => {
          if (message?.isResendable) this.failedMessages.set(clientId, message as Sendable);
          else this.failedMessages.delete(clientId);
          reject(failure);
        });
    });
  }

  private async load(): Promise<Chat> {
    if (this.chat) return this.chat;
    const sdk = await import('./sendbird');
    this.sdk = sdk;
    this.chat ??= this.initialize(sdk);
    return this.chat;
  }

  private initialize(sdk: Sdk): Chat {
    adaptChatSockets(this.handleFailedAttempt);
    const chat = sdk.SendbirdChat.init({
      appId: this.appId,
      modules: [new sdk.GroupChannelModule()],
      localCacheEnabled: false,
      appStateToggleEnabled: false, // the app sets the state itself
    });
    const { emitter } = this;
    chat.addConnectionHandler(
      HANDLER_ID,
      new sdk.ConnectionHandler({
        onReconnectStarted: () => emitter.emitConnection('onReconnectStarted'),
        onReconnectSucceeded: () => {
          this.failedAttempts = 0;
          this.updateConnection();
          if (!this.inBackground) emitter.emitConnection('onReconnectSucceeded');
        },
      }),
    );
    chat.setSessionHandler(
      new sdk.SessionHandler({
        onSessionTokenRequired: (_resolve, reject) => {
          reject(new Error('The token has expired'));
          void this.handleExpiredSession();
        },
        onSessionClosed: () => {
          if (this.hasSession) void this.handleExpiredSession();
        },
      }),
    );
    chat.groupChannel.addGroupChannelHandler(
      HANDLER_ID,
      new sdk.GroupChannelHandler({
        onMessageReceived: ({ url }, message) => emitter.emitMessage(url, toChatMessage(message)),
        onTypingStatusUpdated: ({ url, isTyping }) => emitter.emitTyping(url, isTyping),
        onChannelChanged: (channel) =>
          emitter.emitChannel(toGroupChannel(channel as SendbirdChannel)),
        onUserLeft: (channel) => emitter.emitChannel(toGroupChannel(channel)),
      }),
    );
    return chat;
  }

  /** Ends a session that the service has closed. The app then connects the member with a new token. */
  private async handleExpiredSession(): Promise<void> {
    await this.disconnect();
    this.emitter.emitConnection('onReconnectFailed');
  }

  /** Calls the SDK, and converts its errors to the app's own. */
  private async withSdk<Result>(call: (chat: Chat, sdk: Sdk) => Promise<Result>): Promise<Result> {
    const { chat, sdk } = this;
    if (!chat || !sdk) throw new NetworkError();
    try {
      return await call(chat, sdk);
    } catch (failure) {
      throw this.toAppError(failure, sdk);
    }
  }

  private withChannel<Result>(
    url: string,
    call: (channel: SendbirdChannel, sdk: Sdk) => Promise<Result>,
  ): Promise<Result> {
    return this.withSdk(async (chat, sdk) => call(await chat.groupChannel.getChannel(url), sdk));
  }

  private toAppError(failure: unknown, { SendbirdErrorCode: codes }: Sdk): unknown {
    const { code, message } = failure as { code?: number; message?: string };
    if (code === undefined) return failure;
    const networkErrorCodes: number[] = [
      codes.ACK_TIMEOUT,
      codes.CONNECTION_CANCELED,
      codes.CONNECTION_REQUIRED,
      codes.LOGIN_TIMEOUT,
      codes.NETWORK_ERROR,
      codes.NETWORK_ROUTING_ERROR,
      codes.WEBSOCKET_CONNECTION_CLOSED,
      codes.WEBSOCKET_CONNECTION_FAILED,
    ];
    return networkErrorCodes.includes(code)
      ? new NetworkError(failure)
      : new ChatError(message ?? '', code);
  }
}
