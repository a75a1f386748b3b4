import { randomUUID } from 'node:crypto';
import type { Server } from 'node:http';
import { NodeAdapter } from 'faye';
import { withHost } from '../../service/addresses';
import type { FeedStore } from '../store/FeedStore';

/** Feed group and id stand in a channel without anything between them. */
const channelOf = /^\/site-(\w+)-feed-([\w-]+)$/;
const personal = ['timeline', 'notification', 'user_private'];

function maySubscribe(member: string | undefined, feed: string): boolean {
  if (member === undefined) return false;
  const group = personal.find((name) => feed.startsWith(name));
  return group === undefined || feed === group + member;
}

/**
 * The realtime channel of the feeds at /faye. To be attached once the server has its own handler; it ends with the
 * server.
 */
export function attachRealtime(server: Server, store: FeedStore): void {
  const ownKey = randomUUID();
  /** The apps that ever listened to a feed. Nothing is published where nobody did. */
  const apps = new Map<string, Set<string>>();

  const bayeux = new NodeAdapter({ mount: '/faye', timeout: 25 });
  bayeux.addExtension({
    incoming({ ext, ...message }, _request, done) {
      if (message.channel === '/meta/subscribe') {
        const [, appId = '', feed = ''] = channelOf.exec(message.subscription ?? '') ?? [];
        if (feed !== '' && maySubscribe(store.memberOf(ext?.signature), feed)) {
          apps.set(feed, (apps.get(feed) ?? new Set()).add(appId));
        } else {
          message.error = '403::Forbidden';
        }
      } else if (!String(message.channel).startsWith('/meta/') && ext?.key !== ownKey) {
        message.error = '403::Forbidden';
      }
      done(message);
    },
    outgoing(message, request, done) {
      const host = request?.headers.host;
      const data: unknown =
        message.data && host
          ? JSON.parse(withHost(JSON.stringify(message.data), `http://${host}`))
          : message.data;
      done(data === undefined ? message : { ...message, data });
    },
  });

  const publisher = bayeux.getClient();
  publisher.addExtension({
    outgoing: (message, done) => done({ ...message, ext: { key: ownKey } }),
  });
  bayeux.attach(server);

  const forget = store.onChange((change) => {
    const feed = change.feed.replace(':', '');
    for (const appId of apps.get(feed) ?? []) {
      const message = { ...change, app_id: appId, published_at: new Date().toISOString() };
      publisher
        .publish(`/site-${appId}-feed-${feed}`, message)
        .then(undefined, (error: unknown) => console.error('A feed change was not told', error));
    }
  });
  server.on('close', () => {
    forget();
    publisher.disconnect();
  });
}
