import type {
  GroupChannel as SendbirdChannel,
  GroupChannelModule,
} from '@sendbird/chat/groupChannel';
import type { UserMessage, UserMessageCreateParams } from '@sendbird/chat/message';
import type { PushTokenRegistrationState, SendbirdChatWith } from '@sendbird/chat';
import { Platform } from 'react-native';
import { pause } from '../pause';
import { NetworkError, request } from '../request';
import { withTimeout } from '../withTimeout';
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
import { toFormDataValue, UPLOAD_TIMEOUT_MS } from './upload';

type Sdk = typeof import('./sendbird');
type Chat = SendbirdChatWith<[GroupChannelModule]>;
/** The SDK's types lack `requireAuth`, which tells whether only members may see the file. */
type UploadedFile = { fileUrl: string; requireAuth?: boolean };

const HANDLER_ID = 'APP';
const PAGE_SIZE = 20;
const MAX_CHANNELS = 100;
/** Neither the SDK nor Android has a timeout. */
const REQUEST_TIMEOUT_MS = 30_000;
/** Delays after failed attempts to restore the connection. */
const RECONNECT_DELAYS_MS = [1000, 3000, 6000, 12_000, 24_000];
/** How long messages wait for the connection, unless an attempt fails earlier. */
const CONNECTION_TIMEOUT_MS = 10_000;

/** The SDK doesn't throw if the service rejects a push token, or if there is no connection. */
function throwIfPushTokenFailed(state: `${PushTokenRegistrationState}`): void {
  if (state === 'pending') throw new NetworkError();
  if (state === 'error') throw new ChatError('The push token was not taken', 0);
}

/**
 * Creates a message with the client ID as its request ID, by which the service recognizes a message that it has already stored. The
 * SDK only accepts a request ID when it resends a failed message, so this is what it creates.
 */
function createMessage(
  chat: Chat,
  { SendbirdErrorCode }: Sdk,
  { url, channelType }: SendbirdChannel,
  clientId: string,
  content: Partial<UploadedFile>,
): UserMessage {
  const message = chat.message.buildMessageFromSerializedData({
    messageType: content.fileUrl ? 'file' : 'user',
    plainUrl: content.fileUrl,
    channelUrl: url,
    channelType,
    reqId: clientId,
    sendingStatus: 'failed',
    errorCode: SendbirdErrorCode.NETWORK_ERROR,
    sender: {},
    reactions: [],
    plugins: [],
  }) as UserMessage;
  // The SDK only adds its default values to new messages.
  const defaults = { mentionType: 'users', isReplyToChannel: false, isPinnedMessage: false };
  message.messageParams = { ...defaults, ...content } as UserMessageCreateParams;
  return message;
}

/** Client for the vendor's chat service, based on its SDK. */
export class SendbirdChatClient implements ChatClient {
  private sdk: Sdk | undefined;
  private chat: Chat | undefined;
  private readonly emitter = new ChatEmitter();
  /** Client IDs of the messages that need the connection. */
  private readonly pendingMessages = new Set<string>();
  /** Uploaded photos, by the client ID of their message, so that a retry doesn't upload them again. */
  private uploadedFiles = new Map<string, UploadedFile>();
  /** Incremented with every sign-in and sign-out. If it has changed, a pending call is outdated. */
  private sessionNumber = 0;
  /** Set to false before an intended disconnect, which the SDK reports as a closed session too. */
  private hasSession = false;
  private inBackground = false;
  /** Failed attempts to restore the connection. */
  private failedAttempts = 0;
  private lastFailureAt = 0;
  private reconnectTimer?: ReturnType<typeof setTimeout>;

  constructor(private readonly appId: string) {}

  get connectionState(): ConnectionState {
    const isBetweenAttempts = this.hasSession && this.reconnectTimer && this.isConnectionNeeded;
    if (isBetweenAttempts) return 'CONNECTING';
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
    this.cancelRetry();
    await this.chat?.disconnect();
  }

  /** In the background, a connection would prevent pushes. */
  private get isConnectionNeeded(): boolean {
    return !this.inBackground || this.pendingMessages.size > 0;
  }

  private cancelRetry(): void {
    clearTimeout(this.reconnectTimer);
    this.reconnectTimer = undefined;
  }

  private updateConnection(): void {
    this.cancelRetry();
    if (this.isConnectionNeeded) this.chat?.setForegroundState();
    else this.chat?.setBackgroundState();
  }

  /**
   * Retries later. By itself, the SDK would do so too, but `reconnect` couldn't end its delay: if the delay is interrupted, the SDK
   * opens a second connection afterwards. The background state prevents that.
   */
  private readonly handleFailedAttempt = (): void => {
    if (!this.chat?.currentUser) return; // `connect` rejects instead
    this.lastFailureAt = Date.now();
    this.chat.setBackgroundState();
    this.cancelRetry();
    const delay = RECONNECT_DELAYS_MS[this.failedAttempts++];
    if (delay) this.reconnectTimer = setTimeout(() => this.updateConnection(), delay);
    else this.emitter.emitConnection('onReconnectFailed');
  };

