import { createServer, connect, type Socket } from 'node:net';
import { QVConfig } from '@/config/QVConfig';
import { pause } from '@/platform/pause';
import { startFeeds } from '../../../sandbox/feeds/startFeeds';
import { endFeedClients, feedClient, type FeedClient } from './feedClient';

/** For tests: the sandbox's feeds, reached over a line that can be cut. */
export async function startTestFeeds(...members: string[]) {
  const service = await startFeeds(...members);
  const { port } = new URL(service.url);
  const sockets = new Set<Socket>();
  const line = createServer((near) => {
    const far = connect(Number(port), 'localhost');
    for (const socket of [near, far]) {
      sockets.add(socket);
      socket.on('error', () => {});
      socket.on('close', () => sockets.delete(socket));
    }
    near.pipe(far).pipe(near);
    near.on('close', () => far.destroy());
    far.on('close', () => near.destroy());
  });
  const listen = (at: number) => new Promise<void>((resolve) => line.listen(at, resolve));
  await listen(0);
  const linePort = (line.address() as { port: number }).port;
  const closeLine = async () => {
    const closed = new Promise((resolve) => line.close(resolve));
    for (const socket of sockets) socket.destroy();
    await closed;
  };

  const address = `http://localhost:${linePort}`;
  QVConfig.config = {
    ...QVConfig.config,
    addresses: {
      ...QVConfig.config.addresses,
      feeds: `${address}/feeds/api/`,
      feedsRealtime: `${address}/faye`,
    },
  };
  return {
    ...service,
    clientOf: (member: string): FeedClient => {
      const client = feedClient(service.store.token(member));
      if (!client) throw new Error('There is no token');
      return client;
    },
    /** The next requests under that path are answered so. */
    order: (fault: {
      path: string;
      delay?: number;
      held?: boolean;
      lost?: boolean;
      offline?: boolean;
      status?: number;
      times?: number;
    }) =>
      fetch(`${service.url}/control/faults`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify(fault),
      }),
    /** Lets go of what was held, and ends all faults. */
    release: () => fetch(`${service.url}/control/faults`, { method: 'DELETE' }),
    cut: closeLine,
    restore: () => listen(linePort),
    async stop() {
      endFeedClients();
      await closeLine();
      await service.stop();
    },
  };
}

export async function until(isTrue: () => boolean): Promise<void> {
  while (!isTrue()) await pause(10);
}
