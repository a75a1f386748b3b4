import { randomUUID } from 'node:crypto';
import type { IncomingMessage, Server } from 'node:http';
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { Hono } from 'hono';
import { WebSocketServer } from 'ws';
import { storedAddress, storePicture } from '../files/store';
import type { Sandbox } from '../sandbox';
import { withHost } from '../service/addresses';
import { Body } from '../service/body';
import { jsonService } from '../service/endpoints';
import type { Call, Endpoints } from '../service/endpoints';
import { Refusal } from '../service/refusal';
import type { Conversation, Member, Message } from '../world/types';
import {
  addMessage,
  conversationOf,
  messagesFor,
  openConversation,
  otherIn,
} from './conversations';
import { Lines } from './Lines';
import { channelRecord, messageRecord, type Presence } from './records';
import { memberOfChatToken } from './token';

/** As the app knows them. */
const codes = { tokenRefused: 400302, sessionUnknown: 400301, pushTokenUnknown: 400111 };
const pageSize = 20;
const mostListed = 100;

interface ChatCall extends Call {
  me: Member;
}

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

  constructor(private readonly sandbox: Sandbox) {}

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

  private channelFor(me: string, conversation: Conversation) {
    return channelRecord(this.sandbox.world, me, conversation, this.presenceOf);
  }

  private messageFor(me: string, conversation: Conversation, message: Message) {
    return messageRecord(this.sandbox.world, me, conversation, message, this.presenceOf);
  }

  /** Tells the other member, whatever they are doing. */
  private tellOther(conversation: Conversation, me: string, event: (other: string) => object) {
    const other = otherIn(conversation, me);
    const hasBlockedMe = this.sandbox.world.members[other ?? '']?.blockedIds.includes(me);
    if (other && !hasBlockedMe) this.lines.tell(other, event(other));
  }

  private tellOfChange(conversation: Conversation, me: string): void {
    this.tellOther(conversation, me, (other) => ({
      type: 'channel',
      channel: this.channelFor(other, conversation),
    }));
  }

  /** Puts the message in and brings it to the other: over their open line, else as a push. */
  say(conversation: Conversation, sent: Parameters<typeof addMessage>[2]): Message {
    const { world, pages } = this.sandbox;
    const { message, isNew } = addMessage(world, conversation, sent);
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

  private readonly channelEndpoints: Endpoints<ChatCall> = {
    '/channels': ({ world, me }) =>
      world.conversations
        .filter((one) => one.readers[me.id])
        .map((one) => this.channelFor(me.id, one))
        .filter(({ lastMessage }) => lastMessage)
        .toSorted((a, b) => (b.lastMessage?.messageId ?? 0) - (a.lastMessage?.messageId ?? 0))
        .slice(0, mostListed),

    '/channels/get': ({ world, me, body }) =>
      this.channelFor(me.id, conversationOf(world, me.id, body.text('url'))),

    '/channels/open': ({ world, me, body }) => {
      const other = world.members[body.text('otherUserId')];
      if (!other || other === me) throw new Refusal(400, 'There is no such member.', 400201);
      return this.channelFor(me.id, openConversation(world, me.id, other.id, body.text('name')));
    },

    '/channels/data': ({ world, me, body }) => {
      const conversation = conversationOf(world, me.id, body.text('url'));
      conversation.data = body.text('data');
      this.tellOfChange(conversation, me.id);
      return this.channelFor(me.id, conversation);
    },

    '/channels/hide': ({ world, me, body }) => {
      const { readers, messages } = conversationOf(world, me.id, body.text('url'));
      const reader = readers[me.id];
      if (reader) reader.cleared = messages.at(-1)?.id ?? 0;
    },

    '/channels/leave': ({ world, me, body }) => {
      const conversation = conversationOf(world, me.id, body.text('url'));
      const other = otherIn(conversation, me.id);
      delete conversation.readers[me.id];
      if (other)
        this.lines.tell(other, { type: 'channel', channel: this.channelFor(other, conversation) });
    },

    '/channels/pushes': ({ world, me, body }) => {
      const reader = conversationOf(world, me.id, body.text('url')).readers[me.id];
      if (reader) reader.pushesAreOn = body.flag('areOn') ?? true;
    },
  };

  private readonly messageEndpoints: Endpoints<ChatCall> = {
    '/messages': ({ world, me, body }) => {
      const conversation = conversationOf(world, me.id, body.text('url'));
      const before = body.number('before') ?? Infinity;
      const earlier = messagesFor(me.id, conversation).filter(({ id }) => id < before);
      return {
        messages: earlier
          .slice(-pageSize)
          .map((message) => this.messageFor(me.id, conversation, message)),
        hasMore: earlier.length > pageSize,
      };
    },

    '/messages/send': ({ world, me, body }) => {
      const conversation = conversationOf(world, me.id, body.text('url'));
      const photo = body.text('photo');
      const text = body.text('text');
      if (!photo && !text.trim()) throw new Refusal(400, 'This message is empty.', 400111);
      const message = this.say(conversation, {
        by: me.id,
        clientId: body.text('clientId'),
        text,
        photo: photo ? (storedAddress(photo) ?? photo) : undefined,
        customType: body.text('customType'),
      });
      return this.messageFor(me.id, conversation, message);
    },

    '/messages/read': ({ world, me, body }) => {
      const { readers, messages } = conversationOf(world, me.id, body.text('url'));
      const reader = readers[me.id];
      if (reader) reader.lastRead = messages.at(-1)?.id ?? 0;
    },

    '/typing': ({ world, me, body }) => {
      const url = body.text('url');
      this.tellOther(conversationOf(world, me.id, url), me.id, () => ({
        type: 'typing',
        channelUrl: url,
        isTyping: body.flag('isTyping') ?? false,
      }));
    },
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
    const own = { ...this.ownEndpoints, ...this.channelEndpoints, ...this.messageEndpoints };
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
      const { pathname, searchParams } = new URL(request.url ?? '', 'http://localhost');
      if (pathname !== '/chat') return; // somebody else's
      const member = this.memberOf(searchParams.get('session') ?? '');
      if (member && !this.cutOff.has(member.id)) {
        sockets.handleUpgrade(request, socket, head, (line) =>
          this.lines.add(member.id, line, request),
        );
      } else socket.destroy();
    });
  }
}
