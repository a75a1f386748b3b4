import type { Server } from 'node:http';
import { WebSocketServer } from 'ws';
import { MemberSockets } from '../../chat/MemberSockets';
import { activityRecord } from '../../feeds/store/enrich';
import type { Sandbox } from '../../sandbox';
import { Body } from '../../service/body';
import { getExcludedMemberIds } from '../../world/excludedMembers';
import { requireSignedIn } from '../account/session';

/**
 * Sends edited posts to the web front end, over the web socket at /edited-posts. It is needed because the realtime
 * channel of the feeds sends only new and deleted posts. The client passes its access token as the subprotocol.
 */
export class EditedPosts {
  private readonly sockets = new MemberSockets();

  constructor(private readonly sandbox: Sandbox) {
    sandbox.onPostEdited = (id) => this.sendPost(id);
  }

  private sendPost(postId: string): void {
    const { world, feeds } = this.sandbox;
    const post = feeds.state.activities[postId];
    if (!post) return;
    const author = post.actor.slice('SU:'.length);
    const record = activityRecord(feeds.state, post, { counts: true, recent: true });
    for (const id of Object.keys(world.members))
      if (!getExcludedMemberIds(world, id).has(author)) this.sockets.send(id, record);
  }

  private getMemberId(token?: string): string | undefined {
    const { sandbox } = this;
    try {
      const call = { sandbox, world: sandbox.world, body: new Body({}), header: () => token };
      return requireSignedIn(call).me.id;
    } catch {
      return undefined;
    }
  }

  /** Accepts web sockets until the server closes. */
  attach(server: Server): void {
    const sockets = new WebSocketServer({ noServer: true });
    server.on('upgrade', (request, socket, head) => {
      if (request.url !== '/edited-posts') return; // handled by another listener
      const memberId = this.getMemberId(request.headers['sec-websocket-protocol']);
      if (!memberId) socket.destroy();
      else {
        sockets.handleUpgrade(request, socket, head, (webSocket) =>
          this.sockets.add(memberId, webSocket, request),
        );
      }
    });
  }
}
