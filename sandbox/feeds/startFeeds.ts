import { connect } from 'getstream';
import { startSandbox } from '../server';
import { emptyFeeds } from './index';

/** A sandbox whose feeds are empty, and the vendor's client as members have it. */
export async function startFeeds(...members: string[]) {
  const { url, sandbox, stop } = await startSandbox();
  const store = sandbox.feeds;
  sandbox.world.feeds = emptyFeeds();
  for (const id of members) store.setUser(id, { name: id });

  const clients: ReturnType<typeof connect>[] = [];
  return {
    url,
    store,
    as(member: string, token = store.token(member)) {
      const client = connect('key', token, '1', {
        urlOverride: { api: `${url}/feeds/api/` },
        fayeUrl: `${url}/faye`,
      });
      clients.push(client);
      return client;
    },
    async stop() {
      // Typed as done at once, but it ends with the server's answer.
      const disconnected: unknown[] = clients.map((client) => client.fayeClient?.disconnect());
      await Promise.all(disconnected);
      await stop();
    },
  };
}
