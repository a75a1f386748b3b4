import { Hono } from 'hono';

/** Accepts analytics about seen and opened posts at /feed-analytics, and discards them. */
export const feedAnalytics = () =>
  new Hono().on('POST', ['/v1.0/impression/', '/v1.0/engagement/'], async (call) => {
    const payload: unknown = await call.req.json().catch(() => undefined);
    return typeof payload === 'object' && payload !== null
      ? call.json({}, 201)
      : call.json({ detail: 'The body must be JSON', status_code: 400 }, 400);
  });
