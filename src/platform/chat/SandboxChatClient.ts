/*
 * Talks to the sandbox chat service with JSON requests over HTTP and receives its events through
 * one web socket. `open` signs the member in with a request and then opens the socket with the
 * session key from the response; both `connect` and `restoreConnection` go through it. Because
 * these steps are asynchronous, the identity of the `member` object tells a pending call whether
 * another sign-in or a sign-out has overtaken it. Events pass through `handleEvent` to the
 * emitter, which notifies the listeners. A lost socket leads through `handleClose` and `reconnect`
 * to a limited series of new attempts.
 */
import { pause } from '../pause';
import { NetworkError, request } from '../request';
import { ChatEmitter, TYPING_TIMEOUT_MS } from './ChatEmitter';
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
  type PushTrigger,
} from './types';
import { upload } from './upload';

interface Member {
  userId: string;
  token: string;
}

/** Delays before each attempt to reconnect. */
const RECONNECT_DELAYS_MS = [0, 1000, 2000, 4000];
/**
 * Applies separately to an HTTP request and to the opening of the socket, so one run of `open` can
 * take about 20 seconds.
 */
const RESPONSE_TIMEOUT_MS = 10_000;

/** Events received through the web socket. */
type ChatEvent =
  | { type: 'message'; channelUrl: string; message: ChatMessage }
  | { type: 'typing'; channelUrl: string; isTyping: boolean }
  | { type: 'channel'; channel: GroupChannel };

/** Chat client for the sandbox. Uses HTTP for requests, and a web socket for events. */
export class SandboxChatClient implements ChatClient {
  connectionState: ConnectionState = 'CLOSED';
  currentUser: ChatUser | undefined;
  lastConnectedAt = 0;
  /** The member to connect. Stays set while the connection is lost. */
  private member: Member | undefined;
  /**
   * Sent by `post` as authorization. It outlasts a lost or closed socket, so requests still carry
   * it in the background, until `open` replaces it or `disconnect` clears it.
   */
  private sessionKey = '';
  private socket: WebSocket | undefined;
  private inBackground = false;
  private readonly emitter = new ChatEmitter();

  /** Conversation in which the member is typing, and when that was last sent. */
  private typingUrl: string | undefined;
  private typingSentAt = 0;

  constructor(private readonly baseUrl: string) {}

  async connect(userId: string, token: string): Promise<ChatUser> {
    // A new object for each call, so that even two sign-ins of the same user can be told apart by
    // `===`.
    const member = { userId, token };
    await this.disconnect();
    this.member = member;
    try {
      return await this.open(member);
    } catch (error) {
      // `reconnect` must not retry credentials that have failed. If a newer `connect` has set its
      // own member meanwhile, that one stays.
      if (this.member === member) this.member = undefined;
      throw error;
    }
  }

  async disconnect(): Promise<void> {
    this.member = undefined;
    this.currentUser = undefined;
    this.sessionKey = '';
    this.emitter.endAllTyping();
    this.close();
  }

  /**
   * True means that the connection is open or in progress, not that an attempt has succeeded.
   * `restoreConnection` leaves the state CLOSED before its first pause, so repeated calls don't
   * start a second series of attempts.
   */
  reconnect(): boolean {
    if (!this.member || this.inBackground) return false;
    if (this.connectionState === 'CLOSED') void this.restoreConnection(this.member);
    return true;
  }

  setForegroundState(): void {
    this.inBackground = false;
    this.reconnect();
  }

  /**
   * Keeps the member, which `setForegroundState` needs to restore the connection.
   */
  setBackgroundState(): void {
    this.inBackground = true;
    this.close();
  }

  updateCurrentUserInfo(nickname: string, profileUrl: string): Promise<ChatUser> {
    return this.post('/user', { nickname, profileUrl });
  }

  async registerPushToken(token: string): Promise<void> {
    await this.post('/pushTokens/add', { token });
  }

  async unregisterPushToken(token: string): Promise<void> {
    await this.post('/pushTokens/remove', { token });
  }

