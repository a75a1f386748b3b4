import { connect, type StreamClient } from 'getstream';
import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { onSessionEnd } from '@/services/session/logOut';

export type FeedClient = StreamClient;

type RequestFailure = Error & { code?: string; response?: object };

const clients = new Map<string, { client: FeedClient; abortController: AbortController }>();

function createClient(token: string) {
  const { apiKey, appId } = QVConfig.get('stream');
  const { feeds, feedsRealtime } = QVConfig.get('addresses');
  const client = connect(apiKey, token, appId, {
    timeout: constants.DEFAULT_TIMEOUT_MS,
    ...(feeds && { urlOverride: { api: feeds } }),
    ...(feedsRealtime && { fayeUrl: feedsRealtime }),
  });
  const abortController = new AbortController();
  client.request.interceptors.request.use((request) => ({
    ...request,
    signal: abortController.signal,
  }));
  // If there is no response, the SDK only passes on the error's message, so the message has to identify timeouts.
  client.request.interceptors.response.use(undefined, (failure: RequestFailure) => {
    if (failure.response || abortController.signal.aborted) throw failure;
    throw new Error(
      failure.code === 'ECONNABORTED' || failure.code === 'ETIMEDOUT'
        ? `${constants.STREAM_ERROR_CODE_TIMEOUT}: the feeds did not answer in time`
        : constants.ERROR_NETWORK_REQUEST_FAILED,
    );
  });
  return { client, abortController };
}

/**
 * Returns a client for the feed service, or null if there is no valid token. Callers with the same token share a client and its
 * realtime connection. When the session ends, pending requests are aborted and new ones rejected.
 */
export function feedClient(token: string | null | undefined): FeedClient | null {
  if (!token) return null;
  const existing = clients.get(token);
  if (existing) return existing.client;
  try {
    const newEntry = createClient(token);
    clients.set(token, newEntry);
    return newEntry.client;
  } catch (failure) {
    QVErrorTracker.notify(failure); // invalid token
    return null;
  }
}

/** Whether the client's session is still active. Errors from an ended session can be ignored. */
export const isInSession = (client: FeedClient): boolean =>
  [...clients.values()].some((entry) => entry.client === client);

export function endFeedClients(): void {
  const endedClients = [...clients.values()];
  clients.clear();
  for (const { client, abortController } of endedClients) {
    abortController.abort();
    client.fayeClient?.disconnect();
  }
}

onSessionEnd(endFeedClients);
