import { chatClient, ChatError, chatErrorCodes } from '@/platform/chat';
import { notificationEventBus } from '@/platform/eventBus';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { currentSession } from '@/store/session';
import { actions, appStore, member } from './appStore';
import { onSessionEnd } from './logOut';

/** Delays before automatic retries. The last one repeats. */
const RETRY_DELAYS_MS = [3000, 15_000, 60_000, 300_000];

let pendingAttempt: Promise<boolean> | undefined;
let retryTimer: ReturnType<typeof setTimeout> | undefined;
/** Consecutive automatic retries. Attempts started by screens don't count, so that they don't increase the delay. */
let retryCount = 0;

onSessionEnd(() => {
  clearTimeout(retryTimer);
  pendingAttempt = undefined;
  retryCount = 0;
});

async function fetchNewToken(): Promise<string> {
  const token = await actions().refreshSendbirdToken();
  // The back end may respond without a token.
  if (typeof token !== 'string' || !token) throw new Error('Unable to refresh token');
  return token;
}

async function connectWith(token: string): Promise<void> {
  const { oauthId = '', displayName = '', photos } = member();
  await SendBirdHelper.connect(oauthId, token, displayName, photos[0] ?? '');
}

/** Connects with the stored token. If it is missing or rejected, requests a new one and retries once. */
async function connect(session: number): Promise<void> {
  const { sendBirdAccessToken } = member();
  if (sendBirdAccessToken) {
    try {
      await connectWith(sendBirdAccessToken);
      return;
    } catch (failure) {
      const isTokenRejected =
        failure instanceof ChatError && failure.code === chatErrorCodes.tokenRefused;
      if (!isTokenRejected || session !== currentSession()) throw failure;
    }
  }
  const token = await fetchNewToken();
  if (session !== currentSession()) throw new Error('The session has ended');
  await connectWith(token);
}

async function tryToConnect(): Promise<boolean> {
  const session = currentSession();
  try {
    await connect(session);
    if (session !== currentSession()) return false;
    // The chat client can't reconnect by itself once the token has expired.
    chatClient().addConnectionHandler('EXPIRED_TOKEN', {
      onReconnectFailed: connectIfDisconnected,
    });
  } catch (failure) {
    if (session !== currentSession()) return false;
    QVErrorTracker.notify(failure);
    retryTimer = setTimeout(
      retry,
      RETRY_DELAYS_MS[Math.min(retryCount, RETRY_DELAYS_MS.length - 1)],
    );
    return false;
  }
  retryCount = 0;
  actions().setSendbirdConnectionStatus(true);
  notificationEventBus.trigger('SENDBIRD_RECONNECT_SUCCEEDED');
  actions().applyChatPushSetting();
  return true;
}

/**
 * Connects the chat for the signed-in member. Resolves with false if that fails: it is then retried with increasing delays,
 * and when the app returns to the foreground. Keeps an existing connection, which a screen opened by its URL may have
 * started before the session was restored.
 */
export function connectChat(): Promise<boolean> {
  if (pendingAttempt) return pendingAttempt;
  const isConnected = appStore().getState().chat.sendbirdConnected && chatClient().currentUser;
  if (isConnected) return Promise.resolve(true);
  clearTimeout(retryTimer);
  const newAttempt = tryToConnect().finally(() => {
    if (pendingAttempt === newAttempt) pendingAttempt = undefined;
  });
  pendingAttempt = newAttempt;
  return newAttempt;
}

function retry(): void {
  retryCount += 1;
  void connectChat();
}

/** Reconnects after weeks in the background: the token has expired meanwhile, and the chat client has dropped the member. */
function connectIfDisconnected(): void {
  if (member().isLoggedIn && !chatClient().currentUser) void connectChat();
}
notificationEventBus.on('APP_MOVED_TO_FOREGROUND', connectIfDisconnected);