  async getPushTrigger(): Promise<PushTrigger> {
    const { trigger } = await this.post<{ trigger: PushTrigger }>('/pushTrigger', {});
    return trigger;
  }

  getChannels(): Promise<GroupChannel[]> {
    return this.post('/channels', {});
  }

  getChannel(url: string): Promise<GroupChannel> {
    return this.post('/channels/get', { url });
  }

  openChannel(otherUserId: string, name: string): Promise<GroupChannel> {
    return this.post('/channels/open', { otherUserId, name });
  }

  setChannelData(url: string, data: string): Promise<GroupChannel> {
    return this.post('/channels/data', { url, data });
  }

  async hideChannel(url: string): Promise<void> {
    await this.post('/channels/hide', { url });
  }

  async leaveChannel(url: string): Promise<void> {
    await this.post('/channels/leave', { url });
  }

  async setChannelPushes(url: string, areOn: boolean): Promise<void> {
    await this.post('/channels/pushes', { url, areOn });
  }

  getMessages(url: string, before?: ChatMessage) {
    // Without `before`, the ID is undefined, and `JSON.stringify` leaves the field out of the
    // request.
    return this.post<{ messages: ChatMessage[]; hasMore: boolean }>('/messages', {
      url,
      before: before?.messageId,
    });
  }

  sendText(url: string, text: string, options: OutgoingMessage): Promise<ChatMessage> {
    return this.post('/messages/send', { url, text, ...options });
  }

  async sendPhoto(url: string, options: OutgoingPhoto): Promise<ChatMessage> {
    const { photo, onProgress, ...message } = options;
    const { member } = this;
    const photoUrl =
      'url' in photo
        ? photo.url
        : await upload(`${this.baseUrl}/photos`, this.sessionKey, photo, onProgress);
    // `post` reads the session key when it's called, so after a change of member during the
    // upload, the photo would be sent in the name of the next one.
    if (this.member !== member) throw new Error('Another member is there by now');
    return this.post('/messages/send', { url, photo: photoUrl, ...message });
  }

  async markAsRead(url: string): Promise<void> {
    await this.post('/messages/read', { url });
  }

  startTyping(url: string): void {
    // While the member keeps typing in one conversation, the indicator is sent again after half
    // the timeout at the earliest. Another conversation is reported at once.
    const wasSentRecently =
      this.typingUrl === url && Date.now() - this.typingSentAt < TYPING_TIMEOUT_MS / 2;
    if (!wasSentRecently) this.sendTyping(url, true);
  }

  endTyping(url: string): void {
    if (this.typingUrl === url) this.sendTyping(url, false);
  }

  listen(listener: ChatListener): () => void {
    return this.emitter.listen(listener);
  }

  addConnectionHandler(id: string, handler: ConnectionHandler): void {
    this.emitter.addConnectionHandler(id, handler);
  }

  removeConnectionHandler(id: string): void {
    this.emitter.removeConnectionHandler(id);
  }

  private async open(member: Member): Promise<ChatUser> {
    this.connectionState = 'CONNECTING';
    try {
      const { user, sessionKey } = await this.post<{ user: ChatUser; sessionKey: string }>(
        '/connect',
        member,
      );
      const socket = await openSocket(`${this.baseUrl}?session=${sessionKey}`);
      // Checked after both waits and before a result is stored, so an outdated call can't
      // overwrite the session of a newer one. Its socket isn't stored anywhere yet, so it has to
      // be closed here.
      if (this.member !== member) {
        socket.close();
        throw new Error('The chat connection is no longer wanted');
      }
      this.sessionKey = sessionKey;
      this.currentUser = user;
      this.socket = socket;
      this.connectionState = 'OPEN';
      this.lastConnectedAt = Date.now();
      socket.onclose = () => this.handleClose(socket);
      socket.onmessage = ({ data }) => {
        // Drops events that still arrive from a socket that has been closed or replaced.
        if (this.socket === socket) this.handleEvent(JSON.parse(String(data)) as ChatEvent);
      };
      if (this.inBackground) this.close(); // `setForegroundState` opens the connection again
      return user;
    } catch (error) {
      // For an outdated call, the state may already belong to a newer `connect`.
      if (this.member === member) this.connectionState = 'CLOSED';
      throw error;
    }
  }

