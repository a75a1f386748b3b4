import { randomUUID } from 'node:crypto';
import type { IncomingMessage, Server } from 'node:http';
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { Hono } from 'hono';
import { WebSocketServer } from 'ws';
import { storeImage } from '../files/store';
import type { Sandbox } from '../sandbox';
import { withHost } from '../service/urls';
import { Body } from '../service/body';
import { jsonService } from '../service/endpoints';
import type { Call, Endpoints } from '../service/endpoints';
import { HttpError } from '../service/httpError';
import type { Conversation, Member, Message } from '../world/types';
import { Companions } from './Companions';
import { addMessage, getOtherMemberId } from './conversations';
import { chatEndpoints, type ChatCall } from './endpoints';
import { MemberSockets } from './MemberSockets';
import { channelRecord, messageRecord, type Presence } from './records';
import { memberOfChatToken } from './token';

/** Error codes of the real chat service. */
const errorCodes = { invalidToken: 400302, unknownSession: 400301, unknownPushToken: 400111 };

/**
 * One-to-one chat: requests under /chat, and events over a web socket at /chat?session=<key>. /chat/connect returns the
 * key.
 */
export class ChatService {
  /** Member ids by session key. */
  private readonly sessions = new Map<string, string>();
  private readonly sockets = new MemberSockets();
  /** Ids of the members that `setOnline` has disconnected from the chat. */
  private readonly offlineMembers = new Set<string>();
  /**
   * Names and photos that the members' apps have sent to the chat. Keyed by member object, so that a reset discards them.
   */
  private readonly sentProfiles = new WeakMap<Member, Pick<Presence, 'nickname' | 'profileUrl'>>();
  private readonly pushTokens = new WeakMap<Member, Set<string>>();

  private readonly companions?: Companions;

  constructor(
    private readonly sandbox: Sandbox,
    { hasCompanions = false } = {},
  ) {
    if (hasCompanions) this.companions = new Companions(sandbox, this);
  }

  private readonly presenceOf = (member: Member): Presence => ({
    nickname: member.profile.username,
    profileUrl: member.profile.photos[0] ?? '',
    ...this.sentProfiles.get(member),
    isConnected: this.sockets.isConnected(member.id),
  });

  private userRecord(member: Member) {
    const { nickname, profileUrl } = this.presenceOf(member);
    return { userId: member.id, nickname, profileUrl };
  }

  private memberOf(sessionKey = ''): Member | undefined {
    return this.sandbox.world.members[this.sessions.get(sessionKey) ?? ''];
  }

  toChannelRecord(viewerId: string, conversation: Conversation) {
    return channelRecord(this.sandbox.world, viewerId, conversation, this.presenceOf);
  }

  toMessageRecord(viewerId: string, conversation: Conversation, message: Message) {
    return messageRecord(this.sandbox.world, viewerId, conversation, message, this.presenceOf);
  }

  private sendToOther(
    conversation: Conversation,
    senderId: string,
    createEvent: (otherId: string) => object,
  ) {
    const otherId = getOtherMemberId(conversation, senderId);
    const hasBlockedSender =
      this.sandbox.world.members[otherId ?? '']?.blockedIds.includes(senderId);
    if (otherId && !hasBlockedSender) this.sockets.send(otherId, createEvent(otherId));
  }

  /** Applies `change`, if given, and sends the updated conversation to the other member. */
  notifyOfChange(conversation: Conversation, memberId: string, change?: () => void): void {
    const otherId = getOtherMemberId(conversation, memberId);
    change?.();
    if (!otherId) return;
    this.sockets.send(otherId, {
      type: 'channel',
      channel: this.toChannelRecord(otherId, conversation),
    });
  }

  sendTyping(conversation: Conversation, senderId: string, isTyping: boolean): void {
    const { url: channelUrl } = conversation;
    this.sendToOther(conversation, senderId, () => ({ type: 'typing', channelUrl, isTyping }));
  }

  /** Whether anyone has signed in as this member since the sandbox started. */
  hasSignedIn(memberId: string): boolean {
    return [...this.sessions.values()].includes(memberId);
  }

