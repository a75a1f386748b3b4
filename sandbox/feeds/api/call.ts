import { Hono } from 'hono';
import type { Context } from 'hono';
import { withHost, withoutHost } from '../../service/addresses';
import { Refusal } from '../../service/refusal';
import type { World } from '../../world/types';
import type { FeedStore } from '../store/FeedStore';
import { isData, type Data } from '../store/state';

/** What the service needs of the sandbox. */
export interface FeedsHost {
  feeds: FeedStore;
  /** Replaced by a reset. */
  world: World;
}

export type FeedsApp = Hono<{ Variables: { member: string } }>;
export type Call = Context<{ Variables: { member: string } }>;

const originOf = (call: Call) => new URL(call.req.url).origin;

export const answer = (call: Call, data: object, status: 200 | 201 = 200) =>
  call.body(withHost(JSON.stringify({ duration: '1.00ms', ...data }), originOf(call)), status, {
    'Content-Type': 'application/json',
  });

export async function bodyOf(call: Call): Promise<Data> {
  try {
    const body: unknown = JSON.parse(withoutHost(await call.req.text(), originOf(call)));
    if (isData(body)) return body;
  } catch {
    // falls through to the refusal
  }
  throw new Refusal(400, 'The body must be a JSON object');
}

/** A text that must be there. */
export function required(body: Data, field: string): string {
  const value = body[field];
  if (typeof value === 'string' && value !== '') return value;
  throw new Refusal(400, `"${field}" is required`);
}

export function dataIn(body: Data): Data {
  const { data = {} } = body;
  if (isData(data)) return data;
  throw new Refusal(400, '"data" must be an object');
}

/** Feeds that only their member reads, and that nobody else puts anything in but notifications. */
const personal = /^(timeline|notification|user_private):(.*)$/;

export function checkRead(member: string, feed: string) {
  const owner = personal.exec(feed)?.[2];
  if (owner !== undefined && owner !== member) {
    throw new Refusal(403, `You may not read ${feed}`);
  }
}

/** The feeds that something is copied to. */
export function copiesIn(body: Data, field: string, member: string): string[] {
  const { [field]: feeds = [] } = body;
  if (!Array.isArray(feeds)) throw new Refusal(400, `"${field}" must be a list`);
  return feeds.map((feed) => {
    if (typeof feed !== 'string' || !/^\w+:[\w-]+$/.test(feed)) {
      throw new Refusal(400, `"${field}" must name feeds as "group:id"`);
    }
    const [group, owner] = feed.split(':');
    if ((group === 'timeline' || group === 'user_private') && owner !== member) {
      throw new Refusal(403, `You may not write to ${feed}`);
    }
    return feed;
  });
}
