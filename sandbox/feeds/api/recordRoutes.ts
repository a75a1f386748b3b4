import { randomUUID } from 'node:crypto';
import { storePicture } from '../../files/store';
import { userRecord } from '../store/enrich';
import { Refusal } from '../../service/refusal';
import type { CollectionEntry, Data } from '../store/state';
import { now } from '../store/time';
import { answer, bodyOf, dataIn, required, type Call, type FeedsApp, type FeedsHost } from './call';
import { previewOf } from './previews';

/** Members, collections, link previews and pictures. */
export function addRecordRoutes(app: FeedsApp, sandbox: FeedsHost) {
  const store = sandbox.feeds;
  const known = (id: string) => {
    if (!store.state.users[id]) throw new Refusal(404, `There is no user ${id}`);
    return userRecord(store.state, id);
  };

  /** What they may, and whether they are switched off, only the core service says. */
  const putOwnRecord = (id: string, { permissions: _, disabled: __, ...said }: Data) => {
    const { permissions, disabled } = store.state.users[id]?.data ?? {};
    store.putUser(id, {
      ...said,
      ...(permissions !== undefined && { permissions }),
      ...(disabled !== undefined && { disabled }),
    });
  };

  app.post('/user/', async (call) => {
    const body = await bodyOf(call);
    const id = required(body, 'id');
    if (id !== call.var.member) throw new Refusal(403, 'You may only add yourself');
    if (!store.state.users[id]) putOwnRecord(id, dataIn(body));
    else if (call.req.query('get_or_create') !== 'true') {
      throw new Refusal(409, `The user ${id} exists`);
    }
    return answer(call, known(id), 201);
  });
  app.get('/user/:id/', (call) => answer(call, known(call.req.param('id'))));
  app.put('/user/:id/', async (call) => {
    const id = call.req.param('id');
    if (id !== call.var.member) throw new Refusal(403, 'You may only change yourself');
    known(id);
    putOwnRecord(id, dataIn(await bodyOf(call)));
    return answer(call, known(id), 201);
  });

  const entryOf = (call: Call): CollectionEntry => {
    const { collection = '', id = '' } = call.req.param();
    const entry = store.state.collections[`${collection}:${id}`];
    if (!entry) throw new Refusal(404, `There is no entry ${id} in ${collection}`);
    return entry;
  };
  const ownEntryOf = (call: Call): CollectionEntry => {
    const entry = entryOf(call);
    if (entry.owner === call.var.member) return entry;
    throw new Refusal(403, 'This is the entry of another member');
  };
  const answerEntry = (call: Call, { owner: _, ...entry }: CollectionEntry, status?: 201) =>
    answer(call, { ...entry, foreign_id: `${entry.collection}:${entry.id}` }, status);

  app.post('/collections/:collection/', async (call) => {
    const collection = call.req.param('collection');
    const body = await bodyOf(call);
    const id = typeof body.id === 'string' ? body.id : randomUUID();
    const { collections } = store.state;
    const key = `${collection}:${id}`;
    if (collections[key]) throw new Refusal(409, `The entry ${id} exists`);
    const time = now();
    const entry = {
      id,
      collection,
      owner: call.var.member,
      data: dataIn(body),
      created_at: time,
      updated_at: time,
    };
    collections[key] = entry;
    return answerEntry(call, entry, 201);
  });
  app.get('/collections/:collection/:id/', (call) => {
    // The service chooses the member's timeline by it, and it tells how they are.
    const isPrivate = call.req.param('collection') === 'user-profile';
    return answerEntry(call, (isPrivate ? ownEntryOf : entryOf)(call));
  });
  app.put('/collections/:collection/:id/', async (call) => {
    const entry = ownEntryOf(call);
    entry.data = dataIn(await bodyOf(call));
    entry.updated_at = now();
    return answerEntry(call, entry, 201);
  });
  app.delete('/collections/:collection/:id/', (call) => {
    const { collection, id } = ownEntryOf(call);
    delete store.state.collections[`${collection}:${id}`];
    return answer(call, {});
  });

  app.get('/og/', async (call) => {
    const url = call.req.query('url') ?? '';
    const found = await previewOf(url, new URL(call.req.url).origin);
    if (!found) throw new Refusal(400, `No preview found for ${url}`);
    return answer(call, found);
  });

  app.post('/images/', async (call) => {
    const { file } = await call.req.parseBody();
    if (!(file instanceof File)) throw new Refusal(400, 'No file was sent');
    const bytes = Buffer.from(await file.arrayBuffer());
    return answer(call, { file: storePicture(sandbox.world, 'feeds', bytes) }, 201);
  });
}
