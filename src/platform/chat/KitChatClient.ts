/*
 * Adapts the Sendbird chat kit to the app's ChatClient. `connect` loads the kit on first use,
 * starts one chat instance and opens the session. Requests to the service go through `ask` or
 * `askChannel`, which reject with a NetworkError until the kit is loaded and turn its failures
 * into the app's errors. Events take the opposite way: the kit's handlers turn its objects into
 * plain records and pass them to the Audience, which accepts listeners before the kit exists.
 * `turn`, `hasSession` and `inBackground` decide whether a connection that comes up, or a session
 * that ends, is what the app wanted.
 */
import type { GroupChannel as KitChannel, GroupChannelModule } from '@sendbird/chat/groupChannel';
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
import { Audience } from './Audience';
import { channelRecord, messageRecord, userRecord } from './kitRecords';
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
import { partOf } from './upload';

/**
 * Only the type is imported here, so the module isn't loaded until `load` imports it.
 */
type Kit = typeof import('./kit');
type Chat = SendbirdChatWith<[GroupChannelModule]>;
type Sendable = UserMessage | FileMessage;

const HANDLER = 'APP';
const PAGE = 20;
/**
 * `getChannels` asks for a single page, so conversations beyond this number aren't listed.
 */
const MOST_LISTED = 100;

/** The kit's types leave out that it tells whether only members may see the file. */
type Uploaded = Awaited<ReturnType<KitChannel['uploadFile']>> & { requireAuth?: boolean };

/** The kit doesn't throw when the service refuses a push token, or when there is no line to ask it. */
function checkTaken(state: `${PushTokenRegistrationState}`): void {
  if (state === 'pending') throw new NetworkError();
  // The kit reports only a state and no code here, hence the 0.
  if (state === 'error') throw new ChatError('The push token was not taken', 0);
}

/** The vendor's chat service, by way of their own kit. */
export class KitChatClient implements ChatClient {
  /**
   * `load` sets this before `chat`, and `ask` needs both. The kit's enums and error codes are
   * reached through it, because they exist only once it is loaded.
   */
  private kit: Kit | undefined;
  private chat: Chat | undefined;
  private readonly audience = new Audience();
  /** Messages that didn't get through. The kit sends them again as the same ones. */
  private readonly failed = new Map<string, Sendable>();
  /** Goes up whenever another member, or nobody, is wanted. */
  private turn = 0;
  /** The kit calls its own `disconnect` the end of a session as well. */
  private hasSession = false;
  /**
   * Kept here because the app may go into the background before there is a chat. `connect` applies
   * it later.
   */
  private inBackground = false;
  /**
   * Learned from the answer to an upload, and never set back during the life of this client.
   */
  private arePhotosLocked = false;

  constructor(private readonly appId: string) {}

  get connectionState(): ConnectionState {
    return this.chat?.connectionState ?? 'CLOSED';
  }

  get currentUser(): ChatUser | undefined {
    const user = this.chat?.currentUser;
    return user ? userRecord(user) : undefined;
  }

  get lastConnectedAt(): number {
    return this.chat?.lastConnectedAt ?? 0;
  }

  /**
   * Rejects if another `connect` or a `disconnect` comes in between. The number is taken before
   * the first wait, so a sign-out during the load counts too: `connect` makes it 1, `disconnect`
   * makes it 2, and 1 is no longer wanted.
   */
  async connect(userId: string, token: string): Promise<ChatUser> {
    const turn = ++this.turn;
    const chat = await this.load();
    const isWanted = () => turn === this.turn;
    return this.ask(async () => {
      // Another member's session has to end first. For the same member the session is kept.
      if (chat.currentUser && chat.currentUser.userId !== userId) await this.endSession();
      if (!isWanted()) throw new Error('The chat connection is no longer wanted');
      chat.setForegroundState(); // `disconnect` has put the kit to sleep, and it would never get a lost line back
      const user = await chat.connect(userId, token);
      // Asked again, because the turn may have changed while the line came up. Only a wanted
      // session sets `hasSession`, so that its end counts as a loss.
      if (isWanted()) {
        this.hasSession = true;
        // The kit was woken above even if the app is hidden, so it has to be put back to rest.
        this.restIfHidden();
        return userRecord(user);
      }
      // The line came up for a member who is no longer wanted, so it is closed before the caller
      // gets the error.
      await this.endSession();
      throw new Error('The chat connection is no longer wanted');
    });
  }

  private async endSession(): Promise<void> {
    // Must come before the kit's `disconnect`, which calls `onSessionClosed`. With the flag still
    // set, that would be taken for a lost session, and handlers would hear of a failure.
    this.hasSession = false;
    await this.chat?.disconnect();
  }

