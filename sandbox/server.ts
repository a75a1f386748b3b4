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
import { attachRealtime, feedAnalytics, feeds } from './feeds';
import { fileService } from './files';
import { geocodeService } from './geocode';
import { legacyService } from './legacy';
import { pushService } from './push';
import { Sandbox } from './sandbox';
import { searchService } from './search';
import { appFiles } from './service/appFiles';
import { isOwnPage, turnAwaySockets, turnAwayStrangers } from './service/visitors';
import { site } from './site';
import { copyOfSeed } from './world/fromSeed';
import { keepWorld, loadWorld } from './world/store';

interface Options {
  port?: number;
  /** With one, other machines may use the sandbox by any name. */
  host?: string;
  /** Where the community is kept from one start to the next. Without a file it ends with the sandbox. */
  file?: string;
  /** Takes the text messages and e-mails that would go to members. */
  print?: (line: string) => void;
  /** Sample members write back in the chat. */
  hasCompanions?: boolean;
}

/** All services and the browser app on one port. Tests start one of their own, on any free port. */
export async function startSandbox({
  port = 0,
  host,
  file,
  print = () => {},
  hasCompanions,
}: Options = {}) {
  const sandbox = new Sandbox(file ? loadWorld(file) : copyOfSeed(), print);
  const chat = new ChatService(sandbox, { hasCompanions });
  const control = createControl(sandbox, chat);
  const app = new Hono()
    .use(cors({ origin: (page, { req }) => (isOwnPage(page, req.url) ? page : null) }))
    .use(turnAwayStrangers(host !== undefined))
    .use(control.watch)
    .route('/control', control.service)
    .route('/core', coreService(sandbox))
    .route('/admin', adminService(sandbox))
    .route('/legacy/RIZozav/v1', legacyService(sandbox))
    .route('/feeds', feeds(sandbox))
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
  const server = await new Promise<Server>((done, fail) => {
    const started = serve({ fetch: app.fetch, port, hostname: host ?? '127.0.0.1' }, () =>
      done(started),
    ) as Server;
    started.on('error', fail);
    started.on('connection', (socket: Socket) => {
      sockets.add(socket);
      socket.on('close', () => sockets.delete(socket));
      socket.on('error', () => socket.destroy()); // on one that was upgraded nobody else may listen
    });
  });
  // A browser repeats by itself what is lost on a connection it used before. Journeys keep theirs: now and then Playwright
  // needs five seconds to open one.
  server.prependListener('request', ({ headers }, answer) => {
    if (headers['sec-fetch-mode']) answer.shouldKeepAlive = false;
  });
  server.keepAliveTimeout = 10 * 60 * 1000; // none ends just as it is used again
  attachRealtime(server, sandbox.feeds);
  if (host === undefined) turnAwaySockets(server);
  control.watchSockets(server); // last, as it has to see them first
  chat.attach(server);
  new EditedPosts(sandbox).attach(server);
  server.on('upgrade', ({ url: path = '' }, socket) => {
    if (!/^\/(chat|edited-posts|faye)\b/.test(path)) socket.destroy(); // nobody else answers it
  });
  const keeper = file ? keepWorld(file, () => sandbox.world) : undefined;

  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    /** For tests that need what no request can order, such as a token that has expired. */
    sandbox,
    stop: () =>
      new Promise<void>((done) => {
        keeper?.stop();
        server.close(() => done());
        for (const socket of sockets) socket.destroy(); // close() alone waits for open web sockets
      }),
  };
}
