import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { deleteConversation } from '@/services/chat/deleteConversation';
import { SendBirdHelper } from '@/services/chat/SendBirdHelper';
import type { ModeratedMember } from '@/services/navigation/routeParams';
import { appStore, member } from '@/services/session/appStore';

/** Deletes the open conversation, if it is the one with this person. They are blocked all the same when that fails. */
export async function deleteConversationWith({ id }: ModeratedMember): Promise<void> {
  const { currentChannel } = appStore().getState().chat;
  if (!currentChannel) return;
  const partner = SendBirdHelper.getChatUserFromChannel(currentChannel, member());
  if (partner?.userId !== id) return;
  try {
    await deleteConversation(currentChannel);
  } catch (failure) {
    console.log('error encountered during deleteConversation', failure);
    QVErrorTracker.notify(failure);
  }
}
