import './browserGlobal';
import { connect, type StreamClient } from 'getstream';
import { getPlatform } from '../platform';
import { capture, messageOf } from '../request/reportFailure';

const TIME_OUT = 60_000;

/** One client for all, with the token of the member who is signed in. */
let current: Promise<StreamClient | null> | undefined;

async function open(): Promise<StreamClient | null> {
  try {
    const platform = getPlatform();
    const { streamConfig } = await platform.getConfig();
    const { apiKey, appId, apiUrl, realtimeUrl } = streamConfig;
    const token = await platform.getStreamToken();
    if (!token) return null;
    return connect(apiKey, token, appId, {
      timeout: TIME_OUT,
      ...(apiUrl && { urlOverride: { api: apiUrl } }),
      ...(realtimeUrl && { fayeUrl: realtimeUrl }),
    });
  } catch (failure) {
    capture(new Error(`Could not connect to Stream client: ${messageOf(failure)}`));
    return null;
  }
}

/** Null without a token, and for a session that ended meanwhile. The next call tries again. */
export async function getClient(): Promise<StreamClient | null> {
  const asked = (current ??= open());
  const client = await asked;
  if (asked !== current) return null;
  if (!client) current = undefined;
  return client;
}

/** Call it whenever a member's session ends: the client reads with that member's token. */
export function clearStreamClient(): void {
  current = undefined;
}
