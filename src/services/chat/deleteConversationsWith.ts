import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { clearMessageFromAsyncStorage } from '@/services/drafts/messageDrafts';
import { appStore, member } from '@/services/session/appStore';
import type { GroupChannel } from '@/store';
import { deleteConversation } from './deleteConversation';
import { SendBirdHelper } from './SendBirdHelper';

/** Deletes the conversation with a member who was blocked. Errors are only logged, since the block itself succeeded. */
export function deleteConversationsWith(memberId: string): void {
  const { currentChannel } = appStore().getState().chat;
  const channels = new Map<string, GroupChannel>();
  for (const channel of [...member().messages, currentChannel]) {
    if (!channel) continue;
    const partner = SendBirdHelper.getChatUserFromChannel(channel, member());
    if (partner?.userId === memberId) channels.set(channel.url, channel);
  }
  for (const channel of channels.values()) {
    // `deleteConversation` only deletes the unsent text if its request succeeds.
    void clearMessageFromAsyncStorage(channel.url);
    deleteConversation(channel).catch((failure: unknown) => QVErrorTracker.notify(failure));
  }
}
