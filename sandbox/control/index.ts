/*
 * Records the requests that reach the sandbox, makes chosen ones fail and offers routes that steer
 * both during a test. The middleware stores a call with status 0 first, then takes a matching
 * fault and delays, answers, cuts off or passes on the request. The control routes change the same
 * `faults` and `calls`, which live in the closure of one `createControl` call, so two controls
 * share neither.
 */
import type { Server } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { Hono } from 'hono';
import type { Context } from 'hono';
import { createMiddleware } from 'hono/factory';
import type { StatusCode } from 'hono/utils/http-status';
import type { ChatService } from '../chat';
import type { Sandbox } from '../sandbox';
import { Body } from '../service/body';
import { Faults, isPathUnder } from './faults';

/** A recorded request. Status 0 means that no response was sent. */
interface RecordedCall {
  method: string;
  path: string;
  query: Record<string, string>;
  headers: Record<string, string>;
  body: unknown;
  status: number;
  at: number;
}

const maxCalls = 5000;

async function readBody({ req }: Context): Promise<unknown> {
  const type = req.header('content-type') ?? '';
  // Other content types, such as images, and requests without one are recorded with an undefined
  // body. Hono caches the text read below, so the endpoint can still parse the body afterwards.
  if (!/json|text|urlencoded/.test(type)) return undefined;
  const text = await req.text();
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

const respondWith = (context: Context, status: number, body: unknown) =>
  typeof body === 'string'
    ? context.html(body, status as 200)
    : context.body(JSON.stringify(body ?? {}), status as StatusCode as 200, {
        'Content-Type': 'application/json',
      });

/** Endpoints and middleware that let tests inspect requests, simulate failures and reset the community. */
export function createControl(sandbox: Sandbox, chat: ChatService) {
  const faults = new Faults();
  let calls: RecordedCall[] = [];

  /** Records each request and applies the first fault that matches it. */
  const watch = createMiddleware<{ Bindings: HttpBindings }>(async (context, next) => {
    const { req } = context;
    // Control requests are neither recorded nor subject to faults. Otherwise a held fault on `/`
    // would also block the request that clears it.
    if (isPathUnder(req.path, '/control')) return next();
    const call: RecordedCall = {
      method: req.method,
      path: req.path,
      query: req.query(),
      headers: req.header(),
      body: await readBody(context),
      status: 0,
      at: Date.now(),
    };
    // Keeps the newest 4999 calls and adds this one, so the list never exceeds 5000. The stored
    // object is the one whose status is set below, so a held request is already listed, with
    // status 0.
    calls = [...calls.slice(1 - maxCalls), call];

    const fault = faults.take(req.path, req.method);
    // Effects of one fault combine in this order: with a delay of 200 and a status of 503, the
    // client waits 200 ms and then gets the 503.
    if (fault?.delay) await wait(fault.delay);
    if (fault?.held) await faults.waitUntilCleared();
    if (fault?.offline) {
      context.env.incoming.socket.destroy();
      return RESPONSE_ALREADY_SENT;
    }
    // Either field is enough: a status alone sends `{}`, a body alone sends status 200. The
    // endpoint doesn't run.
    if (fault && (fault.status !== undefined || fault.body !== undefined)) {
      call.status = fault.status ?? 200;
      return respondWith(context, call.status, fault.body);
    }
    await next();
    if (fault?.lost) context.env.incoming.socket.destroy();
    else call.status = context.res.status;
  });

  const parseBody = async ({ req }: Context) => new Body(await req.json().catch(() => ({})));

  const service = new Hono()
    .get('/calls', (context) =>
      context.json(calls.filter(({ path }) => isPathUnder(path, context.req.query('path') ?? '/'))),
    )
    .get('/messages', (context) => context.json(sandbox.outbox))
    .post('/faults', async (context) => {
      faults.add(await parseBody(context));
      return context.json({});
    })
    .delete('/faults', (context) => {
      faults.clear();
      return context.json({});
    })
    .post('/reset', async (context) => {
      // Runs before the held requests are released, so they continue after the reset.
      sandbox.reset((await parseBody(context)).number('posts'));
      faults.clear();
      calls = [];
      return context.json({});
    })
    .post('/chat', async (context) => {
      const options = await parseBody(context);
      chat.setOnline(options.text('member'), options.flag('isOnline') ?? true);
      return context.json({});
    })
    .post('/push', async (context) => {
      const options = await parseBody(context);
      const reached = sandbox.pushPages.send(sandbox.world, options.text('member'), {
        title: options.text('title'),
        message: options.text('message'),
        data: options.record('data').fields,
        opened: options.flag('opened') ?? false,
      });
      return context.json({ reached });
    });

  /** Web sockets bypass the middleware. Any fault for their path closes the connection. */
  const watchSockets = (server: Server) =>
    server.prependListener('upgrade', ({ url = '' }, socket) => {
      // A web socket handshake is a GET request. The query is cut off because faults match on the
      // path alone.
      if (faults.take(url.replace(/\?.*/, ''), 'GET')) socket.destroy();
    });

  return { watch, watchSockets, service };
}
