import { pause } from '../pause';
import { NetworkError, request } from '../request';
import { Audience, TYPING_LIMIT } from './Audience';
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

/** How long to wait before each try to get a lost connection back, in milliseconds. */
const RECONNECT_WAITS = [0, 1000, 2000, 4000];
const ANSWER_LIMIT = 10_000;

/** What comes over the web socket. */
type ChatEvent =
  | { type: 'message'; channelUrl: string; message: ChatMessage }
  | { type: 'typing'; channelUrl: string; isTyping: boolean }
  | { type: 'channel'; channel: GroupChannel };

/** The chat of the sandbox: requests over HTTP, and a web socket for what happens meanwhile. */
export class SandboxChatClient implements ChatClient {
  connectionState: ConnectionState = 'CLOSED';
  currentUser: ChatUser | undefined;
  lastConnectedAt = 0;
  /** Whose connection it is, or would be if it weren't lost. */
  private member: Member | undefined;
  private sessionKey = '';
  private socket: WebSocket | undefined;
  private inBackground = false;
  private readonly audience = new Audience();

  /** Where the member types, and when that was told last. */
  private typedIn: string | undefined;
  private typedAt = 0;

  constructor(private readonly address: string) {}

  async connect(userId: string, token: string): Promise<ChatUser> {
    const member = { userId, token };
    await this.disconnect();
    this.member = member;
    try {
      return await this.open(member);
    } catch (error) {
      if (this.member === member) this.member = undefined;
      throw error;
    }
  }

  async disconnect(): Promise<void> {
    this.member = undefined;
    this.currentUser = undefined;
    this.sessionKey = '';
    this.audience.endTyping();
    this.close();
  }

  reconnect(): boolean {
    if (!this.member || this.inBackground) return false;
    if (this.connectionState === 'CLOSED') void this.recover(this.member);
    return true;
  }

  setForegroundState(): void {
    this.inBackground = false;
    this.reconnect();
  }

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
    const address =
      'url' in photo
        ? photo.url
        : await upload(`${this.address}/photos`, this.sessionKey, photo, onProgress);
    if (this.member !== member) throw new Error('Another member is there by now');
    return this.post('/messages/send', { url, photo: address, ...message });
  }

  async markAsRead(url: string): Promise<void> {
    await this.post('/messages/read', { url });
  }

  startTyping(url: string): void {
    const isTold = this.typedIn === url && Date.now() - this.typedAt < TYPING_LIMIT / 2;
    if (!isTold) this.tellTyping(url, true);
  }

  endTyping(url: string): void {
    if (this.typedIn === url) this.tellTyping(url, false);
  }

  listen(listener: ChatListener): () => void {
    return this.audience.listen(listener);
  }

  addConnectionHandler(id: string, handler: ConnectionHandler): void {
    this.audience.addConnectionHandler(id, handler);
  }

  removeConnectionHandler(id: string): void {
    this.audience.removeConnectionHandler(id);
  }

  private async open(member: Member): Promise<ChatUser> {
    this.connectionState = 'CONNECTING';
    try {
      const { user, sessionKey } = await this.post<{ user: ChatUser; sessionKey: string }>(
        '/connect',
        member,
      );
      const socket = await openSocket(`${this.address}?session=${sessionKey}`);
      if (this.member !== member) {
        socket.close();
        throw new Error('The chat connection is no longer wanted');
      }
      this.sessionKey = sessionKey;
      this.currentUser = user;
      this.socket = socket;
      this.connectionState = 'OPEN';
      this.lastConnectedAt = Date.now();
      socket.onclose = () => this.lost(socket);
      socket.onmessage = ({ data }) => {
        if (this.socket === socket) this.receive(JSON.parse(String(data)) as ChatEvent);
      };
      if (this.inBackground) this.close(); // the member is connected all the same: the foreground brings it back
      return user;
    } catch (error) {
      if (this.member === member) this.connectionState = 'CLOSED';
      throw error;
    }
  }

  private close(): void {
    const { socket } = this;
    this.socket = undefined;
    this.connectionState = 'CLOSED';
    socket?.close();
  }

  private lost(socket: WebSocket): void {
    if (this.socket !== socket) return;
    this.close();
    this.reconnect();
  }

  private async recover(member: Member): Promise<void> {
    const isWanted = () => this.member === member && !this.inBackground;
    this.connectionState = 'CONNECTING';
    this.audience.tellConnection('onReconnectStarted');
    for (const time of RECONNECT_WAITS) {
      await pause(time);
      if (!isWanted()) return;
      try {
        await this.open(member);
        this.audience.tellConnection('onReconnectSucceeded');
        return;
      } catch (error) {
        if (!isWanted()) return;
        if (error instanceof ChatError) {
          await this.disconnect(); // refused: trying again would change nothing
          break;
        }
        this.connectionState = 'CONNECTING';
      }
    }
    this.connectionState = 'CLOSED';
    this.audience.tellConnection('onReconnectFailed');
  }

  private receive(event: ChatEvent): void {
    if (event.type === 'channel') this.audience.tellChannel(event.channel);
    else if (event.type === 'typing') this.audience.tellTyping(event.channelUrl, event.isTyping);
    else this.audience.tellMessage(event.channelUrl, event.message);
  }

  /** Nobody waits for it, and nothing hangs on it. */
  private tellTyping(url: string, isTyping: boolean): void {
    this.typedIn = isTyping ? url : undefined;
    this.typedAt = Date.now();
    this.post('/typing', { url, isTyping }).catch(() => {});
  }

  private async post<Answer>(path: string, body: object): Promise<Answer> {
    const answer = await request(`${this.address}${path}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Authorization: this.sessionKey },
      body: JSON.stringify(body),
      timeout: ANSWER_LIMIT,
    });
    const result = (await answer.json().catch(() => undefined)) as
      | (Answer & { message?: string; code?: number })
      | undefined;
    if (answer.ok && result) return result;
    throw new ChatError(
      result?.message ?? 'The chat is not available',
      result?.code ?? answer.status,
    );
  }
}

function openSocket(address: string): Promise<WebSocket> {
  return new Promise((resolve, reject) => {
    const socket = new WebSocket(address.replace(/^http/, 'ws'));
    const fail = () => {
      clearTimeout(timer);
      socket.close();
      reject(new NetworkError());
    };
    const timer = setTimeout(fail, ANSWER_LIMIT);
    socket.onclose = fail;
    socket.onerror = fail;
    socket.onopen = () => {
      clearTimeout(timer);
      socket.onerror = null;
      resolve(socket);
    };
  });
}
