import { randomUUID } from 'node:crypto';
import { storeImage } from '../../files/store';
import { userRecord } from '../store/enrich';
import { HttpError } from '../../service/httpError';
import type { CollectionEntry, JsonObject } from '../store/state';
import { now } from '../store/time';
import {
  respond,
  bodyOf,
  getDataField,
  requireText,
  type Call,
  type FeedsApp,
  type FeedsSandbox,
} from './call';
import { getPreview } from './previews';

/** Routes for members, collections, link previews and images. */
export function addRecordRoutes(app: FeedsApp, sandbox: FeedsSandbox) {
  const store = sandbox.feeds;
  const requireUser = (id: string) => {
    if (!store.state.users[id]) throw new HttpError(404, `There is no user ${id}`);
    return userRecord(store.state, id);
  };

  /** Ignores `permissions` and `disabled` from the client: only the core service sets them. */
  const putOwnRecord = (id: string, { permissions: _, disabled: __, ...fields }: JsonObject) => {
    const { permissions, disabled } = store.state.users[id]?.data ?? {};
    store.putUser(id, {
      ...fields,
      ...(permissions !== undefined && { permissions }),
      ...(disabled !== undefined && { disabled }),
    });
  };

  app.post('/user/', async (call) => {
    const body = await bodyOf(call);
    const id = requireText(body, 'id');
    if (id !== call.var.member) throw new HttpError(403, 'You may only add yourself');
    if (!store.state.users[id]) putOwnRecord(id, getDataField(body));
    else if (call.req.query('get_or_create') !== 'true') {
      throw new HttpError(409, `The user ${id} exists`);
    }
    return respond(call, requireUser(id), 201);
  });
  app.get('/user/:id/', (call) => respond(call, requireUser(call.req.param('id'))));
  app.put('/user/:id/', async (call) => {
    const id = call.req.param('id');
    if (id !== call.var.member) throw new HttpError(403, 'You may only change yourself');
    requireUser(id);
    putOwnRecord(id, getDataField(await bodyOf(call)));
    return respond(call, requireUser(id), 201);
  });

  const requireEntry = (call: Call): CollectionEntry => {
    const { collection = '', id = '' } = call.req.param();
    const entry = store.state.collections[`${collection}:${id}`];
    if (!entry) throw new HttpError(404, `There is no entry ${id} in ${collection}`);
    return entry;
  };
  const requireOwnEntry = (call: Call): CollectionEntry => {
    const entry = requireEntry(call);
    if (entry.owner === call.var.member) return entry;
    throw new HttpError(403, 'This is the entry of another member');
  };
  const respondWithEntry = (call: Call, { owner: _, ...entry }: CollectionEntry, status?: 201) =>
    respond(call, { ...entry, foreign_id: `${entry.collection}:${entry.id}` }, status);

  app.post('/collections/:collection/', async (call) => {
    const collection = call.req.param('collection');
    const body = await bodyOf(call);
    const id = typeof body.id === 'string' ? body.id : randomUUID();
    const { collections } = store.state;
    const key = `${collection}:${id}`;
    if (collections[key]) throw new HttpError(409, `The entry ${id} exists`);
    const time = now();
    const entry = {
      id,
      collection,
      owner: call.var.member,
      data: getDataField(body),
      created_at: time,
      updated_at: time,
    };
    collections[key] = entry;
    return respondWithEntry(call, entry, 201);
  });
  app.get('/collections/:collection/:id/', (call) => {
    // Entries in `user-profile` personalize the home timeline and contain the member's health data.
    const isPrivate = call.req.param('collection') === 'user-profile';
    return respondWithEntry(call, (isPrivate ? requireOwnEntry : requireEntry)(call));
  });
  app.put('/collections/:collection/:id/', async (call) => {
    const entry = requireOwnEntry(call);
    entry.data = getDataField(await bodyOf(call));
    entry.updated_at = now();
    return respondWithEntry(call, entry, 201);
  });
  app.delete('/collections/:collection/:id/', (call) => {
    const { collection, id } = requireOwnEntry(call);
    delete store.state.collections[`${collection}:${id}`];
    return respond(call, {});
  });

  app.get('/og/', async (call) => {
    const url = call.req.query('url') ?? '';
    const preview = await getPreview(url, new URL(call.req.url).origin);
    if (!preview) throw new HttpError(400, `No preview found for ${url}`);
    return respond(call, preview);
  });

  app.post('/images/', async (call) => {
    const { file } = await call.req.parseBody();
    if (!(file instanceof File)) throw new HttpError(400, 'No file was sent');
    const bytes = Buffer.from(await file.arrayBuffer());
    return respond(call, { file: storeImage(sandbox.world, 'feeds', bytes) }, 201);
  });
}
