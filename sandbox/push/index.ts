import { Hono } from 'hono';
import { streamSSE } from 'hono/streaming';
import type { Sandbox } from '../sandbox';
import type { Push } from './pages';

/** `new EventSource('/push/<token>')`: each message is a push as JSON. */
export const pushService = ({ pages }: Sandbox) =>
  new Hono().get('/:token', (context) =>
    streamSSE(context, async (stream) => {
      const token = context.req.param('token');
      const tell = (push: Push) => void stream.writeSSE({ data: JSON.stringify(push) });
      pages.open(token, tell);
      await new Promise<void>((closed) => stream.onAbort(closed));
      pages.close(token, tell);
    }),
  );
