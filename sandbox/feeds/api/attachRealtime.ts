import { randomUUID } from 'node:crypto';
import type { Server } from 'node:http';
import { NodeAdapter } from 'faye';
import { withHost } from '../../service/urls';
import type { FeedStore } from '../store/FeedStore';

/** Matches the app id and the feed. Channel names contain a feed such as "group:id" without its colon. */
const channelPattern = /^\/site-(\w+)-feed-([\w-]+)$/;
/** Only their owner can subscribe to feeds in these groups. All other feeds are open to every member. */
const personalFeedGroups = ['timeline', 'notification', 'user_private'];

function maySubscribe(member: string | undefined, feed: string): boolean {
  if (member === undefined) return false;
  const group = personalFeedGroups.find((name) => feed.startsWith(name));
  return group === undefined || feed === group + member;
}

/**
 * Serves the realtime channel of the feeds at /faye until the server closes. Call it after the server got its own request
 * handler, which Faye wraps.
 */
export function attachRealtime(server: Server, store: FeedStore): void {
  /** Identifies messages from the server's own publisher. Clients may not publish anything. */
  const publisherKey = randomUUID();
  /** By feed: the app ids of the clients that have subscribed to it. Changes are published once for each app id. */
  const appIds = new Map<string, Set<string>>();

  const bayeux = new NodeAdapter({ mount: '/faye', timeout: 25 });
  bayeux.addExtension({
    incoming({ ext, ...message }, _request, done) {
      if (message.channel === '/meta/subscribe') {
        const [, appId = '', feed = ''] = channelPattern.exec(message.subscription ?? '') ?? [];
        if (feed !== '' && maySubscribe(store.getMemberId(ext?.signature), feed)) {
          appIds.set(feed, (appIds.get(feed) ?? new Set()).add(appId));
        } else {
          message.error = '403::Forbidden';
        }
      } else if (!String(message.channel).startsWith('/meta/') && ext?.key !== publisherKey) {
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
    outgoing: (message, done) => done({ ...message, ext: { key: publisherKey } }),
  });
  bayeux.attach(server);

  const unsubscribe = store.onChange((change) => {
    const feed = change.feed.replace(':', '');
    for (const appId of appIds.get(feed) ?? []) {
      const message = { ...change, app_id: appId, published_at: new Date().toISOString() };
      publisher
        .publish(`/site-${appId}-feed-${feed}`, message)
        .then(undefined, (error: unknown) =>
          console.error('Failed to publish a feed change', error),
        );
    }
  });
  server.on('close', () => {
    unsubscribe();
    publisher.disconnect();
  });
}
