import { Hono } from 'hono';
import type { Context } from 'hono';
import type { Sandbox } from '../sandbox';
import type { World } from '../world/types';
import { withHost } from './addresses';
import { Body } from './body';
import { Refusal } from './refusal';

export interface Call {
  sandbox: Sandbox;
  world: World;
  body: Body;
  header: (name: string) => string | undefined;
}

/** Answers by path. What a handler gives goes out as JSON; nothing goes out as {}. */
export type Endpoints<C> = Record<string, (call: C) => unknown>;

const originOf = ({ req }: Context) => new URL(req.url).origin;

async function callOf(context: Context, sandbox: Sandbox): Promise<Call> {
  const text = await context.req.text();
  let sent: unknown;
  try {
    sent = text ? JSON.parse(text) : {};
  } catch {
    throw new Refusal(400, 'The request is not valid JSON.');
  }
  return {
    sandbox,
    world: sandbox.world,
    body: new Body(sent),
    header: (name) => context.req.header(name),
  };
}

export const coreErrorBody = ({ status, message, code, title }: Refusal) => ({
  message,
  exception: { errorType: status, code, title },
});

/** A service whose endpoints take and give JSON. `errorBody` is the form in which it refuses. */
export function jsonService(sandbox: Sandbox, errorBody: (refusal: Refusal) => object) {
  const service = new Hono();
  const refuse = (context: Context, refusal: Refusal) =>
    context.json(errorBody(refusal), refusal.status);
  service.notFound((context) => refuse(context, new Refusal(404, 'There is no such endpoint.')));
  service.onError((error, context) => {
    if (error instanceof Refusal) return refuse(context, error);
    console.error(error);
    return refuse(context, new Refusal(500, 'Something went wrong on our side.'));
  });

  return {
    service,
    /** `enter` checks who is calling and adds what its endpoints need to know of them. */
    add: <C>(endpoints: Endpoints<C>, enter: (call: Call) => C, method = 'POST') => {
      for (const [path, answer] of Object.entries(endpoints))
        service.on(method, path, async (context) => {
          const given = await answer(enter(await callOf(context, sandbox)));
          const json = withHost(
            JSON.stringify(given ?? (given === null ? null : {})),
            originOf(context),
          );
          return context.body(json, 200, { 'Content-Type': 'application/json' });
        });
    },
  };
}
