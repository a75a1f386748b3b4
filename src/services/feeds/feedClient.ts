import { connect, type StreamClient } from 'getstream';
import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { onSessionEnd } from '@/services/session/logOut';

export type FeedClient = StreamClient;

type RequestFailure = Error & { code?: string; response?: object };

const clients = new Map<string, { client: FeedClient; end: AbortController }>();

function open(token: string) {
  const { apiKey, appId } = QVConfig.get('stream');
  const { feeds, feedsRealtime } = QVConfig.get('addresses');
  const client = connect(apiKey, token, appId, {
    timeout: constants.DEFAULT_TIMEOUT_MS,
    ...(feeds && { urlOverride: { api: feeds } }),
    ...(feedsRealtime && { fayeUrl: feedsRealtime }),
  });
  const end = new AbortController();
  client.request.interceptors.request.use((request) => ({ ...request, signal: end.signal }));
  // Of a request without an answer the client passes on nothing but the text.
  client.request.interceptors.response.use(undefined, (failure: RequestFailure) => {
    if (failure.response || end.signal.aborted) throw failure;
    throw new Error(
      failure.code === 'ECONNABORTED' || failure.code === 'ETIMEDOUT'
        ? `${constants.STREAM_ERROR_CODE_TIMEOUT}: the feeds did not answer in time`
        : constants.ERROR_NETWORK_REQUEST_FAILED,
    );
  });
  return { client, end };
}

/**
 * The way to the feeds with a member's token; null without one. All who have the same token share a client, and with it
 * one realtime connection. It ends with the session: what is still on its way then fails, and nothing more goes out.
 */
export function feedClient(token: string | null | undefined): FeedClient | null {
  if (!token) return null;
  const known = clients.get(token);
  if (known) return known.client;
  try {
    const opened = open(token);
    clients.set(token, opened);
    return opened.client;
  } catch (failure) {
    QVErrorTracker.notify(failure); // not a token
    return null;
  }
}

/** Whether the session that the client was made for goes on. Its failures concern nobody afterwards. */
export const isInSession = (client: FeedClient): boolean =>
  [...clients.values()].some((known) => known.client === client);

export function endFeedClients(): void {
  const ended = [...clients.values()];
  clients.clear();
  for (const { client, end } of ended) {
    end.abort();
    client.fayeClient?.disconnect();
  }
}

onSessionEnd(endFeedClients);