  /** The kit has closed only what was open. A line that comes up behind another app would keep the pushes away. */
  private restIfHidden(): void {
    if (this.inBackground) this.chat?.setBackgroundState();
  }

  async disconnect(): Promise<void> {
    // Outdates a `connect` or a photo upload that is still under way.
    this.turn++;
    // The messages kept for sending again belong to the member who leaves.
    this.failed.clear();
    this.audience.endTyping();
    await this.endSession();
  }

  reconnect(): boolean {
    const { chat } = this;
    // False means that no connection is to be expected: nobody is signed in, or the app is hidden.
    if (!chat?.currentUser || this.inBackground) return false;
    // The kit would cut an open line, and with it what is on its way.
    return chat.connectionState === 'OPEN' || chat.reconnect();
  }

  setForegroundState(): void {
    this.inBackground = false;
    this.chat?.setForegroundState();
  }

  setBackgroundState(): void {
    this.inBackground = true;
    this.chat?.setBackgroundState();
  }

  updateCurrentUserInfo(nickname: string, profileUrl: string): Promise<ChatUser> {
    return this.ask(async (chat) =>
      userRecord(await chat.updateCurrentUserInfo({ nickname, profileUrl })),
    );
  }

  /**
   * iOS registers with APNs, any other platform with FCM. A refusal comes back as a state, so the
   * result has to be checked.
   */
  registerPushToken(token: string): Promise<void> {
    return this.ask(async (chat) => {
      checkTaken(
        await (Platform.OS === 'ios'
          ? chat.registerAPNSPushTokenForCurrentUser(token)
          : chat.registerFCMPushTokenForCurrentUser(token)),
      );
    });
  }

  unregisterPushToken(token: string): Promise<void> {
    return this.ask(async (chat) => {
      checkTaken(
        await (Platform.OS === 'ios'
          ? chat.unregisterAPNSPushTokenForCurrentUser(token)
          : chat.unregisterFCMPushTokenForCurrentUser(token)),
      );
    });
  }

  getPushTrigger(): Promise<PushTrigger> {
    return this.ask(async (chat, { PushTriggerOption }) => {
      const option = await chat.getPushTriggerOption();
      // Callers get ALL in place of DEFAULT. Other options pass unchanged.
      return option === PushTriggerOption.DEFAULT ? PushTriggerOption.ALL : option;
    });
  }

  addConnectionHandler(id: string, handler: ConnectionHandler): void {
    this.audience.addConnectionHandler(id, handler);
  }

  removeConnectionHandler(id: string): void {
    this.audience.removeConnectionHandler(id);
  }

  listen(listener: ChatListener): () => void {
    return this.audience.listen(listener);
  }

  getChannels(): Promise<GroupChannel[]> {
    return this.ask(async ({ groupChannel }, { GroupChannelListOrder }) => {
      // Conversations without a message are left out, and the one with the latest message comes
      // first.
      const query = groupChannel.createMyGroupChannelListQuery({
        limit: MOST_LISTED,
        includeEmpty: false,
        order: GroupChannelListOrder.LATEST_LAST_MESSAGE,
      });
      return (await query.next()).map(channelRecord);
    });
  }

  getChannel(url: string): Promise<GroupChannel> {
    // `getChannel` may answer from the kit's memory, so `refresh` asks the service for the current
    // state.
    return this.askChannel(url, async (channel) => channelRecord(await channel.refresh()));
  }

  openChannel(otherUserId: string, name: string): Promise<GroupChannel> {
    return this.ask(async ({ groupChannel }) => {
      // With `isDistinct`, the service gives back an existing conversation of the same members
      // instead of creating a second one.
      const invitedUserIds = [otherUserId];
      const blank = { coverUrl: '', data: '', customType: '' };
      const channel = { invitedUserIds, isDistinct: true, name, ...blank };
      return channelRecord(await groupChannel.createChannel(channel));
    });
  }

  setChannelData(url: string, data: string): Promise<GroupChannel> {
    return this.askChannel(url, async (channel) => {
      // The current name is sent along with the new data, so that it stays as it is.
      const { name } = channel;
      return channelRecord(await channel.updateChannel({ name, coverUrl: '', data }));
    });
  }

  hideChannel(url: string): Promise<void> {
    return this.askChannel(url, async (channel) => {
      await channel.hide({ hidePreviousMessages: true });
    });
  }

  leaveChannel(url: string): Promise<void> {
    return this.askChannel(url, (channel) => channel.leave());
  }

  setChannelPushes(url: string, areOn: boolean): Promise<void> {
    return this.askChannel(url, async (channel, { PushTriggerOption: { DEFAULT, OFF } }) => {
      await channel.setMyPushTriggerOption(areOn ? DEFAULT : OFF); // as the member has it elsewhere
    });
  }