  /**
   * Stores a message and delivers it: over the other member's web socket, or as a push if they aren't connected. If they
   * have blocked the sender, the message is only stored. A message that the app sends a second time is ignored.
   */
  sendMessage(conversation: Conversation, newMessage: Parameters<typeof addMessage>[2]): Message {
    const { world, pushPages } = this.sandbox;
    const { message, isNew } = addMessage(world, conversation, newMessage);
    if (isNew && !message.isWithheld && this.hasSignedIn(message.by)) {
      this.companions?.onMessage(conversation, message);
    }
    const other = world.members[getOtherMemberId(conversation, message.by) ?? ''];
    const sender = world.members[message.by];
    if (!isNew || message.isWithheld || !other || !sender) return message;
    if (this.sockets.isConnected(other.id)) {
      this.sockets.send(other.id, {
        type: 'message',
        channelUrl: conversation.url,
        message: this.toMessageRecord(other.id, conversation, message),
      });
    } else if (conversation.readers[other.id]?.pushesAreOn) {
      pushPages.sendTo(this.pushTokens.get(other) ?? [], {
        title: this.presenceOf(sender).nickname,
        message: message.text || 'Sent a photo',
        data: {
          sendbird: { channel: { channel_url: conversation.url, name: conversation.name } },
        },
      });
    }
    return message;
  }

  /** Endpoints that need no session. */
  private readonly publicEndpoints: Endpoints<Call> = {
    '/connect': ({ world, body }) => {
      const id = memberOfChatToken(world, body.text('token'));
      const member = world.members[id ?? ''];
      if (!member || id !== body.text('userId'))
        throw new HttpError(400, 'The access token is not valid.', errorCodes.invalidToken);
      const sessionKey = randomUUID();
      this.sessions.set(sessionKey, member.id);
      return { sessionKey, user: this.userRecord(member) };
    },
  };

  private readonly userEndpoints: Endpoints<ChatCall> = {
    '/user': ({ me, body }) => {
      this.sentProfiles.set(me, {
        nickname: body.text('nickname'),
        profileUrl: body.text('profileUrl'),
      });
      return this.userRecord(me);
    },

    '/pushTokens/add': ({ me, body }) => {
      this.pushTokens.set(me, (this.pushTokens.get(me) ?? new Set()).add(body.text('token')));
    },

    '/pushTokens/remove': ({ me, body }) => {
      if (!this.pushTokens.get(me)?.delete(body.text('token')))
        throw new HttpError(400, 'This push token is not registered.', errorCodes.unknownPushToken);
    },

    '/pushTrigger': () => ({ trigger: 'all' }),
  };

  private requireMember(sessionKey?: string): Member {
    const me = this.memberOf(sessionKey);
    if (!me) throw new HttpError(400, 'There is no connection.', errorCodes.unknownSession);
    return me;
  }

  routes() {
    const errorBody = ({ message, code }: HttpError) => ({ message, code });
    const { service, add } = jsonService(this.sandbox, errorBody);
    add(this.publicEndpoints, (call) => call);
    const memberEndpoints = { ...this.userEndpoints, ...chatEndpoints(this) };
    add(memberEndpoints, (call) => ({
      ...call,
      me: this.requireMember(call.header('authorization')),
    }));
    service.post('/photos', async ({ req, json }) => {
      this.requireMember(req.header('authorization'));
      const { file } = await req.parseBody();
      if (!(file instanceof File)) throw new HttpError(400, 'No file was sent');
      const bytes = Buffer.from(await file.arrayBuffer());
      const response = { url: storeImage(this.sandbox.world, 'chat', bytes) };
      return json(JSON.parse(withHost(JSON.stringify(response), new URL(req.url).origin)));
    });

    return new Hono<{ Bindings: HttpBindings }>()
      .use(async (context, next) => {
        const { req, env } = context;
        // /connect has no session yet, so its body names the member.
        const memberId =
          this.sessions.get(req.header('authorization') ?? '') ??
          (req.path.endsWith('/connect') && new Body(await req.json()).text('userId'));
        if (!memberId || !this.offlineMembers.has(memberId)) return next();
        env.incoming.socket.destroy(); // no response, as if the connection was lost
        return RESPONSE_ALREADY_SENT;
      })
      .route('/', service);
  }

  /** Simulates that a member loses the connection to the chat, or gets it back. */
  setOnline(memberId: string, isOnline: boolean): void {
    if (isOnline) this.offlineMembers.delete(memberId);
    else this.offlineMembers.add(memberId);
    if (!isOnline) this.sockets.terminate(memberId);
  }

  /** Accepts web sockets until the server closes. */
  attach(server: Server): void {
    const sockets = new WebSocketServer({ noServer: true });
    server.on('upgrade', (request: IncomingMessage, socket, head) => {
      const [path, query] = (request.url ?? '').split('?');
      if (path !== '/chat') return; // handled by another listener
      const member = this.memberOf(new URLSearchParams(query).get('session') ?? '');
      if (member && !this.offlineMembers.has(member.id)) {
        sockets.handleUpgrade(request, socket, head, (webSocket) =>
          this.sockets.add(member.id, webSocket, request),
        );
      } else socket.destroy();
    });
  }
}
