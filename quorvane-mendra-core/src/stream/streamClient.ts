import './browserGlobal'; // must run before the SDK is loaded
import { connect, type StreamClient } from 'getstream';
import { getPlatform } from '../platform';
import { captureError, getErrorMessage } from '../request/reportFailure';

const TIMEOUT_MS = 60_000;

/** Shared client with the token of the signed-in member. */
let currentClient: Promise<StreamClient | null> | undefined;

async function createClient(): Promise<StreamClient | null> {
  try {
    const platform = getPlatform();
    const { streamConfig } = await platform.getConfig();
    const { apiKey, appId, apiUrl, realtimeUrl } = streamConfig;
    const token = await platform.getStreamToken();
    if (!token) return null;
    return connect(apiKey, token, appId, {
      timeout: TIMEOUT_MS,
      ...(apiUrl && { urlOverride: { api: apiUrl } }),
      ...(realtimeUrl && { fayeUrl: realtimeUrl }),
    });
  } catch (error) {
    captureError(new Error(`Could not connect to Stream client: ${getErrorMessage(error)}`));
    return null;
  }
}

/**
 * Returns null if there is no token, if the client can't be created, or if the session ended in the meantime. The next
 * call tries again.
 */
export async function getClient(): Promise<StreamClient | null> {
  const pendingClient = (currentClient ??= createClient());
  const client = await pendingClient;
  if (pendingClient !== currentClient) return null;
  if (!client) currentClient = undefined;
  return client;
}

/** Must be called whenever a member's session ends, because the client uses that member's token. */
export function clearStreamClient(): void {
  currentClient = undefined;
}
