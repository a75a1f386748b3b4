import type { Server } from 'node:http';
import { createMiddleware } from 'hono/factory';
import { isUnder } from '../control/faults';

const isThisMachine = (host: string): boolean =>
  /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/i.test(host);

/** In development the app's page comes from another port of this machine. No other web site may read what members do. */
export const isOwnPage = (page: string, address: string): boolean =>
  URL.canParse(page) && new URL(page).hostname === new URL(address).hostname;

/**
 * A page of another web site can send requests here, though it can't read the answers: none of them may order anything.
 * Nor may it give this machine a name of its own, unless the sandbox is there for other machines as well.
 */
export const turnAwayStrangers = (isForOthers: boolean) =>
  createMiddleware(async ({ req, text }, next) => {
    const { origin, host = '', 'sec-fetch-site': site } = req.header();
    const isStrange =
      site === 'cross-site' || (origin !== undefined && !isOwnPage(origin, req.url));
    if (!isForOthers && !isThisMachine(host))
      return text('Set SANDBOX_HOST to let others in.', 403);
    if (isStrange && isUnder(req.path, '/control')) return text('This is for own pages only.', 403);
    return next();
  });

/** The same for web sockets, which pass by the routes. */
export const turnAwaySockets = (server: Server): void =>
  void server.prependListener('upgrade', ({ headers: { host = '' } }, socket) => {
    if (!isThisMachine(host)) socket.destroy();
  });
