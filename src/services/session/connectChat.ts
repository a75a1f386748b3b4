import { chatClient, ChatError, chatErrorCodes } from '@/platform/chat';
import { notificationEventBus } from '@/platform/eventBus';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import { currentSession } from '@/store/session';
import { actions, appStore, member } from './appStore';
import { onSessionEnd } from './logOut';

/** How long to wait before each further try, in milliseconds. The last one holds for all that follow. */
const WAITS = [3000, 15_000, 60_000, 300_000];

let connecting: Promise<boolean> | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;
/** Tries of its own that have failed. What a page asks for meanwhile makes nobody wait longer. */
let retries = 0;

onSessionEnd(() => {
  clearTimeout(timer);
  connecting = undefined;
  retries = 0;
});

async function newToken(): Promise<string> {
  const reply = await actions().refreshSendbirdToken();
  // Only a text is a token: the back end may answer without one.
  if (typeof reply !== 'string' || !reply) throw new Error('Unable to refresh token');
  return reply;
}

async function connectWith(token: string): Promise<void> {
  const { oauthId = '', displayName = '', photos } = member();
  await SendBirdHelper.connect(oauthId, token, displayName, photos[0] ?? '');
}

/** A token that is missing or refused is replaced once. */
async function connect(session: number): Promise<void> {
  const { sendBirdAccessToken } = member();
  if (sendBirdAccessToken) {
    try {
      await connectWith(sendBirdAccessToken);
      return;
    } catch (failure) {
      const isTokenRefused =
        failure instanceof ChatError && failure.code === chatErrorCodes.tokenRefused;
      if (!isTokenRefused || session !== currentSession()) throw failure;
    }
  }
  const token = await newToken();
  if (session !== currentSession()) throw new Error('The member has left');
  await connectWith(token);
}

async function attempt(): Promise<boolean> {
  const session = currentSession();
  try {
    await connect(session);
    if (session !== currentSession()) return false;
    chatClient().addConnectionHandler('EXPIRED_TOKEN', { onReconnectFailed: connectIfMissing });
  } catch (failure) {
    if (session !== currentSession()) return false;
    QVErrorTracker.notify(failure);
    timer = setTimeout(tryAgain, WAITS[Math.min(retries, WAITS.length - 1)]);
    return false;
  }
  retries = 0;
  actions().setSendbirdConnectionStatus(true);
  notificationEventBus.trigger('SENDBIRD_RECONNECT_SUCCEEDED');
  actions().followMessageSetting();
  return true;
}

/**
 * Connects the chat as the member of the store, and answers whether that worked. A chat that can't be had costs nothing
 * but the chat: it is tried again by itself, less and less often, and at once when the app returns to the front. One that
 * is up stays as it is: a page opened by its address may have asked before the start does, and is using it.
 */
export function connectChat(): Promise<boolean> {
  if (connecting) return connecting;
  const isUp = appStore().getState().chat.sendbirdConnected && chatClient().currentUser;
  if (isUp) return Promise.resolve(true);
  clearTimeout(timer);
  const trying = attempt().finally(() => {
    if (connecting === trying) connecting = undefined;
  });
  connecting = trying;
  return trying;
}

function tryAgain(): void {
  retries += 1;
  void connectChat();
}

/** An app that has slept for weeks wakes up with a token that is too old: the client has let the member go then. */
function connectIfMissing(): void {
  if (member().isLoggedIn && !chatClient().currentUser) void connectChat();
}
notificationEventBus.on('APP_MOVED_TO_FOREGROUND', connectIfMissing);
