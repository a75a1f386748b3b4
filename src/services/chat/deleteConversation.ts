import { actions, member } from '@/services/session/appStore';
import type { GroupChannel } from '@/store';
import { currentSession } from '@/store/session';
import { hideChannel } from './channelSteps';
import { forgetUnsent } from './senders';

/** Takes a conversation off the member's list, with all that was said. Fails when the service doesn't have it. */
export async function deleteConversation(channel: GroupChannel): Promise<void> {
  const place = member().messages.findIndex(({ url }) => url === channel.url);
  const listed = member().messages[place];
  const session = currentSession();
  actions().deleteMessage(channel);
  try {
    await hideChannel(channel.url);
  } catch (failure) {
    const { messages } = member();
    const isBack = messages.some(({ url }) => url === channel.url);
    const isOver = session !== currentSession();
    if (listed && !isBack && !isOver) actions().setMessages(messages.toSpliced(place, 0, listed));
    throw failure;
  }
  if (session === currentSession()) forgetUnsent(channel.url);
}
