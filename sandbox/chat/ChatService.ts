import { randomUUID } from 'node:crypto';
import type { IncomingMessage, Server } from 'node:http';
import { WebSocketServer } from 'ws';
import type { Sandbox } from '../sandbox';
import { jsonService } from '../service/endpoints';
import type { Call, Endpoints } from '../service/endpoints';
import { Refusal } from '../service/refusal';
import type { Member } from '../world/types';
import { memberOfChatToken } from './token';

/** As the app knows them. */
const codes = { tokenRefused: 400302, sessionUnknown: 400301, pushTokenUnknown: 400111 };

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
  /** Nickname and picture as the member's app last set them. */
  private readonly names = new Map<string, { nickname: string; profileUrl: string }>();
  /** Push tokens by member id. */
  private readonly pushTokens = new Map<string, Set<string>>();

  constructor(private readonly sandbox: Sandbox) {}

  private userRecord({ id, profile }: Member) {
    const { nickname, profileUrl } = this.names.get(id) ?? {
      nickname: profile.username,
      profileUrl: profile.photos[0] ?? '',
    };
    return { userId: id, nickname, profileUrl };
  }

  private memberOf(sessionKey = ''): Member | undefined {
    return this.sandbox.world.members[this.sessions.get(sessionKey) ?? ''];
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

  private readonly endpoints: Endpoints<ChatCall> = {
    '/user': ({ me, body }) => {
      this.names.set(me.id, {
        nickname: body.text('nickname'),
        profileUrl: body.text('profileUrl'),
      });
      return this.userRecord(me);
    },

    '/pushTokens/add': ({ me, body }) => {
      this.pushTokens.set(me.id, (this.pushTokens.get(me.id) ?? new Set()).add(body.text('token')));
    },

    '/pushTokens/remove': ({ me, body }) => {
      if (!this.pushTokens.get(me.id)?.delete(body.text('token')))
        throw new Refusal(400, 'This push token is not registered.', codes.pushTokenUnknown);
    },
  };

  routes() {
    const { service, add } = jsonService(this.sandbox, ({ message, code }) => ({ message, code }));
    add(this.entrance, (call) => call);
    add(this.endpoints, (call) => {
      const me = this.memberOf(call.header('authorization'));
      if (!me) throw new Refusal(400, 'There is no connection.', codes.sessionUnknown);
      return { ...call, me };
    });
    return service;
  }

  /** The web socket ends with the server. */
  attach(server: Server): void {
    const sockets = new WebSocketServer({ noServer: true });
    server.on('upgrade', (request: IncomingMessage, socket, head) => {
      const { pathname, searchParams } = new URL(request.url ?? '', 'http://localhost');
      if (pathname !== '/chat') return; // somebody else's
      if (this.memberOf(searchParams.get('session') ?? '')) {
        sockets.handleUpgrade(request, socket, head, () => {});
      } else socket.destroy();
    });
  }
}
