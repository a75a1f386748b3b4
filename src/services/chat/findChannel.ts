import { AppState } from 'react-native';
import { chatClient } from '@/platform/chat';
import { pause } from '@/platform/pause';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';

import { member } from '@/services/session/appStore';
import { connectChat } from '@/services/session/connectChat';
import { withinTime } from '@/platform/withinTime';
import type { GroupChannel } from '@/store';

const MOST_TRIES = 50;
const PAUSE = 100;
/** After a connection that was refused. */
const CONNECT_PAUSE = 1000;
/** Nobody waits longer for a conversation, in milliseconds. */
const LIMIT = 15_000;

/** Who signed in without a chat gets it now. One that comes up as the app starts has yet to learn the member's name. */
async function connect(): Promise<void> {
  const client = chatClient();
  const isMissing = client.connectionState === 'CLOSED' && !client.reconnect();
  if (isMissing && member().displayName && !(await connectChat())) await pause(CONNECT_PAUSE);
  else if (client.connectionState !== 'OPEN') await pause(PAUSE);
}

/** Behind another app the chat has no line, however well it is connected. */
const isAsleep = () =>
  AppState.currentState === 'background' && chatClient().connectionState === 'CLOSED';

/** Asks for a conversation again for a while: the chat may just be coming up. */
export async function findChannel(
  ask: () => Promise<GroupChannel>,
  /** Also asked after each failure, which may be final. */
  isWanted: (failure?: unknown) => boolean,
): Promise<GroupChannel> {
  let isLate = false;
  const isOver = () => isLate || !isWanted();

  async function tryOn(): Promise<GroupChannel> {
    for (let tries = 1; ; tries++) {
      while (chatClient().connectionState !== 'OPEN' && !isOver()) await connect();
      QVErrorTracker.leaveBreadcrumb('Attempt to create SendBird channel:');
      try {
        const channel = await ask();
        QVErrorTracker.leaveBreadcrumb('Channel created successfully');
        return channel;
      } catch (failure) {
        QVErrorTracker.leaveBreadcrumb('Error in creating SendBird channel:');
        if (tries === MOST_TRIES || isLate || !isWanted(failure)) throw failure;
        await pause(PAUSE);
      }
    }
  }
  while (isAsleep() && isWanted()) await pause(PAUSE); // nobody waits yet
  return withinTime(tryOn(), LIMIT).finally(() => {
    isLate = true;
  });
}
