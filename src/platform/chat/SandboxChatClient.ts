import { NetworkError, request } from '../request';
import {
  ChatError,
  type ChatClient,
  type ChatUser,
  type ConnectionHandler,
  type ConnectionState,
} from './types';

interface Member {
  userId: string;
  token: string;
}

/** How long to wait before each try to get a lost connection back, in milliseconds. */
const RECONNECT_WAITS = [0, 1000, 2000, 4000];
const ANSWER_LIMIT = 10_000;

const wait = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time));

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
  private readonly connectionHandlers = new Map<string, ConnectionHandler>();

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

  addConnectionHandler(id: string, handler: ConnectionHandler): void {
    this.connectionHandlers.set(id, handler);
  }

  removeConnectionHandler(id: string): void {
    this.connectionHandlers.delete(id);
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
    this.tell('onReconnectStarted');
    for (const time of RECONNECT_WAITS) {
      await wait(time);
      if (!isWanted()) return;
      try {
        await this.open(member);
        this.tell('onReconnectSucceeded');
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
    this.tell('onReconnectFailed');
  }

  private tell(event: keyof ConnectionHandler): void {
    for (const handler of [...this.connectionHandlers.values()]) handler[event]?.();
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