  private close(): void {
    const { socket } = this;
    // Forgotten before it's closed, so that `handleClose` doesn't take an intended close for a
    // lost connection.
    this.socket = undefined;
    this.connectionState = 'CLOSED';
    socket?.close();
  }

  private handleClose(socket: WebSocket): void {
    if (this.socket !== socket) return;
    this.close();
    this.reconnect();
  }

  private async restoreConnection(member: Member): Promise<void> {
    const isCurrent = () => this.member === member && !this.inBackground;
    this.connectionState = 'CONNECTING';
    this.emitter.emitConnection('onReconnectStarted');
    // If attempts fail at once, they start after 0, 1, 3 and 7 seconds.
    for (const delayMs of RECONNECT_DELAYS_MS) {
      await pause(delayMs);
      if (!isCurrent()) return;
      try {
        await this.open(member);
        this.emitter.emitConnection('onReconnectSucceeded');
        return;
      } catch (error) {
        if (!isCurrent()) return;
        // Other errors, such as the NetworkError from `openSocket`, lead to the next attempt.
        // After `disconnect`, there is no member left, so `reconnect` returns false by the time
        // `onReconnectFailed` is emitted.
        if (error instanceof ChatError) {
          await this.disconnect(); // the service has rejected the member, so retrying won't help
          break;
        }
        // `open` has set CLOSED, in which a call of `reconnect` during the next pause would start
        // a second series.
        this.connectionState = 'CONNECTING';
      }
    }
    this.connectionState = 'CLOSED';
    this.emitter.emitConnection('onReconnectFailed');
  }

  private handleEvent(event: ChatEvent): void {
    if (event.type === 'channel') this.emitter.emitChannel(event.channel);
    else if (event.type === 'typing') this.emitter.emitTyping(event.channelUrl, event.isTyping);
    else this.emitter.emitMessage(event.channelUrl, event.message);
  }

  /** Doesn't wait for the response and ignores errors, because typing indicators are optional. */
  private sendTyping(url: string, isTyping: boolean): void {
    this.typingUrl = isTyping ? url : undefined;
    this.typingSentAt = Date.now();
    this.post('/typing', { url, isTyping }).catch(() => {});
  }

  private async post<Result>(path: string, body: object): Promise<Result> {
    const response = await request(`${this.baseUrl}${path}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Authorization: this.sessionKey },
      body: JSON.stringify(body),
      timeout: RESPONSE_TIMEOUT_MS,
    });
    // A body that isn't JSON counts as no result, which is an error even if the status is 200. A
    // 502 with an HTML page becomes a ChatError with the code 502 and the general message, while a
    // JSON body can supply its own code and message.
    const result = (await response.json().catch(() => undefined)) as
      | (Result & { message?: string; code?: number })
      | undefined;
    if (response.ok && result) return result;
    throw new ChatError(
      result?.message ?? 'The chat is not available',
      result?.code ?? response.status,
    );
  }
}

function openSocket(url: string): Promise<WebSocket> {
  return new Promise((resolve, reject) => {
    // Turns `http:` into `ws:` and `https:` into `wss:`.
    const socket = new WebSocket(url.replace(/^http/, 'ws'));
    // Closing the socket can trigger `onclose` and run this again, which has no effect once the
    // promise is settled.
    const fail = () => {
      clearTimeout(timer);
      socket.close();
      reject(new NetworkError());
    };
    const timer = setTimeout(fail, RESPONSE_TIMEOUT_MS);
    socket.onclose = fail;
    socket.onerror = fail;
    socket.onopen = () => {
      clearTimeout(timer);
      // From here on, a lost connection is noticed by `onclose`, which `open` replaces with its
      // own handler.
      socket.onerror = null;
      resolve(socket);
    };
  });
}
