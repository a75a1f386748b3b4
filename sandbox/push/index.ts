/*
 * Keeps one event stream open per page and registers it in `pushPages` under the page's token, so
 * that pushes sent anywhere in the sandbox reach it.
 */
import { Hono } from 'hono';
import { streamSSE } from 'hono/streaming';
import type { Sandbox } from '../sandbox';
import type { Push } from './pages';

/** Server-sent events for `new EventSource('/push/<token>')`: each message is a push as JSON. */
export const pushService = ({ pushPages }: Sandbox) =>
  new Hono().get('/:token', (context) =>
    streamSSE(context, async (stream) => {
      const token = context.req.param('token');
      const sendPush = (push: Push) => void stream.writeSSE({ data: JSON.stringify(push) });
      pushPages.connect(token, sendPush);
      // The stream closes when this callback returns, so it waits here until the page disconnects.
      await new Promise<void>((resolve) => stream.onAbort(resolve));
      // Needs the same function that was connected, because a reopened page may already have
      // replaced it.
      pushPages.disconnect(token, sendPush);
    }),
  );
