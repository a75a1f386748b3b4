import { Hono } from 'hono';
import { compress } from 'hono/compress';
import { HttpError, type Status } from '../../service/httpError';
import type { FeedsApp, FeedsSandbox } from './call';
import { addFeedRoutes } from './feedRoutes';
import { addReactionRoutes } from './reactionRoutes';
import { addRecordRoutes } from './recordRoutes';

const errorDetails: Partial<Record<Status, { code: number; exception: string }>> = {
  400: { code: 4, exception: 'InputException' },
  401: { code: 5, exception: 'AuthenticationFailed' },
  403: { code: 17, exception: 'NotAllowedException' },
  404: { code: 16, exception: 'DoesNotExistException' },
};

/** The activity feed service, served at /feeds. */
export function feedService(sandbox: FeedsSandbox): FeedsApp {
  const app: FeedsApp = new Hono<{ Variables: { member: string } }>().basePath('/api/v1.0');
  app.onError((error, call) => {
    const { status, message, code } =
      error instanceof HttpError ? error : new HttpError(500, 'Our fault');
    if (status === 500) console.error(error);
    return call.json(
      {
        detail: message,
        status_code: status,
        ...errorDetails[status],
        ...(typeof code === 'number' && { code }),
      },
      status,
    );
  });
  app.use(compress());
  app.use(async (call, next) => {
    const member = sandbox.feeds.getMemberId(call.req.header('authorization'));
    if (member === undefined) throw new HttpError(401, 'The token is not valid');
    call.set('member', member);
    await next();
  });
  addFeedRoutes(app, sandbox);
  addReactionRoutes(app, sandbox);
  addRecordRoutes(app, sandbox);
  app.all('*', () => {
    throw new HttpError(404, 'There is nothing at this address');
  });
  return app;
}