  async disconnect(): Promise<void> {
    this.sessionNumber++;
    this.pendingMessages.clear();
    this.uploadedFiles = new Map();
    this.emitter.endAllTyping();
    await this.endSession();
  }

  reconnect(): boolean {
    const { chat } = this;
    if (!chat?.currentUser || !this.isConnectionNeeded) return false;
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
      return { messages: messages.map(toChatMessage), hasMore: messages.length === PAGE_SIZE };
    });
  }

  sendText(url: string, message: string, options: OutgoingMessage): Promise<ChatMessage> {
    const { clientId, customType = '', data = '' } = options;
    return this.send(url, clientId, async () => ({ message, customType, data }));
  }

  sendPhoto(url: string, options: OutgoingPhoto): Promise<ChatMessage> {
    const { clientId, customType = '', data = '', photo, onProgress } = options;
    const { uploadedFiles } = this;
    return this.send(url, clientId, async (channel) => {
      const file =
        'url' in photo
          ? { fileUrl: photo.url }
          : (uploadedFiles.get(clientId) ??
            (await this.upload(channel, clientId, photo, onProgress)));
      uploadedFiles.set(clientId, file);
      return { ...file, customType, data };
    });
  }

  /** Uploads a photo separately, because the SDK doesn't report the progress of a file that is sent with its message. */
  private async upload(
    channel: SendbirdChannel,
    clientId: string,
    photo: PhotoFile,
    onProgress?: OutgoingPhoto['onProgress'],
  ): Promise<UploadedFile> {
    // An upload can take minutes and needs no connection, which would prevent pushes in the background.
    this.pendingMessages.delete(clientId);
    this.updateConnection();
    const file = await toFormDataValue(photo);
    let uploadId = '';
    const { url: fileUrl } = await this.withSdk(
      () =>
        channel.uploadFile({
          file,
          uploadStartedHandler: (id) => {
            uploadId = id;
          },
          progressHandler: (_id, loaded, total) => {
            if (total) onProgress?.(loaded / total);
          },
        }),
      UPLOAD_TIMEOUT_MS,
    ).catch((failure: unknown) => {
      // After a timeout, the upload would still slow down the retry.
      if (uploadId) channel.cancelUploadingFileMessage(uploadId).catch(() => {});
      throw failure;
    });
    // The SDK doesn't return whether the service shows the file to members only.
    const isPublic = await request(fileUrl, { method: 'HEAD', timeout: REQUEST_TIMEOUT_MS }).then(
      ({ ok }) => ok,
      () => false,
    );
    return { fileUrl, requireAuth: !isPublic };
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

  /** Sends a message as soon as there is a connection. The service stores it only once, even if it's sent again. */
  private async send(
    url: string,
    clientId: string,
    getContent: (channel: SendbirdChannel) => Promise<object>,
  ): Promise<ChatMessage> {
    const { sessionNumber } = this;
    const isOutdated = () => sessionNumber !== this.sessionNumber;
    const requireConnection = async () => {
      const start = Date.now();
      if (!isOutdated() && !this.pendingMessages.has(clientId)) {
        this.pendingMessages.add(clientId);
        this.updateConnection();
      }
      const isWaiting = () =>
        this.connectionState !== 'OPEN' &&
        this.lastFailureAt < start &&
        Date.now() < start + CONNECTION_TIMEOUT_MS;
      while (isWaiting() && !isOutdated()) await pause(100);
      if (isOutdated()) throw new NetworkError(); // the caller retries it for the same member only
    };
    try {
      await requireConnection();
      const channel = await this.withChannel(url, async (sdkChannel) => sdkChannel);
      const content = await getContent(channel);
      await requireConnection();
      return await this.withSdk((chat, sdk) => {
        const message = createMessage(chat, sdk, channel, clientId, content);
        return new Promise((resolve, reject) => {
          channel
            .resendMessage(message)
            .onSucceeded((sentMessage) => resolve(toChatMessage(sentMessage)))
            .onFailed(reject);
        });
      });
    } finally {
      this.pendingMessages.delete(clientId);
      this.updateConnection();
    }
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
          if (this.isConnectionNeeded) emitter.emitConnection('onReconnectSucceeded');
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
  private async withSdk<Result>(
    call: (chat: Chat, sdk: Sdk) => Promise<Result>,
    timeoutMs = REQUEST_TIMEOUT_MS,
  ): Promise<Result> {
    const { chat, sdk } = this;
    if (!chat || !sdk) throw new NetworkError();
    try {
      return await withTimeout(call(chat, sdk), timeoutMs);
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
