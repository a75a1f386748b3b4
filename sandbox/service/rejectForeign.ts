import type { Server } from 'node:http';
import { createMiddleware } from 'hono/factory';
import { isPathUnder } from '../control/faults';

const isThisMachine = (host: string): boolean =>
  /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/i.test(host);

/** Whether a page has the same host name as the requested URL. Ports may differ: in development the app has its own. */
export const isSameHost = (origin: string, requestUrl: string): boolean =>
  URL.canParse(origin) && new URL(origin).hostname === new URL(requestUrl).hostname;

/**
 * Protects the sandbox from other web sites that are open in the developer's browser. Rejects their requests to /control,
 * because CORS would only hide the response. Unless other machines may connect, also rejects all requests under a foreign
 * host name (DNS rebinding).
 */
export const rejectForeignRequests = (allowsOtherMachines: boolean) =>
  createMiddleware(async ({ req, text }, next) => {
    const { origin, host = '', 'sec-fetch-site': site } = req.header();
    const isForeign =
      site === 'cross-site' || (origin !== undefined && !isSameHost(origin, req.url));
    if (!allowsOtherMachines && !isThisMachine(host))
      return text('Set SANDBOX_HOST to let others in.', 403);
    if (isForeign && isPathUnder(req.path, '/control'))
      return text('This is for own pages only.', 403);
    return next();
  });

/** Rejects web sockets with a foreign host name: the middleware above doesn't see them. */
export const rejectForeignSockets = (server: Server): void =>
  void server.prependListener('upgrade', ({ headers: { host = '' } }, socket) => {
    if (!isThisMachine(host)) socket.destroy();
  });
