import type { IncomingMessage } from 'node:http';
import type { WebSocket } from 'ws';
import { withHost } from '../service/urls';

interface Connection {
  socket: WebSocket;
  /** The sandbox's origin as the page knows it, for URLs in events. */
  origin: string;
}

/** The open web sockets of each member. */
export class MemberSockets {
  private readonly connections = new Map<string, Set<Connection>>();

  add(memberId: string, socket: WebSocket, { headers }: IncomingMessage): void {
    const connection = { socket, origin: `http://${headers.host ?? 'localhost'}` };
    const memberConnections = this.connections.get(memberId) ?? new Set();
    this.connections.set(memberId, memberConnections.add(connection));
    socket.on('close', () => memberConnections.delete(connection));
    socket.on('error', () => socket.terminate()); // invalid data was received
  }

  isConnected(memberId: string): boolean {
    return Boolean(this.connections.get(memberId)?.size);
  }

  send(memberId: string, event: object): void {
    const text = JSON.stringify(event);
    for (const { socket, origin } of this.connections.get(memberId) ?? [])
      socket.send(withHost(text, origin));
  }

  /** Terminates the connections without closing them properly, as when a phone loses its network. */
  terminate(memberId: string): void {
    for (const { socket } of this.connections.get(memberId) ?? []) socket.terminate();
  }
}
