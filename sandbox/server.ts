import type { Server } from 'node:http';
import type { AddressInfo, Socket } from 'node:net';
import { serve } from '@hono/node-server';
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { adminService } from './admin';
import { ChatService } from './chat';
import { collector } from './collect';
import { createControl } from './control';
import { coreService } from './core';
import { EditedPosts } from './core/web/EditedPosts';
import { attachRealtime, feedAnalytics, feedService } from './feeds';
import { fileService } from './files';
import { geocodeService } from './geocode';
import { legacyService } from './legacy';
import { pushService } from './push';
import { Sandbox } from './sandbox';
import { searchService } from './search';
import { appFiles } from './service/appFiles';
import { isSameHost, rejectForeignSockets, rejectForeignRequests } from './service/rejectForeign';
import { site } from './site';
import { copySampleWorld } from './world/fromSeed';
import { autosaveWorld, loadWorld } from './world/store';

interface Options {
  port?: number;
  /** Listens on this host instead of 127.0.0.1, so that other machines can connect under any host name. */
  host?: string;
  /** Stores the community between runs. Without it, everything stays in memory. */
  file?: string;
  /** Receives the text messages and emails that members would get. */
  print?: (line: string) => void;
  /** Whether sample members reply in the chat. */
  hasCompanions?: boolean;
}

/** Starts all services and the browser app on one port. The default port 0 picks a free one, for tests. */
export async function startSandbox({
  port = 0,
  host,
  file,
  print = () => {},
  hasCompanions,
}: Options = {}) {
  const sandbox = new Sandbox(file ? loadWorld(file) : copySampleWorld(), print);
  const chat = new ChatService(sandbox, { hasCompanions });
  const control = createControl(sandbox, chat);
  const app = new Hono()
    .use(cors({ origin: (origin, { req }) => (isSameHost(origin, req.url) ? origin : null) }))
    .use(rejectForeignRequests(host !== undefined))
    .use(control.watch)
    .route('/control', control.service)
    .route('/core', coreService(sandbox))
    .route('/admin', adminService(sandbox))
    .route('/legacy/RIZozav/v1', legacyService(sandbox)) // RIZozav is the code name of this edition
    .route('/feeds', feedService(sandbox))
    .route('/feed-analytics', feedAnalytics())
    .route('/files', fileService(sandbox))
    .route('/chat', chat.routes())
    .route('/site', site())
    .route('/geocode', geocodeService())
    .route('/search', searchService(sandbox))
    .route('/collect', collector())
    .route('/push', pushService(sandbox));
  app.get('*', appFiles('dist'));

  const sockets = new Set<Socket>();
  const server = await new Promise<Server>((resolve, reject) => {
    const newServer = serve({ fetch: app.fetch, port, hostname: host ?? '127.0.0.1' }, () =>
      resolve(newServer),
    ) as Server;
    newServer.on('error', reject);
    newServer.on('connection', (socket: Socket) => {
      sockets.add(socket);
      socket.on('close', () => sockets.delete(socket));
      socket.on('error', () => socket.destroy()); // an error without a listener would end Node
    });
  });
  // Closes the connection after each request of a browser page. Browsers silently retry a request that is lost on a reused
  // connection, which would hide simulated failures. Requests that Playwright sends itself have no `sec-fetch-mode` header.
  // They keep their connection, because opening one occasionally takes Playwright five seconds.
  server.prependListener('request', ({ headers }, response) => {
    if (headers['sec-fetch-mode']) response.shouldKeepAlive = false;
  });
  server.keepAliveTimeout = 10 * 60 * 1000; // long, so that no connection closes just as it is reused
  attachRealtime(server, sandbox.feeds);
  if (host === undefined) rejectForeignSockets(server);
  // `watchSockets` must see each web socket before the other listeners do. It prepends its listener, so it is called after
  // `attachRealtime`, which replaces all listeners, and `rejectForeignSockets`, which prepends one too.
  control.watchSockets(server);
  chat.attach(server);
  new EditedPosts(sandbox).attach(server);
  server.on('upgrade', ({ url: path = '' }, socket) => {
    if (!/^\/(chat|edited-posts|faye)\b/.test(path)) socket.destroy(); // no other listener handles it
  });
  const autosave = file ? autosaveWorld(file, () => sandbox.world) : undefined;

  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    /** For tests that need a state which no request can create, such as an expired token. */
    sandbox,
    stop: () =>
      new Promise<void>((resolve) => {
        autosave?.stop();
        server.close(() => resolve());
        for (const socket of sockets) socket.destroy(); // close() alone waits for open web sockets
      }),
  };
}
