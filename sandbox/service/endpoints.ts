import { Hono } from 'hono';
import type { Context } from 'hono';
import type { Sandbox } from '../sandbox';
import type { World } from '../world/types';
import { withHost } from './urls';
import { Body } from './body';
import { HttpError } from './httpError';

export interface Call {
  sandbox: Sandbox;
  world: World;
  body: Body;
  header: (name: string) => string | undefined;
}

/** Request handlers by path. Their result is sent as JSON; undefined is sent as `{}`. */
export type Endpoints<C> = Record<string, (call: C) => unknown>;

const originOf = ({ req }: Context) => new URL(req.url).origin;

async function toCall(context: Context, sandbox: Sandbox): Promise<Call> {
  const text = await context.req.text();
  let payload: unknown;
  try {
    payload = text ? JSON.parse(text) : {};
  } catch {
    throw new HttpError(400, 'The request is not valid JSON.');
  }
  return {
    sandbox,
    world: sandbox.world,
    body: new Body(payload),
    header: (name) => context.req.header(name),
  };
}

/** Converts an error to the format of the core and admin services. */
export const coreErrorBody = ({ status, message, code, title }: HttpError) => ({
  message,
  exception: { errorType: status, code, title },
});

/** Creates a service that receives and returns JSON. `errorBody` converts errors to the service's format. */
export function jsonService(sandbox: Sandbox, errorBody: (httpError: HttpError) => object) {
  const service = new Hono();
  const sendError = (context: Context, httpError: HttpError) =>
    context.json(errorBody(httpError), httpError.status);
  service.notFound((context) =>
    sendError(context, new HttpError(404, 'There is no such endpoint.')),
  );
  service.onError((error, context) => {
    if (error instanceof HttpError) return sendError(context, error);
    console.error(error);
    return sendError(context, new HttpError(500, 'Something went wrong on our side.'));
  });

  return {
    service,
    /** `authenticate` throws if the caller isn't allowed, and adds what the handlers need, such as the member. */
    add: <C>(endpoints: Endpoints<C>, authenticate: (call: Call) => C, method = 'POST') => {
      for (const [path, handler] of Object.entries(endpoints))
        service.on(method, path, async (context) => {
          const result = await handler(authenticate(await toCall(context, sandbox)));
          const json = withHost(
            JSON.stringify(result ?? (result === null ? null : {})),
            originOf(context),
          );
          return context.body(json, 200, { 'Content-Type': 'application/json' });
        });
    },
  };
}
