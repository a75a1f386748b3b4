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
import { Faults, isUnder } from './faults';

/** A request that arrived. Status 0: it got no answer. */
interface Arrival {
  method: string;
  path: string;
  query: Record<string, string>;
  headers: Record<string, string>;
  body: unknown;
  status: number;
  at: number;
}

const remembered = 5000;

async function sentBody({ req }: Context): Promise<unknown> {
  const type = req.header('content-type') ?? '';
  if (!/json|text|urlencoded/.test(type)) return undefined;
  const text = await req.text();
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

const answerWith = (context: Context, status: number, body: unknown) =>
  typeof body === 'string'
    ? context.html(body, status as 200)
    : context.body(JSON.stringify(body ?? {}), status as StatusCode as 200, {
        'Content-Type': 'application/json',
      });

/** For tests and the curious: what arrived at the services, what shall go wrong, and a fresh start. */
export function createControl(sandbox: Sandbox, chat: ChatService) {
  const faults = new Faults();
  let arrivals: Arrival[] = [];

  const watch = createMiddleware<{ Bindings: HttpBindings }>(async (context, next) => {
    const { req } = context;
    if (isUnder(req.path, '/control')) return next();
    const arrival: Arrival = {
      method: req.method,
      path: req.path,
      query: req.query(),
      headers: req.header(),
      body: await sentBody(context),
      status: 0,
      at: Date.now(),
    };
    arrivals = [...arrivals.slice(1 - remembered), arrival];

    const fault = faults.take(req.path, req.method);
    if (fault?.delay) await wait(fault.delay);
    if (fault?.held) await faults.wait();
    if (fault?.offline) {
      context.env.incoming.socket.destroy();
      return RESPONSE_ALREADY_SENT;
    }
    if (fault && (fault.status !== undefined || fault.body !== undefined)) {
      arrival.status = fault.status ?? 200;
      return answerWith(context, arrival.status, fault.body);
    }
    await next();
    if (fault?.lost) context.env.incoming.socket.destroy();
    else arrival.status = context.res.status;
  });

  const bodyOf = async ({ req }: Context) => new Body(await req.json().catch(() => ({})));

  const service = new Hono()
    .get('/calls', (context) =>
      context.json(arrivals.filter(({ path }) => isUnder(path, context.req.query('path') ?? '/'))),
    )
    .get('/messages', (context) => context.json(sandbox.outbox))
    .post('/faults', async (context) => {
      faults.order(await bodyOf(context));
      return context.json({});
    })
    .delete('/faults', (context) => {
      faults.clear();
      return context.json({});
    })
    .post('/reset', async (context) => {
      sandbox.reset((await bodyOf(context)).number('posts'));
      faults.clear();
      arrivals = [];
      return context.json({});
    })
    .post('/chat', async (context) => {
      const sent = await bodyOf(context);
      chat.setOnline(sent.text('member'), sent.flag('isOnline') ?? true);
      return context.json({});
    })
    .post('/push', async (context) => {
      const sent = await bodyOf(context);
      const reached = sandbox.pages.send(sandbox.world, sent.text('member'), {
        title: sent.text('title'),
        message: sent.text('message'),
        data: sent.record('data').fields,
        opened: sent.flag('opened') ?? false,
      });
      return context.json({ reached });
    });

  /** Web sockets pass by the routes above; whatever is ordered for their path, they lose the connection. */
  const watchSockets = (server: Server) =>
    server.prependListener('upgrade', ({ url = '' }, socket) => {
      if (faults.take(url.replace(/\?.*/, ''), 'GET')) socket.destroy();
    });

  return { watch, watchSockets, service };
}