  /**
   * Without `before` the newest page is loaded. With it, the page ends just before that message,
   * which is left out, so pages that follow each other don't overlap.
   */
  getMessages(url: string, before?: ChatMessage) {
    return this.askChannel(url, async (channel) => {
      // A phone's clock may be wrong, so the newest ones are asked for without a time.
      const messages = before
        ? await channel.getMessagesByMessageId(before.messageId, {
            prevResultSize: PAGE,
            nextResultSize: 0,
            isInclusive: false,
          })
        : await channel.createPreviousMessageListQuery({ limit: PAGE }).load();
      // A full page counts as a sign of more. With 27 messages the pages hold 20 and 7, and the
      // second says false. With exactly 20, one more request is needed, which comes back empty.
      return { messages: messages.map(this.recognised), hasMore: messages.length === PAGE };
    });
  }

  /** One that seemed to have failed may have got through. */
  private readonly recognised = (message: BaseMessage): ChatMessage => {
    const { reqId } = message as Sendable;
    // The check for `id` keeps a kept message without a request id from matching every message
    // that has none. Without a match the clientId is undefined.
    const [clientId] = [...this.failed].find(([, { reqId: id }]) => id && id === reqId) ?? [];
    return { ...messageRecord(message), clientId };
  };

  sendText(url: string, message: string, options: OutgoingMessage): Promise<ChatMessage> {
    const { clientId, customType = '', data = '' } = options;
    // The callback runs only if no failed message is kept under this clientId. Otherwise `send`
    // repeats that one.
    return this.askChannel(url, (channel) =>
      this.send(channel, clientId, () => channel.sendUserMessage({ message, customType, data })),
    );
  }

  sendPhoto(url: string, options: OutgoingPhoto): Promise<ChatMessage> {
    const { clientId, customType = '', data = '', photo, onProgress } = options;
    return this.askChannel(url, async (channel) => {
      const { turn } = this;
      const isUploaded = this.failed.has(clientId);
      // A photo with a `url` is already online. After a failed attempt the kit has the whole
      // message, so nothing is uploaded, and the empty object is never sent because `send` takes
      // the kept message.
      const file =
        'url' in photo
          ? { fileUrl: photo.url }
          : isUploaded
            ? {}
            : await this.upload(channel, photo, onProgress);
      // An upload can take long. If the session has changed meanwhile, the photo would go out
      // under the wrong member.
      if (turn !== this.turn) throw new Error('Another member is there by now');
      return this.send(channel, clientId, () =>
        channel.sendFileMessage({ ...file, customType, data }),
      );
    });
  }

  /**
   * Only an upload of its own tells how far it is. But a message that names a file can't say that it is for members alone:
   * such a file travels with its message.
   */
  private async upload(
    channel: KitChannel,
    photo: PhotoFile,
    onProgress?: OutgoingPhoto['onProgress'],
  ): Promise<FileMessageCreateParams> {
    const file = await partOf(photo);
    if (!this.arePhotosLocked) {
      const { url, requireAuth }: Uploaded = await channel.uploadFile({
        file,
        progressHandler: (_id, loaded, total) => {
          // Reports a fraction, for example 0.25 for 50 of 200 bytes. A total of 0 is skipped, as
          // it can't be divided by.
          if (total) onProgress?.(loaded / total);
        },
      });
      if (!requireAuth) return { fileUrl: url };
      // This photo now travels with its message despite the upload, and later ones skip the
      // upload. They report no progress, then.
      this.arePhotosLocked = true;
    }
    return { file, fileName: photo.name, mimeType: photo.type };
  }

  markAsRead(url: string): Promise<void> {
    return this.askChannel(url, (channel) => channel.markAsRead());
  }

  startTyping(url: string): void {
    // The caller gets no promise, so a failure has to be caught here or it would be an unhandled
    // rejection.
    this.askChannel(url, (channel) => channel.startTyping()).catch(() => {}); // nothing hangs on it
  }

  endTyping(url: string): void {
    this.askChannel(url, (channel) => channel.endTyping()).catch(() => {});
  }

  private send(
    channel: KitChannel,
    clientId: string,
    start: () => MessageRequestHandler,
  ): Promise<ChatMessage> {
    const known = this.failed.get(clientId);
    // The cast only satisfies the type checker. The kept message can be a photo as well.
    const request = known ? channel.resendMessage(known as UserMessage) : start();
    return new Promise((resolve, reject) => {
      request
        .onSucceeded((message) => {
          this.failed.delete(clientId);
          resolve({ ...messageRecord(message), clientId });
        })
        .onFailed((failure, message) => {
          // Kept only if the kit can send it again. Otherwise it is forgotten, and the next
          // attempt with this clientId starts a new message.
          if (message?.isResendable) this.failed.set(clientId, message as Sendable);
          else this.failed.delete(clientId);
          // The kit's own error is passed on, and the surrounding `ask` translates it.
          reject(failure);
        });
    });
  }

