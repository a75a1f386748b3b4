import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { clearMessageFromAsyncStorage } from '@/services/drafts/messageDrafts';
import { appStore, member } from '@/services/session/appStore';
import type { GroupChannel } from '@/store';
import { deleteConversation } from './deleteConversation';
import { SendBirdHelper } from './SendBirdHelper';

/** For somebody who was blocked: they are blocked all the same when this fails. */
export function deleteConversationsWith(memberId: string): void {
  const { currentChannel } = appStore().getState().chat;
  const theirs = new Map<string, GroupChannel>();
  for (const channel of [...member().messages, currentChannel]) {
    if (!channel) continue;
    const partner = SendBirdHelper.getChatUserFromChannel(channel, member());
    if (partner?.userId === memberId) theirs.set(channel.url, channel);
  }
  for (const channel of theirs.values()) {
    void clearMessageFromAsyncStorage(channel.url);
    deleteConversation(channel).catch((failure: unknown) => QVErrorTracker.notify(failure));
  }
}
