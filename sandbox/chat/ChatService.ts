import { randomUUID } from 'node:crypto';
import type { IncomingMessage, Server } from 'node:http';
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { Hono } from 'hono';
import { WebSocketServer } from 'ws';
import { storePicture } from '../files/store';
import type { Sandbox } from '../sandbox';
import { withHost } from '../service/addresses';
import { Body } from '../service/body';
import { jsonService } from '../service/endpoints';
import type { Call, Endpoints } from '../service/endpoints';
import { Refusal } from '../service/refusal';
import type { Conversation, Member, Message } from '../world/types';
import { Companions } from './Companions';
import { addMessage, otherIn } from './conversations';
import { chatEndpoints, type ChatCall } from './endpoints';
import { Lines } from './Lines';
import { channelRecord, messageRecord, type Presence } from './records';
import { memberOfChatToken } from './token';

/** As the app knows them. */
const codes = { tokenRefused: 400302, sessionUnknown: 400301, pushTokenUnknown: 400111 };

/**
 * One-to-one chat: requests under /chat, and a web socket at /chat?session=<key> for what happens meanwhile. The key
 * comes from /chat/connect.
 */
export class ChatService {
  /** Member ids by session key. */
  private readonly sessions = new Map<string, string>();
  private readonly lines = new Lines();
  /** Who has lost their network. */
  private readonly cutOff = new Set<string>();
  /** What the member's app told us last; a reset of the community forgets it. */
  private readonly names = new WeakMap<Member, Pick<Presence, 'nickname' | 'profileUrl'>>();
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
    ...this.names.get(member),
    isConnected: this.lines.isOpen(member.id),
  });

  private userRecord(member: Member) {
    const { nickname, profileUrl } = this.presenceOf(member);
    return { userId: member.id, nickname, profileUrl };
  }

  private memberOf(sessionKey = ''): Member | undefined {
    return this.sandbox.world.members[this.sessions.get(sessionKey) ?? ''];
  }

  channelFor(me: string, conversation: Conversation) {
    return channelRecord(this.sandbox.world, me, conversation, this.presenceOf);
  }

  messageFor(me: string, conversation: Conversation, message: Message) {
    return messageRecord(this.sandbox.world, me, conversation, message, this.presenceOf);
  }

  private tellOther(conversation: Conversation, me: string, event: (other: string) => object) {
    const other = otherIn(conversation, me);
    const hasBlockedMe = this.sandbox.world.members[other ?? '']?.blockedIds.includes(me);
    if (other && !hasBlockedMe) this.lines.tell(other, event(other));
  }

  /** Shows the other member what `me` has changed. */
  tellOfChange(conversation: Conversation, me: string, change?: () => void): void {
    const other = otherIn(conversation, me);
    change?.();
    if (!other) return;
    this.lines.tell(other, { type: 'channel', channel: this.channelFor(other, conversation) });
  }

  tellTyping(conversation: Conversation, me: string, isTyping: boolean): void {
    const { url: channelUrl } = conversation;
    this.tellOther(conversation, me, () => ({ type: 'typing', channelUrl, isTyping }));
  }

  /** Whether somebody has signed in as this member since the sandbox was started. */
  isPlayed(memberId: string): boolean {
    return [...this.sessions.values()].includes(memberId);
  }

  /** Puts the message in and brings it to the other: over their open line, else as a push. */
  say(conversation: Conversation, sent: Parameters<typeof addMessage>[2]): Message {
    const { world, pages } = this.sandbox;
    const { message, isNew } = addMessage(world, conversation, sent);
    if (isNew && !message.isWithheld && this.isPlayed(message.by)) {
      this.companions?.hear(conversation, message);
    }
    const other = world.members[otherIn(conversation, message.by) ?? ''];
    const writer = world.members[message.by];
    if (!isNew || message.isWithheld || !other || !writer) return message;
    if (this.lines.isOpen(other.id)) {
      this.lines.tell(other.id, {
        type: 'message',
        channelUrl: conversation.url,
        message: this.messageFor(other.id, conversation, message),
      });
    } else if (conversation.readers[other.id]?.pushesAreOn) {
      pages.sendTo(this.pushTokens.get(other) ?? [], {
        title: this.presenceOf(writer).nickname,
        message: message.text || 'Sent a photo',
        data: {
          sendbird: { channel: { channel_url: conversation.url, name: conversation.name } },
        },
      });
    }
    return message;
  }

  /** For members without a session. */
  private readonly entrance: Endpoints<Call> = {
    '/connect': ({ world, body }) => {
      const id = memberOfChatToken(world, body.text('token'));
      const member = world.members[id ?? ''];
      if (!member || id !== body.text('userId'))
        throw new Refusal(400, 'The access token is not valid.', codes.tokenRefused);
      const sessionKey = randomUUID();
      this.sessions.set(sessionKey, member.id);
      return { sessionKey, user: this.userRecord(member) };
    },
  };

  private readonly ownEndpoints: Endpoints<ChatCall> = {
    '/user': ({ me, body }) => {
      this.names.set(me, {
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
        throw new Refusal(400, 'This push token is not registered.', codes.pushTokenUnknown);
    },

    '/pushTrigger': () => ({ trigger: 'all' }),
  };

  private enter(key?: string): Member {
    const me = this.memberOf(key);
    if (!me) throw new Refusal(400, 'There is no connection.', codes.sessionUnknown);
    return me;
  }

  routes() {
    const errorBody = ({ message, code }: Refusal) => ({ message, code });
    const { service, add } = jsonService(this.sandbox, errorBody);
    add(this.entrance, (call) => call);
    const own = { ...this.ownEndpoints, ...chatEndpoints(this) };
    add(own, (call) => ({ ...call, me: this.enter(call.header('authorization')) }));
    service.post('/photos', async ({ req, json }) => {
      this.enter(req.header('authorization'));
      const { file } = await req.parseBody();
      if (!(file instanceof File)) throw new Refusal(400, 'No file was sent');
      const bytes = Buffer.from(await file.arrayBuffer());
      const answer = { url: storePicture(this.sandbox.world, 'chat', bytes) };
      return json(JSON.parse(withHost(JSON.stringify(answer), new URL(req.url).origin)));
    });

    return new Hono<{ Bindings: HttpBindings }>()
      .use(async (context, next) => {
        const { req, env } = context;
        const member =
          this.sessions.get(req.header('authorization') ?? '') ??
          (req.path.endsWith('/connect') && new Body(await req.json()).text('userId'));
        if (!member || !this.cutOff.has(member)) return next();
        env.incoming.socket.destroy();
        return RESPONSE_ALREADY_SENT;
      })
      .route('/', service);
  }

  /** Takes a member's network away, or gives it back. */
  setOnline(memberId: string, isOnline: boolean): void {
    if (isOnline) this.cutOff.delete(memberId);
    else this.cutOff.add(memberId);
    if (!isOnline) this.lines.cut(memberId);
  }

  /** The web socket ends with the server. */
  attach(server: Server): void {
    const sockets = new WebSocketServer({ noServer: true });
    server.on('upgrade', (request: IncomingMessage, socket, head) => {
      const [path, query] = (request.url ?? '').split('?');
      if (path !== '/chat') return; // somebody else's
      const member = this.memberOf(new URLSearchParams(query).get('session') ?? '');
      if (member && !this.cutOff.has(member.id)) {
        sockets.handleUpgrade(request, socket, head, (line) =>
          this.lines.add(member.id, line, request),
        );
      } else socket.destroy();
    });
  }
}
