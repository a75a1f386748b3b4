import { Hono } from 'hono';
import type { Context } from 'hono';
import { withHost, withoutHost } from '../../service/urls';
import { HttpError } from '../../service/httpError';
import type { World } from '../../world/types';
import type { FeedStore } from '../store/FeedStore';
import { isData, type JsonObject } from '../store/state';

/** The parts of the sandbox that the feed service uses. */
export interface FeedsSandbox {
  feeds: FeedStore;
  /** Replaced on reset. */
  world: World;
}

/** `member` is the id of the signed-in member, also in `Call` below. */
export type FeedsApp = Hono<{ Variables: { member: string } }>;
export type Call = Context<{ Variables: { member: string } }>;

const originOf = (call: Call) => new URL(call.req.url).origin;

export const respond = (call: Call, data: object, status: 200 | 201 = 200) =>
  call.body(withHost(JSON.stringify({ duration: '1.00ms', ...data }), originOf(call)), status, {
    'Content-Type': 'application/json',
  });

/** The limit in the real service's documentation. */
const maxRecordBytes = 10_000;

export async function bodyOf(call: Call): Promise<JsonObject> {
  const json = await call.req.text();
  if (Buffer.byteLength(json) > maxRecordBytes) {
    throw new HttpError(400, `A record can have at most ${maxRecordBytes} bytes`);
  }
  try {
    const body: unknown = JSON.parse(withoutHost(json, originOf(call)));
    if (isData(body)) return body;
  } catch {
    // Invalid JSON causes the error below, like any other invalid body.
  }
  throw new HttpError(400, 'The body must be a JSON object');
}

/** Returns a string field. Throws if it is missing or empty. */
export function requireText(body: JsonObject, field: string): string {
  const value = body[field];
  if (typeof value === 'string' && value !== '') return value;
  throw new HttpError(400, `"${field}" is required`);
}

export function getDataField(body: JsonObject): JsonObject {
  const { data = {} } = body;
  if (isData(data)) return data;
  throw new HttpError(400, '"data" must be an object');
}

/** Feeds that only their owner can read. Of these, other members can only write to `notification` feeds. */
const personalFeed = /^(timeline|notification|user_private):(.*)$/;

export function requireReadAccess(member: string, feed: string) {
  const owner = personalFeed.exec(feed)?.[2];
  if (owner !== undefined && owner !== member) {
    throw new HttpError(403, `You may not read ${feed}`);
  }
}

/** Returns the target feeds listed in a field. Throws if the member may not write to one of them. */
export function getTargetFeeds(body: JsonObject, field: string, member: string): string[] {
  const { [field]: feeds = [] } = body;
  if (!Array.isArray(feeds)) throw new HttpError(400, `"${field}" must be a list`);
  return feeds.map((feed) => {
    if (typeof feed !== 'string' || !/^\w+:[\w-]+$/.test(feed)) {
      throw new HttpError(400, `"${field}" must name feeds as "group:id"`);
    }
    const [group, owner] = feed.split(':');
    if ((group === 'timeline' || group === 'user_private') && owner !== member) {
      throw new HttpError(403, `You may not write to ${feed}`);
    }
    return feed;
  });
}
