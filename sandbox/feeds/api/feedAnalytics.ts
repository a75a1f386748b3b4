import { Hono } from 'hono';

/** Takes what members saw and opened, to be mounted at /feed-analytics. Nothing is worked out from it. */
export const feedAnalytics = () =>
  new Hono().on('POST', ['/v1.0/impression/', '/v1.0/engagement/'], async (call) => {
    const sent: unknown = await call.req.json().catch(() => undefined);
    return typeof sent === 'object' && sent !== null
      ? call.json({}, 201)
      : call.json({ detail: 'The body must be JSON', status_code: 400 }, 400);
  });
