import { connect } from 'getstream';
import { startSandbox } from '../server';
import { emptyFeeds } from './index';

/** Starts a sandbox with empty feeds, for tests. `connectAs` returns the feed SDK's client, signed in as a member. */
export async function startFeeds(...members: string[]) {
  const { url, sandbox, stop } = await startSandbox();
  const store = sandbox.feeds;
  sandbox.world.feeds = emptyFeeds();
  for (const id of members) store.updateUser(id, { name: id });

  const clients: ReturnType<typeof connect>[] = [];
  return {
    url,
    store,
    connectAs(member: string, token = store.token(member)) {
      const client = connect('key', token, '1', {
        urlOverride: { api: `${url}/feeds/api/` },
        fayeUrl: `${url}/faye`,
      });
      clients.push(client);
      return client;
    },
    async stop() {
      // `disconnect` is typed as void, but returns a promise that resolves with the server's response.
      const disconnections: unknown[] = clients.map((client) => client.fayeClient?.disconnect());
      await Promise.all(disconnections);
      await stop();
    },
  };
}
