import { chatClient } from '@/platform/chat';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { AccountHelper } from '@/services/session/AccountHelper';
import { member } from '@/services/session/appStore';
import { withinTime } from '@/platform/withinTime';
import type { GroupChannel } from '@/store';

const MOST_TRIES = 50;
const PAUSE = 100;
/** Nobody waits longer for a conversation, in milliseconds. */
const LIMIT = 15_000;

/** Who signed in without a chat gets it now. One that comes up as the app starts has yet to learn the member's name. */
function connect(): void {
  const client = chatClient();
  const isMissing = client.connectionState === 'CLOSED' && !client.reconnect();
  if (isMissing && member().displayName) void AccountHelper.onPressConnect();
}

/** Asks for a conversation again for a while: the chat may just be coming up. */
export function findChannel(
  ask: () => Promise<GroupChannel>,
  isWanted: () => boolean,
): Promise<GroupChannel> {
  let isLate = false;
  const pause = () => new Promise((resolve) => setTimeout(resolve, PAUSE));

  async function tryOn(): Promise<GroupChannel> {
    connect();
    for (let tries = 1; ; tries++) {
      while (chatClient().connectionState !== 'OPEN' && isWanted() && !isLate) await pause();
      QVErrorTracker.leaveBreadcrumb('Attempt to create SendBird channel:');
      try {
        const channel = await ask();
        QVErrorTracker.leaveBreadcrumb('Channel created successfully');
        return channel;
      } catch (failure) {
        QVErrorTracker.leaveBreadcrumb('Error in creating SendBird channel:');
        if (tries === MOST_TRIES || isLate || !isWanted()) throw failure;
        await pause();
      }
    }
  }
  return withinTime(tryOn(), LIMIT).finally(() => {
    isLate = true;
  });
}
