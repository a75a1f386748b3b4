import { AppState } from 'react-native';
import { chatClient } from '@/platform/chat';
import { pause } from '@/platform/pause';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';

import { member } from '@/services/session/appStore';
import { connectChat } from '@/services/session/connectChat';
import { withTimeout } from '@/platform/withTimeout';
import type { GroupChannel } from '@/store';

const MAX_TRIES = 50;
const RETRY_DELAY_MS = 100;
/** Delay after a failed attempt to connect. */
const CONNECT_RETRY_DELAY_MS = 1000;
const TIMEOUT_MS = 15_000;

/** Makes one attempt to connect the chat. If the chat isn't connected after that, waits a moment, so that callers can loop. */
async function connect(): Promise<void> {
  const client = chatClient();
  // `reconnect` restores a lost connection. It returns false if no member was connected before.
  const needsNewConnection = client.connectionState === 'CLOSED' && !client.reconnect();
  // A new connection needs the member's name, which may not be loaded yet.
  if (needsNewConnection && member().displayName && !(await connectChat()))
    await pause(CONNECT_RETRY_DELAY_MS);
  else if (client.connectionState !== 'OPEN') await pause(RETRY_DELAY_MS);
}

/** Whether the chat is disconnected because the app is in the background. */
const isSuspended = () =>
  AppState.currentState === 'background' && chatClient().connectionState === 'CLOSED';

/** Requests a conversation repeatedly until it succeeds or times out, since the chat may still be connecting. */
export async function findChannel(
  request: () => Promise<GroupChannel>,
  /** Whether to continue. Called before each attempt, and with the error after a failed one. */
  shouldContinue: (failure?: unknown) => boolean,
): Promise<GroupChannel> {
  let hasTimedOut = false;
  const shouldStop = () => hasTimedOut || !shouldContinue();

  async function retryRequest(): Promise<GroupChannel> {
    for (let tries = 1; ; tries++) {
      while (chatClient().connectionState !== 'OPEN' && !shouldStop()) await connect();
      QVErrorTracker.leaveBreadcrumb('Attempt to create SendBird channel:');
      try {
        const channel = await request();
        QVErrorTracker.leaveBreadcrumb('Channel created successfully');
        return channel;
      } catch (failure) {
        QVErrorTracker.leaveBreadcrumb('Error in creating SendBird channel:');
        if (tries === MAX_TRIES || hasTimedOut || !shouldContinue(failure)) throw failure;
        await pause(RETRY_DELAY_MS);
      }
    }
  }
  while (isSuspended() && shouldContinue()) await pause(RETRY_DELAY_MS); // the timeout starts in the foreground
  return withTimeout(retryRequest(), TIMEOUT_MS).finally(() => {
    hasTimedOut = true;
  });
}
