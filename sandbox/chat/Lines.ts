import type { IncomingMessage } from 'node:http';
import type { WebSocket } from 'ws';
import { withHost } from '../service/addresses';

interface Line {
  socket: WebSocket;
  /** By which address the page reaches us. */
  origin: string;
}

/** The open web sockets, by member. */
export class Lines {
  private readonly lines = new Map<string, Set<Line>>();

  add(memberId: string, socket: WebSocket, { headers }: IncomingMessage): void {
    const line = { socket, origin: `http://${headers.host ?? 'localhost'}` };
    const known = this.lines.get(memberId) ?? new Set();
    this.lines.set(memberId, known.add(line));
    socket.on('close', () => known.delete(line));
    socket.on('error', () => socket.terminate()); // what came can't be read
  }

  isOpen(memberId: string): boolean {
    return Boolean(this.lines.get(memberId)?.size);
  }

  tell(memberId: string, event: object): void {
    const text = JSON.stringify(event);
    for (const { socket, origin } of this.lines.get(memberId) ?? [])
      socket.send(withHost(text, origin));
  }

  /** As when a phone loses its network: no farewell. */
  cut(memberId: string): void {
    for (const { socket } of this.lines.get(memberId) ?? []) socket.terminate();
  }
}
