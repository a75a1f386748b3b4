import { createServer, connect, type Socket } from 'node:net';
import { QVConfig } from '@/config/QVConfig';
import { pause } from '@/platform/pause';
import { startFeeds } from '../../../sandbox/feeds/startFeeds';
import { endFeedClients, feedClient, type FeedClient } from './feedClient';

/** Starts the sandbox's feed service for tests, behind a proxy that can be disconnected. */
export async function startTestFeeds(...members: string[]) {
  const service = await startFeeds(...members);
  const { port } = new URL(service.url);
  const sockets = new Set<Socket>();
  const proxy = createServer((clientSocket) => {
    const serviceSocket = connect(Number(port), 'localhost');
    for (const socket of [clientSocket, serviceSocket]) {
      sockets.add(socket);
      socket.on('error', () => {});
      socket.on('close', () => sockets.delete(socket));
    }
    clientSocket.pipe(serviceSocket).pipe(clientSocket);
    clientSocket.on('close', () => serviceSocket.destroy());
    serviceSocket.on('close', () => clientSocket.destroy());
  });
  const listen = (portNumber: number) =>
    new Promise<void>((resolve) => proxy.listen(portNumber, resolve));
  await listen(0);
  const proxyPort = (proxy.address() as { port: number }).port;
  const closeProxy = async () => {
    const closed = new Promise((resolve) => proxy.close(resolve));
    for (const socket of sockets) socket.destroy();
    await closed;
  };

  const proxyUrl = `http://localhost:${proxyPort}`;
  QVConfig.config = {
    ...QVConfig.config,
    addresses: {
      ...QVConfig.config.addresses,
      feeds: `${proxyUrl}/feeds/api/`,
      feedsRealtime: `${proxyUrl}/faye`,
    },
  };
  return {
    ...service,
    getClient: (member: string): FeedClient => {
      const client = feedClient(service.store.token(member));
      if (!client) throw new Error('There is no token');
      return client;
    },
    /**
     * Applies a fault to the next requests under this path. `held` delays the response until `clearFaults`. With `lost`, the service
     * handles the request, but there is no response. With `offline`, the service doesn't get the request.
     */
    injectFault: (fault: {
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
    /** Sends the responses that were held back, and removes all faults. */
    clearFaults: () => fetch(`${service.url}/control/faults`, { method: 'DELETE' }),
    disconnect: closeProxy,
    reconnect: () => listen(proxyPort),
    async stop() {
      endFeedClients();
      await closeProxy();
      await service.stop();
    },
  };
}

export async function waitUntil(condition: () => boolean): Promise<void> {
  while (!condition()) await pause(10);
}