  private async load(): Promise<Chat> {
    if (this.chat) return this.chat;
    const kit = await import('./kit');
    this.kit = kit;
    // Two calls may wait for the import at the same time. The second one finds the chat of the
    // first and doesn't start another, which would register the handlers twice.
    this.chat ??= this.start(kit);
    return this.chat;
  }

  private start(kit: Kit): Chat {
    const chat = kit.SendbirdChat.init({
      appId: this.appId,
      modules: [new kit.GroupChannelModule()],
      localCacheEnabled: false,
      appStateToggleEnabled: false, // the app tells it
    });
    const { audience } = this;
    chat.addConnectionHandler(
      HANDLER,
      new kit.ConnectionHandler({
        onReconnectStarted: () => audience.tellConnection('onReconnectStarted'),
        onReconnectSucceeded: () => {
          // Comes first, so that a line which came up in the background is closed again. Nobody is
          // told of it then.
          this.restIfHidden();
          if (!this.inBackground) audience.tellConnection('onReconnectSucceeded');
        },
        onReconnectFailed: () => audience.tellConnection('onReconnectFailed'),
      }),
    );
    chat.setSessionHandler(
      new kit.SessionHandler({
        onSessionTokenRequired: (_resolve, reject) => {
          // The client doesn't keep a way to get a new token, so it refuses and gives the session
          // up.
          reject(new Error('The token has expired'));
          void this.loseSession();
        },
        onSessionClosed: () => {
          // False while the client itself ends the session, so only an end it didn't ask for gets
          // through.
          if (this.hasSession) void this.loseSession();
        },
      }),
    );
    chat.groupChannel.addGroupChannelHandler(
      HANDLER,
      new kit.GroupChannelHandler({
        onMessageReceived: ({ url }, message) => audience.tellMessage(url, messageRecord(message)),
        onTypingStatusUpdated: ({ url, isTyping }) => audience.tellTyping(url, isTyping),
        onChannelChanged: (channel) => audience.tellChannel(channelRecord(channel as KitChannel)),
        onUserLeft: (channel) => audience.tellChannel(channelRecord(channel)),
      }),
    );
    return chat;
  }

  /** Whoever hears of it connects the member with a new token. */
  private async loseSession(): Promise<void> {
    // Has to be finished before the handlers are told. If one of them calls `connect` at once, a
    // later `disconnect` would raise the turn and undo it.
    await this.disconnect();
    this.audience.tellConnection('onReconnectFailed');
  }

  /** What fails in the kit fails here as the app knows it. */
  private async ask<Answer>(work: (chat: Chat, kit: Kit) => Promise<Answer>): Promise<Answer> {
    const { chat, kit } = this;
    if (!chat || !kit) throw new NetworkError();
    try {
      // The `await` is needed: without it a rejected promise would leave the function past the
      // `catch`.
      return await work(chat, kit);
    } catch (failure) {
      throw this.errorOf(failure, kit);
    }
  }

  private askChannel<Answer>(
    url: string,
    work: (channel: KitChannel, kit: Kit) => Promise<Answer>,
  ): Promise<Answer> {
    // The conversation is looked up inside `ask`, so a failure to find it is translated as well.
    return this.ask(async (chat, kit) => work(await chat.groupChannel.getChannel(url), kit));
  }

  private errorOf(failure: unknown, { SendbirdErrorCode: codes }: Kit): unknown {
    const { code, message } = failure as { code?: number; message?: string };
    // Errors without a code, such as those thrown in `connect` and `sendPhoto`, pass unchanged.
    if (code === undefined) return failure;
    const lost: number[] = [
      codes.ACK_TIMEOUT,
      codes.CONNECTION_CANCELED,
      codes.CONNECTION_REQUIRED,
      codes.LOGIN_TIMEOUT,
      codes.NETWORK_ERROR,
      codes.NETWORK_ROUTING_ERROR,
      codes.WEBSOCKET_CONNECTION_CLOSED,
      codes.WEBSOCKET_CONNECTION_FAILED,
    ];
    // Codes of a lost connection become a NetworkError, such as that of ACK_TIMEOUT. Any other
    // code, say 900050, stays readable in a ChatError.
    return lost.includes(code) ? new NetworkError(failure) : new ChatError(message ?? '', code);
  }
}
